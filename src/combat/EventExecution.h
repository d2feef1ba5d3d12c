#pragma once
// Plays a list of actions from front to back, with jumps and delays.

#include "ActionBase.h"
#include "EventData.h"

namespace TQ::Combat {

class EventExecution : public ExecutionEntity {
  public:
    // The same list may run several times at once.
    void Init(std::shared_ptr<const EventData> eventData, std::shared_ptr<const ExecData> execData);

  protected:
    void Executing() override { Run(); }

  private:
    Task<> Run();
    Task<> ExecActions();
    void GotoTag(const std::string& tag);

    std::shared_ptr<const EventData> mEventData;
    std::shared_ptr<const ExecData> mExecData;
    size_t mNext = 0;  // in the list
};

// What plays the list for a unit, ready to begin: a single action by itself, so that a lone delay doesn't wait. Null
// when there is nothing to play.
ExecutionEntity* CreateEventExecution(std::shared_ptr<const EventData> eventData,
                                      std::shared_ptr<const ExecData> execData, UnitEntity& executor);

}  // namespace TQ::Combat
