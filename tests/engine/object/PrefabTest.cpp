/*
 * Builds objects from template texts and checks that attributes, references and functions end up
 * where the text says. Shop, BigShop and ShopShelf are made for this: they share names such as
 * labels and Take, so a test can tell which component around an element was chosen, and their
 * functions write into one text that Click reads and empties. SetFiles supplies styles and
 * templates, Build turns a text into objects, and Instantiate builds parts later or once more.
 * Mistakes must be logged with file and line while the rest is still built. The last test swaps
 * whole scenes.
 */
#include <set>

#include "TemplateTest.h"
#include "engine/animation/RigData.h"
#include "engine/assets/Pages.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"

using namespace engine;

namespace {

// A record and no component: it is described by child elements named after the field that holds
// the list, and may refer to objects like a component does.
struct Price {
    std::string item;
    int amount = 0;
    Ref<Object> sign;
    FIELDS(item, amount, sign)
};

class ShopShelf : public Component {
  public:
    std::vector<Ref<Object>> labels;
    // Shop has a function of the same name, and the word before the colon tells which of the two
    // was called.
    void Take(std::string what) { taken += "shelf:" + what + " "; }
    // Static, and written by Shop too, so calls to either class end up in one text in the order
    // they came.
    static inline std::string taken;
    FIELDS(labels)
    HANDLERS(Take)
};
COMPONENT(ShopShelf)

class Shop : public Component {
  public:
    std::string title;
    int floors = 0;
    Ref<Object> door, sign, extra;
    std::vector<Ref<Panel>> labels;
    std::vector<Price> prices;
    OrderedMap<std::string, int> stock;
    std::shared_ptr<const Prefab> row;
    std::vector<std::shared_ptr<const Prefab>> rows;
    void Open() { ShopShelf::taken += "open "; }
    void Take(const std::string& what) { ShopShelf::taken += "shop:" + what + " "; }
    // Adds 1 to show that the argument arrived as a number and not as text.
    void Count(int number) { ShopShelf::taken += std::to_string(number + 1) + " "; }

    FIELDS(title, floors, door, sign, extra, labels, prices, stock, row, rows)
    OPTIONAL(extra, door)
    HANDLERS(Open, Take, Count)
};
COMPONENT(Shop)

class BigShop : public Shop {
  public:
    // Only the new field is listed here; the fields and functions of Shop are found all the same.
    Ref<Object> cellar;
    FIELDS(cellar)
};
COMPONENT(BigShop)

class PrefabTest : public TemplateTest {
  protected:
    PrefabTest() { ShopShelf::taken.clear(); }
    static std::string Names(const std::vector<Ref<Panel>>& list) {
        std::string names;
        for (auto& one : list) names += one->object->name + " ";
        return names;
    }
    // Empties the text after each click, so that every comparison sees just its own call.
    static std::string Click(Object* object) {
        object->Get<Button>()->click();
        return std::exchange(ShopShelf::taken, "");
    }
};

TEST_F(PrefabTest, BindFillsTheNearestFieldInTheOrderOfTheFile) {
    Object* made = Build(R"xml(
        <Shop title="Fish &amp; Chips" floors="2" sign="#later">
          <Panel bind="labels" name="one"/>
          <ShopShelf>
            <Panel bind="labels" name="shelf"/>
            <Panel bind="Shop.labels door" name="two"/>
          </ShopShelf>
          <Repeat times="2"><Panel><Panel bind="labels" name="more"/></Panel></Repeat>
          <Panel id="later"/>
        </Shop>)xml");
    Shop* shop = made->Get<Shop>();
    EXPECT_EQ(shop->title, "Fish & Chips");
    EXPECT_EQ(shop->floors, 2);
    // The id stands further down in the text than the reference to it, so references can't be
    // settled while the elements are still being read from top to bottom.
    EXPECT_EQ(shop->sign, made->Find("later"));
    EXPECT_EQ(shop->door, made->Find("two"));
    // The panel called two lies inside the ShopShelf, whose own labels would be nearer, but names
    // Shop and so passes it by. Repeat adds more twice, and shelf is missing as the ShopShelf took
    // it.
    EXPECT_EQ(Names(shop->labels), "one two more more ");
    EXPECT_EQ(made->GetBelow<ShopShelf>()->labels.size(), 1u);
}

TEST_F(PrefabTest, ClickFindsTheNearestFunction) {
    Object* made = Build(R"xml(
        <BigShop>
          <Panel name="open" click="Open"/>
          <ShopShelf>
            <Button click="Take(fish)"/>
            <Button click="Shop.Take(chips (large))"/>
            <Button click="Count(41)"/>
            <Button name="bare" click="Take"/>
          </ShopShelf>
        </BigShop>)xml");
    // An element that is a mere Panel gets its Button through the click attribute.
    EXPECT_EQ(Click(made->Find("open")), "open ");
    EXPECT_EQ(Click(made->Find("fish")), "shelf:fish ");
    // Elements without a name are called after the argument of their click. Only the outer
    // brackets belong to the call, so those around large are part of the text.
    EXPECT_EQ(Click(made->Find("chips (large)")), "shop:chips (large) ");
    // ShopShelf has no Count, so the search goes on outward to the shop, which has it from its
    // base class.
    EXPECT_EQ(Click(made->Find("41")), "42 ");
    EXPECT_EQ(Click(made->Find("bare")), "shelf: ");
}

TEST_F(PrefabTest, ChildElementsDescribeRecords) {
    Object* made = Build(R"xml(
        <Shop>
          <prices item="fish" amount="3" sign="#there"/>
          <stock key="fish" value="10"/>
          <stock key="chips" value="20"/>
          <Panel id="there"/>
          <prices item="chips"/>
        </Shop>)xml");
    Shop* shop = made->Get<Shop>();
    ASSERT_EQ(shop->prices.size(), 2u);
    EXPECT_EQ(shop->prices[0].amount, 3);
    EXPECT_EQ(shop->prices[0].sign, made->Find("there"));
    EXPECT_EQ(shop->prices[1].item, "chips");
    EXPECT_EQ(shop->stock.at("chips"), 20);
    // The records among the child elements became entries of the lists, and only the Panel became
    // an object.
    EXPECT_EQ(made->Children().size(), 1u);
}

TEST_F(PrefabTest, AUsedTemplateKeepsItsIdsAndTakesWhatIsSaidOfIt) {
    SetFiles({{"styles.xml", "<Styles><Style name='faint' alpha='0.5' components='ShopShelf'/></Styles>"},
              {"Item.prefab", "<Shop title='item' floors='1' sign='#a'><Panel id='a' size='1'/></Shop>"},
              {"Nested.prefab", "<Use template='Item' title='nested' floors='2'/>"}});
    Object* made = Build(R"xml(
        <Shop sign="#a">
          <Use template="Item.prefab" bind="door" at="5 6" size="9" style="faint" click="Open" extra="#a"/>
          <Use template="Nested" id="n" floors="3" active="false"><Panel bind="labels"/></Use>
          <Panel id="a" size="2"/>
        </Shop>)xml");
    Shop* shop = made->Get<Shop>();
    Shop* item = shop->door->Get<Shop>();
    // Neither the use nor the template gives a name, and the click has no argument, so the
    // function itself lends its name.
    EXPECT_EQ(item->object->name, "Open");
    EXPECT_EQ(item->title, "item");
    EXPECT_EQ(item->object->Position(), Vec3(5, 6, 0));
    EXPECT_EQ(item->object->AsPanel()->Size(), Vec2(9, 9));
    EXPECT_EQ(item->object->AsPanel()->alpha, 0.5f);
    EXPECT_NE(item->object->Get<ShopShelf>(), nullptr);
    EXPECT_EQ(Click(item->object), "open ");
    // The same id means two panels here. What the template says of #a stays within the template
    // and finds the panel of size 1; what is said at the use, as with extra, finds the outer one
    // of size 2.
    EXPECT_EQ(item->sign->AsPanel()->Size(), Vec2(1, 1));
    EXPECT_EQ(item->extra, shop->sign);
    EXPECT_EQ(shop->sign->AsPanel()->Size(), Vec2(2, 2));
    Object* nested = made->Find("n");
    EXPECT_EQ(nested->Get<Shop>()->title, "nested");
    // Item says 1, Nested says 2 and the use says 3: the outermost word counts.
    EXPECT_EQ(nested->Get<Shop>()->floors, 3);
    EXPECT_EQ(nested->Get<Shop>()->labels.size(), 1u);
    EXPECT_FALSE(nested->IsActive());
}

TEST_F(PrefabTest, WhatAUseHoldsGoesInside) {
    SetFiles({{"styles.xml", "<Styles/>"},
              {"Window.prefab", "<Shop sign='#inside'><Panel id='inside'><Panel name='first'/></Panel></Shop>"},
              {"Card.prefab", "<Use template='Window'><Panel id='inside' name='card'/></Use>"}});
    Object* made = Build(R"xml(
        <Panel>
          <Use template="Window"><prices item="fish"/><Panel id="inside" name="second"/></Use>
          <Use template="Card"><Panel name="third"/></Use>
        </Panel>)xml");
    auto names = [](const Object* object) {
        std::string names;
        for (auto* child : object->Children()) names += child->name + " ";
        return names;
    };
    Shop *window = made->Children()[0]->Get<Shop>(), *card = made->Children()[1]->Get<Shop>();
    // The element with the id inside is where a template takes in what its use holds, behind what
    // is already there.
    EXPECT_EQ(names(window->sign.get()), "first second ");
    EXPECT_EQ(window->prices.size(), 1u);  // a record is no child
    EXPECT_EQ(names(card->sign.get()), "first card ");
    // Card has marked a panel of its own, which itself lies inside that of Window. What a use of
    // Card holds goes to the inner mark, not to the outer one.
    EXPECT_EQ(names(card->sign->Find("card")), "third ");
}

TEST_F(PrefabTest, TemplatePartsAreBuiltWhenCodeAsks) {
    Object* made = Build(R"xml(
        <Shop>
          <Template bind="row"><Shop title="part"><Button click="BigShop.Open"/><Button click="Take(x)"/></Shop></Template>
          <Template bind="rows"><Panel name="first"/></Template>
          <Template bind="rows"><Panel name="second"><Button click="Take(y)"/></Panel></Template>
        </Shop>)xml");
    Shop* shop = made->Get<Shop>();
    // A Template element leaves no child behind; it only fills the field with something to build
    // from.
    EXPECT_TRUE(made->Children().empty());
    ExpectError("test:3: nothing around this has a function BigShop.Open");
    Object* row = Instantiate(shop->row, made);
    EXPECT_EQ(row->Get<Shop>()->title, "part");
    // The part brings a Shop of its own, and that one is nearer than the shop it is put into.
    EXPECT_EQ(Click(row->Find("x")), "shop:x ");
    ASSERT_EQ(shop->rows.size(), 2u);
    Object* second = Instantiate(shop->rows[1], made);
    EXPECT_EQ(second->name, "second");
    EXPECT_EQ(Click(second->Find("y")), "shop:y ");  // a function of what it is put into
}

TEST_F(PrefabTest, AnObjectIsBuiltAgainFromItsLines) {
    SetFiles({{"styles.xml", "<Styles/>"}, {"Item.prefab", "<Panel size='4'><Panel/></Panel>"}});
    Object* made = Build(R"xml(
        <Shop>
          <Panel bind="door" active="false" size="3"><Button bind="labels" click="Take(it)"/></Panel>
          <Use template="Item" bind="sign" size="5"/>
        </Shop>)xml");
    Shop* shop = made->Get<Shop>();
    shop->door->AsPanel()->SetSize({100, 100});
    Object* again = Instantiate(*shop->door);
    // Building again doesn't repeat the bind: door still means the first object, and labels
    // doesn't grow.
    EXPECT_NE(shop->door, again);
    EXPECT_EQ(shop->labels.size(), 1u);
    EXPECT_FALSE(again->IsActive());
    EXPECT_EQ(again->Parent(), &Engine::Instance().Scene());
    // Comes from the lines and not from the living object, which was set to 100 above.
    EXPECT_EQ(again->AsPanel()->Size(), Vec2(3, 3));
    // The copy lies directly in the scene with no shop around it, yet its click still reaches the
    // shop of the first one.
    EXPECT_EQ(Click(again->Find("it")), "shop:it ");
    // A copy of a copy still knows its lines: the size of 5 from the use, not the 4 of the
    // template, and the one child that the template holds.
    Object* item = Instantiate(*Instantiate(*shop->sign, made), made);
    EXPECT_EQ(item->AsPanel()->Size(), Vec2(5, 5));
    EXPECT_EQ(item->Children().size(), 1u);
}

TEST_F(PrefabTest, StylesBuildOnEachOther) {
    SetFiles({{"styles.xml", R"xml(<Styles>
        <Style name="Panel" alpha="0.1" size="1 1"/>
        <Style name="base" alpha="0.2" size="2 2" colour="#010203"/>
        <Style name="special" like="base" size="3 3"/>
        <Style name="wide" size="9 3"/>
        <Style name="early" like="late"/>
        <Style name="late" like="late"/>
        <Style name="late"/>
      </Styles>)xml"}});
    for (int line : {6, 7})
        ExpectError("styles.xml:" + std::to_string(line) + ": there is no style late above this one");
    ExpectError("styles.xml:8: this name is taken");
    // A plain Panel takes the style of its own name. Of several styles the later one wins, so wide
    // replaces the size of special but leaves the alpha of 0.2, which special has from base.
    // Attributes on the element win over all styles.
    struct {
        const char* text;
        float alpha;
        Vec2 size;
    } cases[] = {{"<Panel/>", 0.1f, {1, 1}},
                 {"<Panel style='special'/>", 0.2f, {3, 3}},
                 {"<Panel style='special  wide'/>", 0.2f, {9, 3}},
                 {"<Panel style='special' size='4' alpha='1'/>", 1, {4, 4}}};
    for (auto& [text, alpha, size] : cases) {
        Panel* panel = Build(text)->AsPanel();
        EXPECT_EQ(panel->alpha, alpha) << text;
        EXPECT_EQ(panel->Size(), size) << text;
    }
}

TEST_F(PrefabTest, EachMistakeNamesItsLineAndTheRestIsBuilt) {
    SetFiles({{"styles.xml", "<Styles/>"}, {"Loop.prefab", "<Panel><Use template='Loop'/></Panel>"}});
    struct {
        const char *line, *message;
    } cases[] = {
        {"<Sjop/>", "no component is called Sjop"},
        {"<Panel colour='purplish'/>", "colour can't be \"purplish\""},
        {"<Panel floors='1'/>", "Panel has no floors"},
        {"<Panel at='here'/>", "at can't be \"here\""},
        {"<Panel style='lost'/>", "there is no style lost"},
        {"<Panel components='Lost Shop'/>", "no component is called Lost"},
        {"<Panel bind='lost'/>", "nothing around this has a field lost"},
        {"<Panel bind='Lost.door'/>", "no component is called Lost"},
        {"<Panel bind='title'/>", "this doesn't fit the field title"},
        {"<Panel click='Lost(x)'/>", "nothing around this has a function Lost(x)"},
        {"<Panel click='Lost.Open'/>", "no component is called Lost"},
        {"<Panel click='Take(x'/>", "Take can't be called with \""},
        {"<Panel click='Count(many)'/>", "Count can't be called with \"many\""},
        {"<Shop sign='#lost'/>", "sign can't be \"#lost\""},
        {"<Image image='lost'/>", "image can't be \"lost\""},
        {"<Use template='Lost'/>", "there is no template Lost"},
        {"<Repeat><Panel/></Repeat>", "Repeat wants a number of times"},
        {"<Template bind='row'><Panel/><Panel/></Template>", "a Template holds exactly one element"},
        {"<Template bind='row' component='Shop'><Panel/></Template>", "Template has no component"},
        {"<Template bind='lost'><Panel/></Template>", "nothing around this has a field lost"},
        {"<prices amount='x'/>", "amount can't be \"x\""},
        {"<prices amounts='1'/>", "prices has no amounts"},
        {"<stock key='a' value='b'/>", "stock can't be"},
    };
    for (auto& [line, message] : cases) {
        std::string text = "test:2: " + std::string(message);
        ExpectError(text);
        // Some cases share their message, so the log may hold it already, and only the difference
        // tells whether this line caused it.
        int before = CountInLog(text);
        Object* made = Build("<Shop>\n" + std::string(line) + "\n<Panel name='rest' bind='door'/></Shop>");
        // The panel after the faulty line was built and bound, so the mistake cost no more than
        // its own element or attribute.
        EXPECT_TRUE(made->Get<Shop>()->door) << line;
        EXPECT_EQ(CountInLog(text), before + 1) << line;
    }
    ExpectError("Loop.prefab:1: Loop uses itself");
    // A template that uses itself is reported and the use left out, or building would never end.
    Build("<Use template='Loop'/>");
    ExpectError("test:1: there is no template Lost");
    // Here the mistake is the outermost element, so there is nothing left to return and Build
    // throws.
    EXPECT_THROW(Build("<Use template='Lost'/>"), std::runtime_error);
    ExpectError("test:2: ");
    EXPECT_EQ(ParseElements("test", "<Shop>\n</Shopp>"), nullptr);
    ExpectError("test:1: ");
    // The length has to be given, as the text would otherwise end at its first zero.
    EXPECT_EQ(ParseElements("test", std::string("<\0S\0h", 5)), nullptr);  // UTF-16
    // A reader that calls itself for each level could run out of stack on 100000 of them, so such
    // a text must be refused and not followed to the bottom.
    std::string deep;
    for (int i = 0; i < 100000; ++i) deep += "<Panel>";
    for (int i = 0; i < 100000; ++i) deep += "</Panel>";
    ExpectError("test: elements lie too deep in each other");
    EXPECT_EQ(ParseElements("test", deep), nullptr);
}

TEST_F(PrefabTest, TellsOfItsPicturesBeforeItIsBuilt) {
    // Counts how often it is told of a page to be shown, in place of a keeper that does real work.
    struct : PageKeeper {
        int told = 0;
        void WillShow(int) override { ++told; }
        void ExpectMore() override {}
        bool AllReady() override { return true; }
    } keeper;
    TestPackage package({{"Loop.prefab", "<Panel frame='ui/b'><Use template='Loop'/></Panel>"},
                         {"figures/c/rig.json", R"({"clips": {}, "slots": [
                             {"name": "c", "pictures": {"c": "c.svg", "unseen": "c.svg"}}]})"}},
                        {"ui/a", "ui/b", "figures/c/c"});
    auto prefab = Parse("<Panel><Image image='ui/a'/><Use template='Loop'/><Rig rig='figures/c'/></Panel>");
    LoadAsset<RigData>("figures/c");
    SetPageKeeper(&keeper);
    PicturesWillShow(*prefab);
    // The keeper is a local of this test, so the pointer to it must be withdrawn before the test
    // ends.
    SetPageKeeper(nullptr);
    // One each for the image ui/a, the frame ui/b and the picture file of the rig. Loop uses
    // itself, but its frame is told only once and the walk comes to an end.
    EXPECT_EQ(keeper.told, 3);
}

TEST_F(PrefabTest, TellsWhichReferencesNobodySet) {
    auto unbound = [](const char* text) {
        auto names = UnboundFields(*Build(text)->Get<Shop>());
        return std::set(names.begin(), names.end());
    };
    using Fields = std::set<std::string>;
    // Plain values such as title are not reported, nor are door and extra, which Shop lists as
    // OPTIONAL. For a list, one bound element is enough.
    EXPECT_EQ(unbound("<Shop/>"), (Fields{"sign", "labels"}));
    EXPECT_EQ(unbound("<BigShop><Panel bind='labels'/></BigShop>"), (Fields{"cellar", "sign"}));
    EXPECT_EQ(unbound("<BigShop><Panel bind='labels sign cellar'/></BigShop>"), Fields{});
}

class SceneTest : public PrefabTest {};

TEST_F(SceneTest, ASceneReplacesAllButWhatIsKept) {
    SetFiles({{"styles.xml", "<Styles/>"},
              {"First.scene", "<Scene><Object name='a'/><Object name='b'/></Scene>"},
              {"Broken.scene", "<Scene><Object>"}});
    Engine& engine = Engine::Instance();
    Ref<Object> old = Object::Make("old"), kept = Object::Make("kept");
    KeepAlive(kept.get());
    engine.Step(1);
    ExpectError("Broken.scene:1");
    // The scene is read before anything is given up: a broken or missing file leaves the old
    // objects active and the name as it was.
    EXPECT_FALSE(engine.LoadScene("Broken.scene"));
    EXPECT_FALSE(engine.LoadScene("Lost.scene"));
    engine.Step(1);
    EXPECT_TRUE(old && old->IsActive());
    EXPECT_EQ(engine.sceneName, "");

    EXPECT_TRUE(engine.LoadScene("First"));
    EXPECT_TRUE(old && !old->IsActive());  // the caller who asked for the scene may still use it
    // The old scene was only switched off so far and goes with this step. What was handed to
    // KeepAlive stays, but isn't among the new scene's children.
    engine.Step(1);
    EXPECT_FALSE(old);
    EXPECT_TRUE(kept);
    EXPECT_EQ(engine.sceneName, "First");
    ASSERT_EQ(engine.Scene().Children().size(), 2u);
    EXPECT_EQ(engine.Scene().Children()[0]->name, "a");
    EXPECT_EQ(engine.Scene().Children()[1]->Path(), "scene/b");
}

}  // namespace
