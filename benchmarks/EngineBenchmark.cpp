// What the engine's core costs: a frame with many components, opening a dialog, making and ending objects.

#include <benchmark/benchmark.h>

#include "Yardstick.h"
#include "core/MessageManager.h"
#include "engine/Engine.h"
#include "engine/controls/Canvas.h"
#include "engine/controls/Panel.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

using namespace engine;

namespace {

// Does next to nothing in a frame, so that the time measured is the engine's own cost of reaching
// each component.
struct Counter : Component {
    int64_t frames = 0;
    void FrameTick() override { ++frames; }
};
COMPONENT(Counter)

void StepComponents(benchmark::State& state) {
    for (int i = 0; i < 5000; ++i) Object::Make("thing")->Add<Counter>();
    // The first frame with the new components is left out of the measurement.
    Engine::Instance().Step(1 / 60.f);
    for (auto _ : state) Engine::Instance().Step(1 / 60.f);
    AtMost(state, 50);
    EndSingletons();
}
BENCHMARK(StepComponents)->Unit(benchmark::kMicrosecond);

// The dialog's text refers to these members by name, as in bind="icons" and click="Buy(it)", so a
// new name has to be changed in both places.
struct GoodsShelf : Component {
    std::vector<Ref<Component>> icons, names, prices;
    // Nothing is pressed in the benchmark; the handler is there for the buttons to refer to.
    void Buy(const std::string&) {}
    FIELDS(icons, names, prices)
    HANDLERS(Buy)
};
COMPONENT(GoodsShelf)

// A dialog of 271 objects whose file is known already.
void OpenDialog(benchmark::State& state) {
    SetLogLevel(false, LogLevel::Error);
    auto prefab = std::make_shared<Prefab>();
    // Six elements in each of the 45 cards make 270 of the objects. Parsing happens once, outside
    // the measured loop.
    prefab->file = ParseElements("dialog", R"xml(
        <GoodsShelf style="window">
          <Grid columns="5" gap="12" anchor="all">
            <Repeat times="45">
              <Panel frame="card" size="180 240">
                <Column gap="8">
                  <Image bind="icons" image="ui/panel-card" size="96 96"/>
                  <Text bind="names" text="一二三四" style="heading"/>
                  <Panel bind="prices" style="green" size="160 60" click="Buy(it)"><Text text="1200" style="number"/></Panel>
                </Column>
              </Panel>
            </Repeat>
          </Grid>
        </GoodsShelf>)xml");
    prefab->root = RootOf(*prefab->file);
    Object* canvas = Object::Make("canvas");
    size_t objects = 0;
    for (auto _ : state) {
        Object* dialog = Instantiate(prefab, canvas);
        // Layout belongs to the opening, so it is settled while the clock still runs.
        Layout::Settle();
        // Counting the panels, destroying the dialog and the engine step after it are kept out of
        // the time.
        state.PauseTiming();
        objects = dialog->GetAllBelow<Panel>().size();
        Destroy(dialog);
        Engine::Instance().Step(1 / 60.f);
        state.ResumeTiming();
    }
    AtMost(state, 1000);
    state.counters["objects"] = double(objects);
    EndSingletons();
}
BENCHMARK(OpenDialog)->Unit(benchmark::kMicrosecond);

// The measured time covers the whole life of 5000 objects: making them, a frame with them,
// destroying them, and a frame after that.
void MakeAndDestroyObjects(benchmark::State& state) {
    Object* parent = Object::Make("parent");
    for (auto _ : state) {
        for (int i = 0; i < 5000; ++i) Object::Make("thing", parent)->Add<Counter>();
        Engine::Instance().Step(1 / 60.f);
        // A copy of the list on purpose: destroying a child may change the parent's own list while
        // the loop walks it.
        auto all = parent->Children();
        for (auto* object : all) Destroy(object);
        Engine::Instance().Step(1 / 60.f);
    }
    AtMost(state, 5000);
    EndSingletons();
}
BENCHMARK(MakeAndDestroyObjects)->Unit(benchmark::kMicrosecond);

// Numbers that float up from hits: each changes its text and moves in every frame. Twice as many take twice as long.
void FloatingNumbers(benchmark::State& state) {
    auto numbers = int(state.range(0));
    Object* canvas = Object::Make("canvas");
    canvas->Add<Canvas>();
    std::vector<Text*> texts;
    for (int i = 0; i < numbers; ++i) texts.push_back(MakeText("", "number", canvas)->Get<Text>());
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < numbers; ++i) {
            // Differs from the last frame for each number, so no text can be kept: number 0 shows
            // 1, then 2, then 3.
            texts[i]->SetText(std::to_string(frame + i));
            texts[i]->object->SetPosition({float(i % 100), float(frame % 100)});
            texts[i]->SetFree();
        }
        Engine::Instance().Step(1 / 60.f);
    }
    // The limit grows with the count, 300 for 300 numbers and 600 for 600, so growth faster than
    // linear shows in the larger run.
    AtMost(state, numbers);
    EndSingletons();
}
BENCHMARK(FloatingNumbers)->Arg(300)->Arg(600)->Unit(benchmark::kMicrosecond);

struct Hit {
    int damage = 3;
};
// Expects exactly the type that TellListeners sends, a shared_ptr to Hit. Adding up the damage
// gives the reading an effect.
struct Hearer : IMessageHandler {
    int damage = 0;
    void MessageCallbackHandler(const std::string&, const Value& hit) override {
        damage += hit.Get<std::shared_ptr<Hit>>()->damage;
    }
};

// One message to so many listeners, each of which reads its record.
void TellListeners(benchmark::State& state) {
    // Sized once and never grown, because the manager is given the address of each hearer, and
    // growing could move them. They also outlive the call of EndSingletons.
    std::vector<Hearer> hearers(state.range(0));
    for (auto& hearer : hearers) MessageManager::Instance().AddListener("hit", &hearer);
    auto hit = std::make_shared<Hit>();
    for (auto _ : state) MessageManager::Instance().EmitMessage("hit", hit);
    // A tenth for each listener: 100 listeners give a limit of 10, 1000 give 100.
    AtMost(state, double(state.range(0)) / 10);
    EndSingletons();
}
BENCHMARK(TellListeners)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
