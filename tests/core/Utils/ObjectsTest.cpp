/*
 * Checks access to fields by name and the text form of a whole object. Hold also lists Cabin's
 * fields through its base, so both tests cover inherited fields as well.
 */
#include "core/Utils/Objects.h"

#include <gtest/gtest.h>

using namespace Utils;

namespace {

struct Cabin {
    int32_t level = 3;
    std::string name = "galley";
    FIELDS(level, name)
};
struct Hold : Cabin {
    // The second number does not fit into 32 bits, so a narrowing round trip would show.
    std::vector<int64_t> cargo = {1, int64_t(1) << 60};
    FIELDS(Base<Cabin>, cargo)
};

}  // namespace

TEST(UtilsObjects, ReachesFieldsByNameAndExactType) {
    Hold hold;
    EXPECT_EQ(GetProperty(hold, "level", 0), 3);
    // Nothing is converted: the stored int32_t 3 is no int64_t, so the default 7 comes back.
    EXPECT_EQ(GetProperty(hold, "level", int64_t(7)), 7);
    EXPECT_EQ(GetProperty(hold, "Level", 7), 7);
    EXPECT_TRUE(SetProperty(hold, "name", std::string("hold")));
    EXPECT_FALSE(SetProperty(hold, "level", 5.f));
    EXPECT_EQ(hold.name, "hold");
    EXPECT_EQ(hold.level, 3);
}

TEST(UtilsObjects, ReadsBackWhatItWrote) {
    Hold hold;
    hold.name = "货舱\n\"";
    Hold read = String2ObjData<Hold>(ObjData2String(hold));
    EXPECT_EQ(read.name, hold.name);
    EXPECT_EQ(read.cargo, hold.cargo);
    EXPECT_ANY_THROW(String2ObjData<Hold>("no Base64!"));
    EXPECT_ANY_THROW(String2ObjData<Hold>(Byte2String("no record")));
}
