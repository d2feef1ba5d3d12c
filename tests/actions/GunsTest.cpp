/*
 * Runs the gun actions and compares the text that Call returns: "0" for success, "10" and a
 * message for a refusal, "15" where technology points are short. The tests write levels, places
 * and counts straight into User(), so that an action meets a player who stands just at a limit.
 * Steps within a test build on one another, so their order matters. Draws are random and are
 * therefore repeated, then judged by what has to hold each time or by wide bounds.
 */
#include "actions/Guns.h"

#include <set>

#include "ActionTest.h"
#include "StaticData/StaticGunType.h"
#include "core/Utils/Parse.h"
#include "rules/Power.h"

namespace {

using namespace ApiHelper;

struct GunActionTest : ActionTest {
    // The ids of drawn cards in the order of the alphabet.
    static std::set<std::string> Ids(const GunCards& cards) {
        // A set keeps one copy of an id, so a size of 3 proves that three cards name three
        // different guns.
        std::set<std::string> ids;
        for (auto& card : cards) ids.insert(card.gunId);
        return ids;
    }
};

TEST_F(GunActionTest, AGunIsOnlyReplacedByABetterOne) {
    std::string id = "G1005";
    EXPECT_EQ(Call(AddMyGunInfo, id, 40), "0");
    // An equal aptitude is refused as well: 40 does not replace 40, but 41 does.
    EXPECT_EQ(Call(AddMyGunInfo, id, 40), "10 不能选择火力低的火炮");
    EXPECT_EQ(Call(AddMyGunInfo, id, 41), "0");
    EXPECT_EQ(User().mMyGunInfos.at(id).gunAptitude, 41);
}

TEST_F(GunActionTest, OnlySoManyOfAKindStandOnDeck) {
    std::string id = "G1002", start = User().mGunSlotInfos.at(1).gunID;
    User().mShipStage = 3;
    // All three places hold the starting gun, so the first two changes below are what brings the
    // new gun to its limit of two.
    for (int slot = 1; slot <= 3; ++slot) User().mGunSlotInfos[slot] = {slot, 1, start};
    EXPECT_EQ(Call(ChangeGun, 99, id), "10 不存在的炮位99");
    EXPECT_EQ(Call(ChangeGun, 1, std::string("none")), "10 不存在的火炮ID");
    EXPECT_EQ(Call(ChangeGun, 1, id), "10 请先获得该火炮");
    AddMyGunInfo(id, 50);
    EXPECT_EQ(Call(ChangeGun, 1, id), "0");
    EXPECT_EQ(Call(ChangeGun, 2, id), "0");
    // Place 1 already holds this gun and place 3 does not, yet the limit answers for both.
    for (int slot : {1, 3}) EXPECT_EQ(Call(ChangeGun, slot, id), "10 该火炮已达最大上阵数量") << slot;

    // Puts the starting gun back, so that the places hold new, start, start before the racks are
    // exchanged. Only 1 and 2 may then be reported, with the new gun at 2.
    Call(ChangeGun, 2, start);
    std::vector<int> changed;
    ExchangeGunRack(Always([&](std::vector<int> slots) { changed = slots; }));
    EXPECT_EQ(changed, (std::vector{1, 2}));
    EXPECT_EQ(User().mGunSlotInfos.at(2).gunID, id);
}

TEST_F(GunActionTest, PlacesRiseForGoldAndChapters) {
    EXPECT_EQ(Call(UpLevelGunSlot, 99), "10 不存在的炮位99");
    Give("Gold", 50);
    User().mGunSlotInfos.at(1).gunLevel = 0;
    EXPECT_EQ(Call(UpLevelGunSlot, 1), "0");
    EXPECT_EQ(Call(UpLevelGunSlot, 1), "10 金币不足") << "the player is told what is missing";
    // Levels are set by hand to reach a boundary without paying for the rises before it. A refused
    // rise must leave the level at 5.
    User().mGunSlotInfos.at(1).gunLevel = 5;
    EXPECT_EQ(Call(UpLevelGunSlot, 1), "10 通过第1章可升级");
    EXPECT_EQ(User().mGunSlotInfos.at(1).gunLevel, 5);
    User().mGunSlotInfos.at(1).gunLevel = 1000;
    EXPECT_EQ(Call(UpLevelGunSlot, 1), "10 已达最大等级");
}

TEST_F(GunActionTest, CardsCostTechnologyPointsOrAnAdvertisement) {
    EXPECT_EQ(Call(StartDrawGunCard, 99, 0, false), "10 不存在的火炮房间：99");
    Give("TechnologyPoint", 59);
    EXPECT_EQ(Call(StartDrawGunCard, 1, 0, false), "15 科技点不足");
    // With the last argument true nothing is charged, so the 59 points that were one too few a
    // line earlier are still there.
    EXPECT_EQ(Call(StartDrawGunCard, 1, 0, true), "0");
    EXPECT_EQ(Props("TechnologyPoint"), 59);
    Give("TechnologyPoint", 60);
    EXPECT_EQ(Call(StartDrawGunCard, 1, 1, false), "0");
    EXPECT_EQ(Props("TechnologyPoint"), 0);
    EXPECT_TRUE(GetDrawGunCards(99, false).empty());
}

TEST_F(GunActionTest, WhicheverGunIsTakenFirstIsAGain) {
    auto offer = GetFirstGuideDrawGunCards();
    EXPECT_EQ(Ids(offer).size(), 3u);
    User().mGunSlotInfos.at(1).gunLevel = 4;
    // Has to be measured before the loop adds guns, since it is what each offered gun must beat.
    float power = GameFunction::GetShipFightPower(-1, "");
    for (auto& card : offer) {
        // At its worst.
        auto* gun = StaticDataInterface::GunType->GetGunTypeData(card.gunId);
        User().AddMyGunInfo(card.gunId, Utils::ParseIntStrings(gun->BaseAptitude, ';').at(0));
        EXPECT_GT(GameFunction::GetShipFightPower(1, card.gunId), power) << gun->Name;
    }
}

TEST_F(GunActionTest, PatienceBringsTheRoomsOwnGun) {
    int withOwn = 0;
    for (int i = 0; i < 400; ++i) {
        // The counter is rewritten before each draw, so the draws do not influence one another.
        // From 0 a draw without G2001 leaves 1; from 19 the gun is certain and the counter returns
        // to 0.
        User().mGunRoomInfos[1] = {1, i < 200 ? 0 : 19};
        auto ids = Ids(GetDrawGunCards(1, i >= 200));
        EXPECT_EQ(ids.size(), 3u) << "three different ones";
        bool own = ids.contains("G2001");
        EXPECT_EQ(User().mGunRoomInfos.at(1).refreshTimes, own ? 0 : 1) << i;
        if (i >= 200)
            EXPECT_TRUE(own) << i;
        else
            withOwn += own;
    }
    // At 3 in 100, about 6 of the 200 draws are expected to bring the gun; 1 to 19 are accepted.
    EXPECT_TRUE(0 < withOwn && withOwn < 20) << withOwn << " of 200, at 3 in 100";
}

TEST_F(GunActionTest, NobodyPaysForThreeGunsThatAreOfNoUse) {
    for (auto* gun : StaticDataInterface::GunType->Rows()) User().AddMyGunInfo(gun->ID, gun->MaxAptitude);
    for (auto* last : {"G1014", "G2003"}) {
        // A reference into the player's record: lowering it makes this the one gun that can still
        // improve, so each draw must offer it. Raising it again afterwards keeps the next round,
        // and the refusal below, free of useful guns.
        int& aptitude = User().mMyGunInfos.at(last).gunAptitude;
        --aptitude;
        for (int i = 0; i < 30; ++i) {
            auto ids = Ids(GetDrawGunCards(3, false));
            EXPECT_TRUE(ids.size() == 3 && ids.contains(last)) << last;
        }
        ++aptitude;
    }
    Give("TechnologyPoint", 300);
    EXPECT_EQ(Call(StartDrawGunCard, 3, 0, false), "10 这座炮坊的火炮都已达上限");
    EXPECT_EQ(Props("TechnologyPoint"), 300);
}

}  // namespace
