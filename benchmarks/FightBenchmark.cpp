// A fight that is fuller than any of the story: 60 enemies and some 400 shots of eight guns over a whole ship and
// fleet. The argument counts the shots in times 400.

#include <benchmark/benchmark.h>

#include "../tests/TempFolder.h"
#include "Game.h"
#include "HiddenWindow.h"
#include "Yardstick.h"
#include "battle/BattleManager.h"
#include "battle/bullet/BattleBulletObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "scene/BattleScene.h"
#include "skills/SkillConfig_Common.h"
#include "skills/config/SkillDataObject.h"

namespace {

constexpr size_t kEnemies = 60;
constexpr float kFrame = 1 / 60.f;

class Fight {
  public:
    Fight() : mGame(Options(mFolder.path)) {
        mGame.Run(0.5f);
        mGame.Press("LoginDialog/guest");
        mGame.Run(1);
        auto& player = UserModel::Writable();
        player.mShipStage = 6;
        for (auto& [type, cabin] : player.mShipBuildInfos) cabin.buildLevel = 1;
        player.AddMyGunInfo("G1001", 50);
        for (int slot = 1; slot <= 8; ++slot) player.mGunSlotInfos[slot] = {slot, 1, "G1001"};
        player.mUnlcokLevelID = 100400;
        player.mFleetLevel = 3;
        player.UpdateFleetSlot();
        for (auto& [id, slot] : player.mFleetSlotInfos) slot.level = 1;
        mGame.Press("enterGame");
        mGame.Run(3);
        BattleScene::Instance().StartFight(GameFunction::GetBattleData(100206, BattleType::LevelId));
        mGame.Run(4);
    }
    void Step(size_t shots) {
        auto& session = Session();
        session.mBattleShipObjectData->SetAbility(AttributeType::Hp, 1e6f);
        static constexpr const char* kinds[] = {"E101", "E102", "E103"};
        for (size_t i = size_t(session.GetBattleEnemyNum()); i < kEnemies; ++i)
            session.CreateEnemyUnit(kinds[i % 3], {float(i % 9) - 4, 4 + float(i % 4)});
        auto* gun = session.GetTurretDataBySlot(1);
        auto skill =
            std::static_pointer_cast<const SkillConfig_Common>(gun->mBaseAttackSkill->mSkillData->SkillTemplateConfig);
        // They set out all over the sea, and what hits is replaced a few at a time, as guns do it.
        size_t flying = session.GetAll<BattleBulletObjectData>().size();
        for (size_t i = flying; i < std::min(shots, flying + shots / 20); ++i)
            BattleBulletObjectData::Fire({skill, &skill->mBullets[0]}, skill, "gun_tung", gun->GetBattleHurtData(0),
                                         gun->Shared(gun), mAngle += 37)
                ->SetPosWithOutZ({float(i % 21) - 10, float(i % 7) - 12});
        mGame.Run(kFrame);
    }
    static BattleManager& Session() { return BattleManager::Instance(); }

  private:
    static GameOptions Options(const std::string& folder) {
        GameOptions options;
        options.window.kind = WindowOptions::None;
        options.saveFolder = folder;
        options.seed = 1;
        return options;
    }

    TempFolder mFolder;
    Game mGame;
    float mAngle = 0;
};

// A frame's steps should take a millisecond with 400 shots.
void HeavyFight(benchmark::State& state) {
    Fight fight;
    size_t shots = 400 * size_t(state.range(0));
    for (int i = 0; i < 300; ++i) fight.Step(shots);
    for (auto _ : state) fight.Step(shots);
    state.counters["shots"] = double(Fight::Session().GetAll<BattleBulletObjectData>().size());
    state.counters["enemies"] = Fight::Session().GetBattleEnemyNum();
}
BENCHMARK(HeavyFight)->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

void DrawHeavyFight(benchmark::State& state) {
    HiddenWindow window;
    Fight fight;
    for (int i = 0; i < 300; ++i) fight.Step(400);
    window.Draw();  // loads the pages
    for (auto _ : state) window.Draw();
}
BENCHMARK(DrawHeavyFight)->Unit(benchmark::kMicrosecond);

// May take two thirds of the time above.
void DrawHeavyFightPlainly(benchmark::State& state) {
    HiddenWindow window;
    Fight fight;
    for (int i = 0; i < 300; ++i) fight.Step(400);
    PlainPainter painter(window.renderer);
    window.DrawPlainly(painter);  // its figures ask for the pages, too
    painter.pieces = 0;
    for (auto _ : state) window.DrawPlainly(painter);
    state.counters["pieces"] = double(painter.pieces) / double(state.iterations());
}
BENCHMARK(DrawHeavyFightPlainly)->Unit(benchmark::kMicrosecond);

}  // namespace
