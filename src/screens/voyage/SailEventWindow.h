#pragma once
// The shell of what opens where the ship has stopped, content/Dialog/EventDialog/SailEventWindow.prefab: the event's
// name, its picture and a few words about it.

#include "StaticData/StaticSailEvent.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

class SailEventWindow : public Component {
  public:
    void Show(const Static_SailEvent_t& event);
    // What the player reads and sees instead.
    void Show(const std::string& title, const std::string& picture);

    FIELDS(mEventIcon, mEventDes)

  private:
    Ref<Image> mEventIcon;
    Ref<Text> mEventDes;
};
