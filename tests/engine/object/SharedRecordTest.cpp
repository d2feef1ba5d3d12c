/*
 * Turns asset and template text into records of the classes it names, and checks what comes out.
 * The FIELDS lists tie attributes and child elements to members, and the fixture's constructor
 * fills a package with two spells that point at each other before a test body runs. Tests then
 * load a spell by path, or build a Wizard from text that refers to those same files. An expected
 * error is announced before the call that reports it.
 */
#include "TemplateTest.h"
#include "engine/object/Record.h"

using namespace engine;

namespace {

enum class Aim { None, Nearest };
ENUM_NAMES(Aim, None, Nearest)

struct Reach {
    float from = 0, to = 0;
    FIELDS(from, to)
};
// Lets a Reach be written as one attribute: "2 5" is read as a Vec2 and becomes from 2 and to 5.
// out is overwritten even when the parse fails, so a caller has to go by the returned bool.
bool ParseText(std::string_view text, Reach& out) {
    Vec2 both;
    bool clean = ParseText(text, both);
    return out = {both.x, both.y}, clean;
}

struct Shot {
    float speed = 1;
    std::shared_ptr<const Prefab> picture;
    // A vector may hold the type that is still being defined, so shots can nest to any depth.
    std::vector<Shot> parts;
    FIELDS(speed, picture, parts)
};

struct Effect {
    virtual ~Effect() = default;
    std::string note = "none";
    FIELDS(note)
};
struct Named {
    virtual ~Named() = default;
    int number = 7;
};
// Named comes first and has data of its own, so a pointer to the Effect part differs from a
// pointer to the Burn. Code that mixed the two up without a proper cast would read number or the
// wrong bytes. number is not in FIELDS and has to keep its 7.
struct Burn : Named, Effect {  // so that the base lies elsewhere in the record
    float seconds = 0;
    Aim aim = Aim::None;
    Reach reach, width;
    std::vector<Shot> shots;
    FIELDS(Base<Effect>, seconds, aim, reach, width, shots)
};
RECORD(Burn)
struct Freeze : Effect {};
RECORD(Freeze)

struct Spell : Asset {
    std::string id;
    std::shared_ptr<Effect> main;
    std::vector<std::shared_ptr<Effect>> more;
    std::shared_ptr<const Spell> next;
    FIELDS(id, main, more, next)
};
RECORD(Spell)

class Wizard : public Component {
  public:
    std::shared_ptr<const Spell> spell;
    std::vector<std::shared_ptr<const Spell>> book;
    std::vector<std::shared_ptr<Effect>> effects;
    FIELDS(spell, book, effects)
};
COMPONENT(Wizard)

class SharedRecordTest : public TemplateTest {
  protected:
    SharedRecordTest() {
        // reach is given as an attribute and width as a child element, so both ways of filling a
        // Reach are used. The second shot and the second Burn are left bare to show the defaults.
        SetFiles({{"Shot.prefab", "<Panel/>"},
                  {"Skill/Fire.asset", R"xml(
                      <Spell id="fire" next="Skill/Ice.asset">
                        <main><Burn note="hot" seconds="1.5" aim="Nearest" reach="2 5">
                          <width from="3"/>
                          <shots speed="4" picture="Shot"><parts speed="5"/><parts/></shots>
                          <shots/>
                        </Burn></main>
                        <more><Freeze note="cold"/><Burn/></more>
                      </Spell>)xml"},
                  {"Skill/Ice.asset", "<Spell id='ice' next='Skill/Fire'/>"}});
    }
};

TEST_F(SharedRecordTest, AFileMakesRecordsOfTheClassesItNames) {
    ExpectError("Skill/Ice.asset:1: next can't be \"Skill/Fire\"");  // a ring has no end
    auto spell = LoadAsset<Spell>("Skill/Fire.asset");
    ASSERT_TRUE(spell && spell->next);
    EXPECT_EQ(spell->id + spell->next->id, "fireice");
    // The path without its extension leads to the same shared record, not to a second copy.
    EXPECT_EQ(LoadAsset<Spell>("Skill/Fire"), spell);
    EXPECT_EQ(spell->main->note, "hot");
    auto burn = std::dynamic_pointer_cast<Burn>(spell->main);
    ASSERT_TRUE(burn);
    EXPECT_EQ(burn->number, 7);
    EXPECT_EQ(burn->seconds, 1.5f);
    EXPECT_EQ(burn->aim, Aim::Nearest);
    EXPECT_EQ(burn->reach.to, 5);
    EXPECT_EQ(burn->width.from, 3);
    ASSERT_EQ(burn->shots.size(), 2u);
    ASSERT_EQ(burn->shots[0].parts.size(), 2u);
    EXPECT_EQ(burn->shots[0].parts[0].speed, 5);
    EXPECT_EQ(burn->shots[0].picture, LoadAsset<Prefab>("Shot.prefab"));
    ASSERT_EQ(spell->more.size(), 2u);
    EXPECT_TRUE(std::dynamic_pointer_cast<Freeze>(spell->more[0]));
    EXPECT_EQ(spell->more[1]->note, "none");
}

TEST_F(SharedRecordTest, TemplatesHoldAndNameThem) {
    ExpectError("Skill/Ice.asset:1: next can't be");
    auto* wizard = Build(R"xml(
        <Wizard spell="Skill/Fire.asset" book="Skill/Fire;Skill/Ice">
          <effects><Freeze/></effects>
          <effects><Burn seconds="2"/></effects>
        </Wizard>)xml")
                       ->Get<Wizard>();
    EXPECT_EQ(wizard->spell->id, "fire");
    ASSERT_EQ(wizard->book.size(), 2u);
    EXPECT_EQ(wizard->book[0], wizard->spell);
    // The two effects elements add to one list, in the order they are written.
    ASSERT_EQ(wizard->effects.size(), 2u);
    EXPECT_EQ(std::dynamic_pointer_cast<Burn>(wizard->effects[1])->seconds, 2);
}

TEST_F(SharedRecordTest, EachMistakeNamesItsLine) {
    // The text starts with a Wizard line, so each faulty line is the second one and its message
    // begins with "test:2: ".
    struct {
        const char *line, *message;
    } cases[] = {{"<effects><Melt/></effects>", "no record is called Melt"},
                 {"<effects><Burn second='1'/></effects>", "Burn has no second"},
                 {"<effects><Burn seconds='long'/></effects>", "seconds can't be \"long\""},
                 {"<effects><Spell/></effects>", "effects can't be"},
                 {"<effects note='x'/>", "effects has no note"},
                 {"<spell/>", "spell can't be"}};
    for (auto& [line, message] : cases) {
        ExpectError("test:2: " + std::string(message));
        // A mistake is reported but the object is still built.
        EXPECT_TRUE(Build("<Wizard>\n" + std::string(line) + "</Wizard>")) << line;
    }
    EXPECT_EQ(LoadAsset<Spell>("Skill/Lost.asset"), nullptr);
}

}  // namespace
