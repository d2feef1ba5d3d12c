#pragma once
// What the window of a ship holds for one kind of work: a component of its own, in a template of its own. To add one,
// put its template into FleetShipQuickDialog.prefab, bound to mPanels; the window shows it on the ships of its kinds.

#include "FleetPart.h"
#include "FleetShipQuickDialog.h"
#include "actions/Answers.h"
#include "engine/object/Object.h"
#include "rules/Goods.h"

class FleetPanel : public FleetPart {
  public:
    std::vector<FleetShipKind> kinds;

    // A lesson has come to where it needs the panel: "FirstDispatch" begins, "WillSelectIsland" ends.
    virtual void GuideEvent(const std::string&) {}
    // What the buttons below her work do (FleetJobButtons).
    virtual void Begin() {}
    virtual void Skip() {}
    virtual void Collect() {}

    FIELDS(kinds)
    HANDLERS(Skip, Collect)

  protected:
    // Init runs when the window opens, goes over to another ship, and each time that something has happened to her;
    // Refresh each frame.
    FleetShipQuickDialog& Window() const { return *object->GetAbove<FleetShipQuickDialog>(); }

    // Answers what was begun, and what was collected: everything is shown anew, with a toast. Without a sailor aboard
    // the work only waits.
    Callback Begun(const char* toast) {
        return On(this, [this, toast](int error) {
            if (!error) Done(GameFunction::IsFleetShipAtWork(Ship()) ? toast : "等一名船员上船，就会开始");
        });
    }
    GoodsCallback Collected(const char* toast) {
        return GameFunction::ShowReceived(On(this, [this, toast] { Done(toast); }));
    }

  private:
    void Done(const char* toast) {
        Window().Init();
        ApiHelper::Tip(toast);
    }
};
