// The player's ship, her cabins, guns and crew.

#include <algorithm>

#include "BattleScene.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticSkill.h"
#include "battle/BattleManager.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleBuildingSalvageGunObjectData.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Heroes.h"

using namespace StaticDataInterface;
using enum ShipBuildType;

namespace {

struct CabinTemplate {
    ShipBuildType cabin;
    const char* name;
};
// InitCabin takes the template from here, so it may only be called for a listed cabin.
constexpr CabinTemplate kCabins[] = {{SalvageGun, "ShipSalvageGun1"}, {OowderKeg, "ShipCaisson1"},
                                     {Rudder, "ShipHelm1"},           {Food, "ShipFood"},
                                     {Fishing, "ShipFishing"},        {Decomposing, "ShipDecomposing"},
                                     {FishingBox, "ShipFishingBox"},  {SalvageBox, "ShipSalvageBox"},
                                     {Warehouse, "ShipWarehouse1"},   {RepairKits, "ShipRepairKits"},
                                     {WarDurm, "ShipWarDurm"}};

constexpr int kLastStage = 8;
constexpr int kFirstGunLesson = 104;
constexpr char kSpecialShip[] = "Ship9";

// Only valid after InitShip has stored the ship in the session.
BattleShipObjectData& Ship() { return *BattleManager::Instance().mBattleShipObjectData; }

// Throws when the current stage has no row, so callers needn't test the result.
std::string ShipModel() {
    auto* row = ShipData->GetShipData(UserModel::Instance().mShipStage);
    if (!row) throw std::runtime_error(fmt::format("there is no ship of stage {}", UserModel::Instance().mShipStage));
    return row->ShipModleID;
}

}  // namespace

// The order matters: the view must exist before BindShip can find the ship's component in it, and
// cabins, guns and crew are tied to places of that component. A missing template ends the setup
// before the session gets a ship. Building sites come last, for cabins whose work is still
// pending.
void BattleScene::InitShip() {
    auto& session = BattleManager::Instance();
    auto ship = session.New<BattleShipObjectData>(BattleObjectCampType::PLAYER);
    std::string model = ShipModel();
    if (!AddView(ship, model)) return;
    // Tells RefreshShip below that this model is already shown, or it would be built a second
    // time.
    ship->mUnitMod = model;
    session.mBattleShipObjectData = ship;
    BindShip();
    for (auto& [cabin, name] : kCabins) InitCabin(cabin);
    RefreshShip();
    UpdateShipAttribute();
    InitCrew();
    for (auto& [type, cabin] : UserModel::Instance().mShipBuildInfos)
        if (cabin.buildStatus == TaskStatus::Pending) CreateBuildingEventUnit(type);
    // The work on a gun isn't saved. But the lessons go on from the first one, whoever leaves while it is built.
    auto& player = UserModel::Instance();
    auto* gun = player.mGunSlotInfos.Find(1);
    if (gun && gun->gunLevel == 0 && std::ranges::count(player.mFinishedGuideGroupList, kFirstGunLesson) > 0)
        CreateBuildingEventUnit(GunAt(1));
}

// To be called again after each change of model, since the component belongs to the model's
// objects.
void BattleScene::BindShip() { Ship().mShipComponent = Ship().mBattleBaseObjectUnit->mObj->GetBelow<ShipComponent>(); }

void BattleScene::RefreshShip() {
    std::string model = ShipModel();
    if (model != Ship().mUnitMod) ChangeShip(model);
    RefreshTurrets();  // a stage can bring a gun without another model
    Decorate();
}

// Swaps the model while the ship's data lives on. What was tied to the old model moves to the new
// one: first the component, because the rest is read from it, then cabins, guns and the sailors'
// offset object. If the template doesn't load, nothing changes.
void BattleScene::ChangeShip(const std::string& model) {
    if (!ChangeModel(Ship(), model)) return;
    BattleManager::Instance().mIsVideoMode = model == kSpecialShip;
    BindShip();
    BattleManager::Instance().StopShipAllAct();
    RefreshCabins(false);
    RefreshTurrets();
    for (auto* sailor : BattleManager::Instance().GetCrewData())
        sailor->SetOffsetObject(Ship().mShipComponent->mShipOffsetObject.get());
}

// Holds until the next RefreshShip, which goes back to the model of the stage if that is another.
void BattleScene::ChangeSpecialShip() { ChangeShip(kSpecialShip); }

// --- Her looks: those of the cabins, and over them the worn parts of the last ship

void BattleScene::Decorate() {
    auto& player = UserModel::Instance();
    auto& view = *Ship().mBattleBaseObjectUnit;
    view.SetAttachment("stage", player.mShipStage);
    // The sail follows the stage only while under way and takes look 0 otherwise.
    view.SetAttachment("sail", BattleManager::Instance().mIsSail ? player.mShipStage : 0);
    for (auto& [type, cabin] : player.mShipBuildInfos) {
        auto* row = ShipBuild->GetShipBuildData(type, cabin.buildLevel);
        int look = 0;
        if (!row || !ParseText(row->Res, look)) continue;
        // Stays empty for cabins other than the three below, which therefore change nothing in her
        // looks.
        std::vector<const char*> slots;
        if (type == Deck) slots = {"dizuo", "wei", "tou", "chuanshen"};
        if (type == Hull) slots = {"huban", "houban", "qianhuban", "qianban"};
        if (type == Armor) slots = {"1fengwei", "1longtou", "2fengwei", "2longtou", "3fengwei", "3longtou"};
        if (player.mShipStage == kLastStage && type == Hull) slots.push_back("qianzhuangshi");
        if (player.mShipStage == kLastStage && type == Armor) slots.push_back("4fengwei");
        for (auto* slot : slots) view.SetAttachment(slot, look);
    }
    if (player.mShipStage != kLastStage) return;
    for (auto& [type, worn] : player.mNewWearShipPartInfos) {
        // A hidden or unknown part yields no row, so its slots keep the look they got from the
        // cabins.
        auto* part = worn.isHide ? nullptr : player.mNewShipPartInfos.Find(worn.partID);
        auto* row = part ? ShipPart->GetShipPartData(part->shipParID, part->qualityLevel) : nullptr;
        int suit = 0;
        // Suits have their looks 100 higher: suit 3 becomes look 103.
        if (row && ParseText(row->SuitId, suit)) RefreshShipAttachment(worn.shipPartType, suit + 100);
    }
}

void BattleScene::RefreshShipAttachment(ShipPartType position, int look) {
    std::vector<const char*> slots;
    if (position == ShipPartType::ShipHead) slots = {"dizuo", "tou", "huban", "1longtou", "2longtou", "3longtou"};
    if (position == ShipPartType::ShipBody) slots = {"chuanshen", "houban", "qianzhuangshi", "qianhuban", "qianban"};
    if (position == ShipPartType::ShipTail) slots = {"wei", "1fengwei", "2fengwei", "3fengwei", "4fengwei"};
    for (auto* slot : slots) Ship().mBattleBaseObjectUnit->SetAttachment(slot, look);
}

void BattleScene::UpdateShipAttribute() {
    using enum AttributeType;
    auto& ship = Ship();
    // Read before SetAll replaces it. With 80 Hp after SetAll and a maximum that rose from 100 to
    // 150, she ends up with 130, so the 20 she lacks stay the same.
    float before = ship.Ability(MaxHp);
    ship.mAttributeComponent.SetAll(RunningManager::Instance().mShipFinialAttribute);
    // A bigger hull is as much sounder; a smaller one can't hold more than it has.
    ship.SetAbility(Hp, std::min(ship.Ability(Hp) + ship.Ability(MaxHp) - before, ship.Ability(MaxHp)));
}

// --- Cabins

void BattleScene::InitCabin(ShipBuildType cabin) {
    // Without an anchor on this model no data is made, so RefreshCabins tries again each time it
    // runs.
    auto anchor = Ship().mShipComponent->GetCabin(cabin);
    if (!anchor) return;
    auto& session = BattleManager::Instance();
    constexpr auto camp = BattleObjectCampType::PLAYER;
    auto data = cabin == SalvageGun ? session.New<BattleBuildingSalvageGunObjectData>(camp)
                                    : session.New<BattleBuildingObjectData>(camp);
    data->mShipBuildType = cabin;
    // Bound and placed before AddView, which positions the new view right away.
    data->SetBindingObject(anchor.get());
    data->UpdateBindingPos();
    auto* known = std::ranges::find(kCabins, cabin, &CabinTemplate::cabin);
    auto* view = AddView(data, known->name);
    if (!view) return;
    view->Hide();  // it shows itself once it is built
    data->InitEvent();
    data->RefreshPaint();
}

// Cabins without data get another try. The others are repainted and, unless isOnlyPaint is set,
// tied to the anchor of the current model, which is needed after a change of ship because the
// former anchors belong to the old one.
void BattleScene::RefreshCabins(bool isOnlyPaint) {
    for (auto& [cabin, name] : kCabins) {
        auto* data = BattleManager::Instance().GetBuildingDataByType(cabin);
        if (!data) {
            InitCabin(cabin);
            continue;
        }
        data->RefreshPaint();
        if (auto anchor = Ship().mShipComponent->GetCabin(cabin); anchor && !isOnlyPaint)
            data->SetBindingObject(anchor.get());
    }
}

// --- Guns

void BattleScene::RefreshTurrets() {
    auto* row = ShipData->GetShipData(UserModel::Instance().mShipStage);
    // Gun places are numbered from 1, and a stage without a row sets up no guns.
    for (int i = 1; i <= (row ? row->GunCount : 0); ++i)
        if (auto* place = Ship().mShipComponent->GetShipPosComponentById(i))
            InitTurret(*place);
        else
            LogError(fmt::format("{} has no place for gun {}", Ship().mUnitMod, i));
}

// Can run again for a gun that is already there: the data of the slot is reused, and the view is
// rebuilt only if the template name differs. That name joins the gun's Res and its direction, so a
// Res of "Gun" facing up gives "Gun_Up". A slot that is missing or holds an unknown gun is left
// alone.
void BattleScene::InitTurret(ShipPosComponent& place) {
    auto& session = BattleManager::Instance();
    auto* slot = UserModel::Instance().mGunSlotInfos.Find(place.mId);
    auto* gun = slot ? StaticDataInterface::GunType->GetGunTypeData(slot->gunID) : nullptr;
    if (!gun) return;
    std::string name = gun->Res + (place.mBattleObjectDirectionType == BattleObjectDirectionType::UP ? "_Up" : "_Down");
    auto* known = session.GetTurretDataBySlot(place.mId);
    auto data = known ? known->Shared(known) : session.New<BattleTurretObjectData>(BattleObjectCampType::PLAYER);
    // Comes before the early return, as the ship may have a new model while the gun looks the
    // same.
    data->SetPlace(place);
    if (data->mUnitMod == name) return;
    data->mUnitMod = name;
    // Must come before AddView, after which the data points to the new view.
    if (data->mBattleBaseObjectUnit) data->mBattleBaseObjectUnit->mNeedDestroy = true;
    auto* view = AddView(data, name);
    if (!view) return;
    view->Hide();
    data->ChangeBaseAttackSkillById(gun->SkillMod);
    data->mShipTurretComponent = view->mObj->GetBelow<ShipTurretComponent>();
    data->mShipTurretComponent->Init(*data);
    data->mShipTurretComponent->ShowBulletMsg(!session.mIsSail);
    data->ResetInitialAngle();
}

// --- Crew

void BattleScene::InitCrew() {
    for (int64_t uid : GameFunction::GetShipBuildOnWarHeroUIDs(Deck)) AddCrew(uid);
}

// Puts a sailor at a random spot around the ship's offset object, with the common shot and, if
// Skill1 has a row, a super skill as well. An unknown sailor is logged and left out.
void BattleScene::AddCrew(int64_t uid) {
    auto* info = UserModel::Instance().mMyHeroInfos.Find(uid);
    auto* hero = info ? Hero->GetData(info->heroID) : nullptr;
    if (!hero) return LogError(fmt::format("sailor {} on deck is unknown", uid));
    auto data = BattleManager::Instance().New<BattleCrewObjectData>(BattleObjectCampType::PLAYER);
    data->mUid = uid;
    data->SetOffsetObject(Ship().mShipComponent->mShipOffsetObject.get());
    data->mPos = {RandomHelper::RandomRange(-1.4f, 1.4f), RandomHelper::RandomRange(-0.3f, 1.f)};
    data->AddBaseAttackSkillById("CommonShoot");
    if (auto* skill = Skill->GetSkillByID(hero->Skill1)) data->AddSuperSkillById(skill->SkillModel);
    AddView(data, hero->Res);
}

// Either side can be empty: an unknown changeUid removes nobody, and a curUid of 0 adds nobody.
void BattleScene::ChangeCrew(int64_t changeUid, int64_t curUid) {
    if (auto* old = BattleManager::Instance().GetCrewDataByUid(changeUid)) {
        old->EndAct();  // somebody else takes over
        old->End();
    }
    if (curUid != 0) AddCrew(curUid);
}
