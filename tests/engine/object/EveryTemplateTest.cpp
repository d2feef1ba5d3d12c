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
        for (auto* component : made.GetAllBelow<Component>())
            for (auto& field : UnboundFields(*component))
                ADD_FAILURE() << component->object->source->root.Where() << ": nothing is bound to "
                              << component->Type().name << "." << field;
        // Parts that wait for their code are templates, too.
        Object* below = &made;
        std::vector<Object*> all{below};
        for (size_t i = 0; i < all.size(); ++i) {
            auto children = all[i]->Children();
            all.insert(all.end(), children.begin(), children.end());
            if (!all[i]->source) continue;
            all[i]->source->root.EachChild([&](const Element& child) {
                if (child.Name() != "Template") return;
                auto part = std::make_shared<Prefab>(*all[i]->source);
                child.EachChild([&](const Element& root) { part->root = root; });
                Check(*Instantiate(part, all[i]));
            });
        }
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
