// A sound that goes with something that appears. Templates put it on the object: components="Jingle" sound="Sound/GetGold.mp3"

#include "core/AudioManager.h"
#include "engine/object/Component.h"
#include "engine/object/Register.h"

class Jingle : public Component {
  public:
    void Enabled() override { AudioManager::Instance().PlaySound(sound, true, volume); }
    FIELDS(sound, volume)

  private:
    std::string sound;
    float volume = 1;
};
COMPONENT(Jingle)
