/*
 * Saves values to text, reads them back and compares, for both the JSON and the XML form.
 * FullVoyage fills a record with awkward values and ExpectFull checks them one by one, so the two
 * have to be changed together. Further tests pin the exact text, the defaults for absent fields,
 * and the inputs that must make a read throw. The last groups cover Value, which carries its kind
 * along with its content, and Equal.
 */
#include "engine/store/Archive.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/store/XmlArchive.h"

using namespace engine;

namespace {

// Numbers without a name, such as 99, are kept as they are. The fixed underlying type sets the
// limit: 2147483648 is one too many for int32_t and is refused.
enum class Mood : int32_t { Calm, Angry };

struct Sailor {
    int64_t uid = 0;
    std::string name;
    FIELDS(uid, name)
};
// The base's fields are written into the same object ahead of its own: uid, name, isNew.
struct Captain : Sailor {
    bool isNew = false;
    FIELDS(Base<Sailor>, isNew)
};
// Several defaults differ from zero or empty, so a test can tell a field that kept its default
// from one that was cleared.
struct Voyage {
    bool done = false;
    int8_t tiny = 0;
    int level = 1;
    uint64_t seed = 0;
    int64_t time = 0;
    float speed = 0.5f;
    std::string note = "none";
    Mood mood = Mood::Calm;
    std::vector<int> islands = {7};
    std::optional<Captain> captain;
    std::optional<Sailor> cook;
    OrderedMap<int64_t, Captain> crew;
    OrderedMap<Mood, float> moods;
    std::vector<OrderedMap<std::string, std::vector<Sailor>>> nested;
    Vec2 from;
    Vec3 to;
    Colour flag;
    FIELDS(done, tiny, level, seed, time, speed, note, mood, islands, captain, cook, crew, moods, nested, from, to,
           flag)
};
struct Bag {
    OrderedMap<std::string, Value> things;
    FIELDS(things)
};
// These two are the records that a Value holds by pointer below, where the kind in the text has to
// lead back to the class.
SAVED_RECORD(Sailor)
SAVED_RECORD(Captain)

Captain MakeCaptain(int64_t uid, const char* name) {
    Captain captain;
    captain.uid = uid, captain.name = name, captain.isNew = true;
    return captain;
}

// Sits at the edges of the types. INT64_MAX - 1 would be rounded on a way through double, 1e-45f
// is the smallest positive float, and JSON has no number for infinity. cook stays unset, so an
// empty optional is covered too.
Voyage FullVoyage() {
    Voyage v;
    v.done = true, v.tiny = -128, v.level = INT32_MIN, v.seed = UINT64_MAX, v.time = INT64_MAX - 1;
    // The note has spaces at both ends, quotes, markup characters and a carriage return, which an
    // XML reader turns into a newline unless it is escaped.
    v.speed = 0.1f, v.note = " \"船\"\n<b>&\r\t ", v.mood = Mood(99), v.islands = {3, 1, 2};
    v.captain = MakeCaptain(1, "Ann");
    // The keys are neither rising nor falling, so sorting would show. Key -4 holds uid 4, so a key
    // taken from the record would show as well.
    v.crew = {{9, MakeCaptain(9, "Bo")}, {-4, MakeCaptain(4, "")}, {5, MakeCaptain(5, "Cy")}};
    v.moods = {{Mood::Angry, 1e-45f}, {Mood::Calm, std::numeric_limits<float>::max()}, {Mood(7), -INFINITY}};
    // An empty map and an empty list have to come back as empty elements and not be dropped.
    v.nested = {{}, {{"b", {{1, "x"}, {2, "y"}}}, {"a", {}}}};
    v.from = {1.5f, -2}, v.to = {3, 4, 5.25f}, v.flag = {1, 2, 3, 4};
    return v;
}

void ExpectFull(const Voyage& v) {
    EXPECT_TRUE(v.done);
    EXPECT_EQ(v.tiny, -128);
    EXPECT_EQ(v.level, INT32_MIN);
    EXPECT_EQ(v.seed, UINT64_MAX);
    EXPECT_EQ(v.time, INT64_MAX - 1);
    EXPECT_EQ(v.speed, 0.1f);
    EXPECT_EQ(v.note, " \"船\"\n<b>&\r\t ");
    EXPECT_EQ(v.mood, Mood(99));
    EXPECT_EQ(v.islands, (std::vector{3, 1, 2}));
    ASSERT_TRUE(v.captain);
    EXPECT_EQ(v.captain->name, "Ann");
    EXPECT_TRUE(v.captain->isNew);
    EXPECT_FALSE(v.cook);
    std::string order;
    for (auto& [uid, captain] : v.crew) order += std::to_string(uid) + captain.name + ";";
    // The middle entry has an empty name, which leaves just "-4;".
    EXPECT_EQ(order, "9Bo;-4;5Cy;");
    EXPECT_EQ(v.moods.at(Mood::Angry), 1e-45f);
    EXPECT_EQ(v.moods.at(Mood::Calm), std::numeric_limits<float>::max());
    EXPECT_EQ(v.moods.at(Mood(7)), -INFINITY);
    ASSERT_EQ(v.nested.size(), 2u);
    EXPECT_EQ(v.nested[1].begin()->second[1].name, "y");
    EXPECT_TRUE(v.nested[1].at("a").empty());
    EXPECT_EQ(v.from, Vec2(1.5f, -2));
    EXPECT_EQ(v.to, Vec3(3, 4, 5.25f));
    EXPECT_EQ(v.flag, (Colour{1, 2, 3, 4}));
}

TEST(Archive, EveryKindComesBack) {
    ExpectFull(Load<Voyage>(Save(FullVoyage())));
    // The same record goes through XML, so both forms are held to the same expectations.
    ExpectFull(LoadXml<Voyage>(SaveXml(FullVoyage())));
    EXPECT_EQ(Load<int>(Save(-5)), -5);
    EXPECT_EQ(Load<std::string>(Save(std::string("ship"))), "ship");
    EXPECT_EQ(Load<std::vector<float>>(Save(std::vector{0.25f})), std::vector{0.25f});
    auto map =
        Load<OrderedMap<std::string, std::string>>(Save(OrderedMap<std::string, std::string>{{"z", "1"}, {"a", "2"}}));
    EXPECT_EQ(map.begin()->first, "z");
    EXPECT_EQ(map.at("a"), "2");
}

TEST(Archive, TheTextIsPlain) {
    Captain captain = MakeCaptain(int64_t(1) << 60, "Ann");
    EXPECT_EQ(Save(captain),
              R"({"kind":"Captain","fmt":1,"data":{"uid":1152921504606846976,"name":"Ann","isNew":true}})");
    // A map becomes a list of pairs, which keeps its order and allows keys that are not text. The
    // float 4 is written as 4.0, so it still reads as a float.
    EXPECT_EQ(Save(OrderedMap<int, float>{{2, 0.1f}, {1, 4}}),
              R"({"kind":"map.int32.float","fmt":1,"data":[[2,0.1],[1,4.0]]})");
}

TEST(Archive, BrokenCharactersDoNotKeepARecordFromBeingSaved) {
    // The byte 0xff can't occur in UTF-8. It is replaced by U+FFFD, three bytes long, so the text
    // comes back changed but the save succeeds.
    EXPECT_EQ(Load<std::string>(Save(std::string("a\xff"))), "a\xEF\xBF\xBD");
}

TEST(Archive, MissingFieldsKeepTheirDefaultAndUnknownOnesAreSkipped) {
    // A null counts as missing, so speed stays 0.5. Defaults also hold inside nested records: the
    // crew member gives just a uid, and isNew stays false.
    auto v =
        Load<Voyage>(R"({"kind":"Voyage","fmt":1,"data":{"old":[{}],"speed":null,"time":12,"crew":[[3,{"uid":3}]]}})");
    EXPECT_EQ(v.time, 12);
    EXPECT_EQ(v.level, 1);
    EXPECT_EQ(v.speed, 0.5f);
    EXPECT_EQ(v.note, "none");
    EXPECT_EQ(v.islands, std::vector{7});
    EXPECT_FALSE(v.crew.at(3).isNew);
}

TEST(Archive, AnythingWrongFailsTheWholeRead) {
    auto data = [](std::string fields) { return R"({"kind":"Voyage","fmt":1,"data":{)" + fields + "}}"; };
    // Shows that the frame around the fields is good, so the cases built with data() fail because
    // of what is put into it.
    ASSERT_NO_THROW(Load<Voyage>(data("")));
    // Numbers are not converted or cut to fit: 1.0 is no int, 128 is one more than int8_t holds,
    // and 1e39 is beyond the largest float, about 3.4e38. A key given twice and a Vec2 with three
    // numbers fail too.
    std::string texts[] = {
        "",
        "{",
        "[]",
        data("") + "x",
        R"({"kind":"Voyage","fmt":1})",
        R"({"kind":"Voyage","fmt":2,"data":{}})",
        R"({"kind":"Sailor","fmt":1,"data":{}})",
        R"({"kind":"Voyage","fmt":1,"data":[]})",
        data(R"("done":1)"),
        data(R"("level":"1")"),
        data(R"("level":1.0)"),
        data(R"("level":2147483648)"),
        data(R"("tiny":128)"),
        data(R"("mood":2147483648)"),
        data(R"("seed":-1)"),
        data(R"("time":9223372036854775808)"),
        data(R"("speed":"fast")"),
        data(R"("speed":1e39)"),
        data(R"("note":5)"),
        data(R"("islands":{})"),
        data(R"("islands":[1,"2"])"),
        data(R"("captain":[])"),
        data(R"("crew":[[1,{}],[1,{}]])"),
        data(R"("crew":[[1]])"),
        data(R"("crew":[null])"),
        data(R"("from":[1,2,3])"),
    };
    for (auto& text : texts) EXPECT_THROW(Load<Voyage>(text), std::runtime_error) << text;
}

TEST(Archive, AFailureNamesItsPlace) {
    try {
        Load<Voyage>(R"({"kind":"Voyage","fmt":1,"data":{"crew":[[1,{}],[2,{"name":5}]]}})");
        FAIL();
    } catch (const std::runtime_error& failure) {
        // Places count from zero: crew[1] is the second pair, and the [1] after it is the record
        // half of that pair.
        EXPECT_STREQ(failure.what(), "/data/crew[1][1]/name: there should be a text here");
    }
}

TEST(Archive, ValuesKeepTheirKind) {
    Bag bag;
    bag.things = {{"yes", true}, {"whole", INT64_MIN}, {"float", 4.0f}, {"text", "4"}, {"nothing", nullptr}};
    // Making a Sailor from a Captain copies just the Sailor part, so this must come back as a
    // Sailor and not as a Captain.
    bag.things["hero"] = std::make_shared<Sailor>(MakeCaptain(3, "Di"));
    bag.things["captain"] = std::make_shared<Captain>(MakeCaptain(4, "Ed"));
    auto read = Copy(bag).things;
    EXPECT_TRUE(read.at("yes").Is<bool>());
    EXPECT_EQ(read.at("whole").Get<int64_t>(), INT64_MIN);
    EXPECT_EQ(read.at("float").Kind(), "float");
    EXPECT_EQ(read.at("text").Get<std::string>(), "4");
    EXPECT_TRUE(read.at("nothing").Empty());
    EXPECT_EQ(read.at("hero").Get<std::shared_ptr<Sailor>>()->name, "Di");
    EXPECT_FALSE(read.at("hero").Is<std::shared_ptr<Captain>>());
    EXPECT_TRUE(read.at("captain").Get<std::shared_ptr<Captain>>()->isNew);
    // The copy has records of its own; changing one doesn't change the other.
    EXPECT_NE(read.at("captain").Get<std::shared_ptr<Captain>>(),
              bag.things.at("captain").Get<std::shared_ptr<Captain>>());

    // A Value can hold a list of ints, but saving it throws. Reading a kind that no class goes by
    // throws as well.
    bag.things = {{"list", std::vector{1}}};
    EXPECT_THROW(Save(bag), std::runtime_error);
    EXPECT_THROW(Load<Bag>(R"({"kind":"Bag","fmt":1,"data":{"things":[["a",{"kind":"Ghost","data":{}}]]}})"),
                 std::runtime_error);
}

TEST(Archive, EqualLooksAtEveryFieldAndTheOrderOfMaps) {
    auto a = FullVoyage(), b = FullVoyage();
    EXPECT_TRUE(Equal(a, b));
    // One number deep inside a list in a map in a list is enough to make the records differ.
    b.nested[1].at("b")[0].uid++;
    EXPECT_FALSE(Equal(a, b));
    EXPECT_FALSE(Equal(OrderedMap<int, int>{{1, 1}, {2, 2}}, OrderedMap<int, int>{{2, 2}, {1, 1}}));
}

TEST(XmlArchive, AnythingWrongFailsTheWholeRead) {
    // A comment between elements is skipped. This good text comes first, so the failures below are
    // not caused by the Voyage element itself.
    ASSERT_EQ(LoadXml<Voyage>("<Voyage><!-- new --><level>2</level></Voyage>").level, 2);
    for (auto text : {"", "<Voyage>", "<Sailor/>", "<Voyage><level>2x</level></Voyage>", "<Voyage><level/></Voyage>",
                      "<Voyage><tiny>128</tiny></Voyage>", "<Voyage><done>yes</done></Voyage>",
                      "<Voyage><note><b/></note></Voyage>", "<Voyage><islands><island>1</island></islands></Voyage>"})
        EXPECT_THROW(LoadXml<Voyage>(text), std::runtime_error) << text;
}

}  // namespace
