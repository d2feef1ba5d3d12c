#include "GameTest.h"
#include "engine/assets/Asset.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

using namespace engine;

namespace {

class EveryTemplateTest : public GameTest {
  protected:
    // A reference that no template sets is a mistake, unless its class lists it as OPTIONAL.
    static void Check(Object& made) {
        for (auto* component : made.Components())
            for (auto& field : UnboundFields(*component))
                ADD_FAILURE() << made.source->root.Where() << ": nothing is bound to " << component->Type().name << "."
                              << field;
        // Parts that wait for their code are templates, too: here they become children like the others.
        if (made.source)
            made.source->root.EachChild([&](const Element& child) {
                if (child.Name() != "Template") return;
                auto part = std::make_shared<Prefab>(*made.source);
                child.EachChild([&](const Element& root) { part->root = root; });
                Instantiate(part, &made);
            });
        for (auto* child : made.Children()) Check(*child);
    }
};

TEST_F(EveryTemplateTest, IsFreeOfMistakes) {
    Start();
    // Nothing runs below an inactive object.
    Object* shelf = Object::Make("shelf");
    shelf->SetActive(false);
    int count = 0;
    for (auto& path : ContentBelow("")) {
        if (!path.ends_with(".prefab") && !path.ends_with(".scene")) continue;
        SCOPED_TRACE(path);
        auto prefab = LoadAsset<Prefab>(path);
        ASSERT_TRUE(prefab);
        Check(*Instantiate(prefab, shelf));
        ++count;
    }
    EXPECT_GT(count, 0);
}

}  // namespace
