/*
 * Checks that a record is filled from a JSON file in StreamingAssets by field name, whatever the
 * order and with unknown keys skipped, and that truncated or absent files throw.
 */
#include "rules/Resources.h"

#include "EngineTest.h"
#include "TestPackage.h"

namespace {

struct Wave {
    std::string name;
    std::vector<float> times;
    FIELDS(name, times)
};

class ResourcesTest : public EngineTest {};

TEST_F(ResourcesTest, RecordsAreReadFromJsonFiles) {
    TestPackage package{{{"StreamingAssets/first.json", R"({"times": [1, 2.5], "name": "gulls", "comment": 0})"},
                         {"StreamingAssets/broken.json", R"({"name": )"}}};
    auto wave = GameFunction::GetJsonObject<Wave>("first");
    EXPECT_EQ(wave.name, "gulls");
    EXPECT_EQ(wave.times, (std::vector{1.f, 2.5f}));
    EXPECT_ANY_THROW(GameFunction::GetJsonObject<Wave>("broken"));
    // Announced before the call, since the absent file is also reported as an error.
    ExpectError("StreamingAssets/none.json");
    EXPECT_ANY_THROW(GameFunction::GetJsonObject<Wave>("none"));
}

}  // namespace
