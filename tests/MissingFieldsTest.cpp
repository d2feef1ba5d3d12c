/*
 * Runs MissingFields on small records, three with complete lists and five with one mistake each.
 * The order and types of their members matter, as the expected messages follow from the gaps.
 */
#include "MissingFields.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <optional>

using namespace engine;

namespace {

struct Whole {
    bool open = false;
    int64_t count = 0;
    std::string name;
    int level = 0;
    FIELDS(open, count, name, level)
};
struct WholeDerived : Whole {
    bool isNew = false;
    std::optional<int> gift;
    FIELDS(Base<Whole>, isNew, gift)
};
// The virtual destructor puts a hidden pointer in front of speed, so the walk has to begin behind
// it.
struct WholePolymorphic {
    virtual ~WholePolymorphic() = default;
    float speed = 0;
    FIELDS(speed)
};
struct FirstForgotten {
    int id = 0, level = 0;
    FIELDS(level)
};
struct MiddleForgotten {
    float x = 0, y = 0, z = 0;
    FIELDS(x, z)
};
// Only the added "the end" part shows this one: with 8-byte pointers id ends at 4, so 8 is
// expected, but the record is larger.
struct LastForgotten {
    int id = 0;
    std::vector<int> list;
    FIELDS(id)
};
struct BaseForgotten : Whole {
    std::string more;
    FIELDS(more)
};
// Both entries for id start at 0; the second lies before the end of the first, 4.
struct ListedTwice {
    int id = 0, level = 0;
    FIELDS(id, level, id)
};

TEST(MissingFields, FindsWhatAFieldListForgot) {
    struct Case {
        std::string found, expected;
    } cases[] = {
        {MissingFields<Whole>(), ""},
        {MissingFields<WholeDerived>(), ""},
        {MissingFields<WholePolymorphic>(), ""},
        {MissingFields<FirstForgotten>(), "a member before level is not listed"},
        {MissingFields<MiddleForgotten>(), "a member before z is not listed"},
        {MissingFields<LastForgotten>(), "a member before the end is not listed"},
        {MissingFields<BaseForgotten>(), "a member before more is not listed"},
        {MissingFields<ListedTwice>(), "id is listed twice"},
    };
    for (auto& c : cases) EXPECT_EQ(c.found, c.expected);
}

}  // namespace
