// Begins the fight of the scene when everybody is there, and ends it when one team is gone. Open it with
//   treasure-ship --scene CombatDemo

#include "combat/BattleContext.h"
#include "engine/object/Register.h"

class CombatDemo : public Component {
  public:
    void Started() override {
        auto& battle = TQ::Combat::BattleContext::Instance();
        // What still flies arrives first.
        battle.OnEnemyClear.Add(On(&battle, [&] {
            auto& pause = battle.Master().CreateChild<TQ::Combat::Entity>();
            pause.After(2, [&] { battle.EndBattle(); });
        }));
        battle.StartBattle();
    }
};
COMPONENT(CombatDemo)
