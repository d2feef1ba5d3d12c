/*
 * Checks that ids pack a time, a counter and a process number into 64 bits, and that they stay
 * unique when the clock stands still, moves on or goes back.
 */
#include "core/IdGenerater.h"

#include <set>

#include "EngineTest.h"
#include "core/helpers/IdStruct.h"
#include "core/helpers/InstanceIdStruct.h"

class IdGeneraterTest : public EngineTest {
  protected:
    IdGeneraterTest() { Clock::SetNow(1700000000999); }
};

TEST_F(IdGeneraterTest, PacksTimeAndCounter) {
    int64_t id = IdGenerater::GenerateId();
    // 1700000000999 ms is cut to 1700000000 s, whose low 30 bits are 626258176. They sit above 16
    // bits of counter and 18 of process, so here the sign bit is set, and the next count adds 2^18
    // = 262144.
    EXPECT_EQ(id, -7687710534618841088);
    EXPECT_EQ(IdGenerater::GenerateId(), id + 262144);
    IdStruct parts(id);
    EXPECT_EQ(parts.ToString(), "process: 0, time: 626258176, value: 1");
    EXPECT_EQ(parts.ToLong(), id);

    EXPECT_EQ(IdGenerater::GenerateInstanceId(), 268435718144);
    InstanceIdStruct largest(-1);
    EXPECT_EQ(largest.ToString(), "process: 262143, value: 70368744177663");
    EXPECT_EQ(largest.ToLong(), -1);
}

TEST_F(IdGeneraterTest, NeverRepeatsAnId) {
    std::set<int64_t> ids;
    auto generate = [&](int count) {
        for (int i = 0; i < count; ++i) EXPECT_TRUE(ids.insert(IdGenerater::GenerateId()).second);
    };
    generate(10);
    Clock::SetNow(1700000001000);
    generate(10);
    Clock::SetNow(1600000000000);  // the player set the clock back
    generate(10);
    // This second already gave out the first ten ids, so a counter that merely restarted would
    // repeat them.
    Clock::SetNow(1700000000000);
    generate(10);
    ExpectError("id is not enough! value: 65535");
    // 70000 ids in one second outrun a 16-bit counter, which ends at 65535. That logs an error,
    // but the ids must still be new.
    generate(70000);
}
