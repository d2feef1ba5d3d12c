// The style guide shows every control in every state, so it is also where a control that looks wrong is found.

#include "GameTest.h"
#include "core/Utils/Text.h"
#include "engine/controls/InputField.h"
#include "engine/draw/View.h"
#include "model/RunningManager.h"

namespace {

class ControlsDemoTest : public GameTest {
  protected:
    struct Shown {
        const Text* text;
        Rect place;  // on the window
    };
    // What can be seen of them: a list cuts its rows off on purpose.
    static void Collect(const Object& object, Rect seen, std::vector<Shown>& all) {
        if (!object.IsActive()) return;
        auto toWindow = View::ToWindow(object);
        auto onWindow = [&](Rect area) {
            Vec2 a = toWindow * Vec2{area.x, area.y + area.height}, b = toWindow * Vec2{area.x + area.width, area.y};
            return Rect{a.x, a.y, b.x - a.x, b.y - a.y};
        };
        if (auto* text = object.Get<Text>(); text && !text->GetText().empty()) {
            Rect letters = onWindow(text->Letters()), common = Common(letters, seen);
            if (common.width > 0 && common.height > 0) all.push_back({text, common});
        }
        if (object.AsPanel() && object.AsPanel()->Clips()) seen = Common(seen, onWindow(object.AsPanel()->Area()));
        for (auto* child : object.Children()) Collect(*child, seen, all);
    }
    static Rect Common(Rect a, Rect b) {
        float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
        return {x, y, std::min(a.x + a.width, b.x + b.width) - x, std::min(a.y + a.height, b.y + b.height) - y};
    }
    static std::vector<Shown> Texts() {
        std::vector<Shown> all;
        Collect(*Game::Find("ControlsDemo"), {0, 0, 1080, 1920}, all);
        return all;
    }
};

TEST_F(ControlsDemoTest, NoTextIsCutOffCoveredOrUntranslated) {
    Start("ControlsDemo");
    Run(0.5f);
    for (auto [tongue, chinese] : {std::pair("EN", false), std::pair("TW", true)}) {
        Press(tongue);
        for (auto* page : {"tabs/0", "tabs/1", "tabs/2", "tabs/3", "tabs/4"}) {
            SCOPED_TRACE(testing::Message() << tongue << " " << page);
            Press(page);
            Run(0.5f);
            auto texts = Texts();
            EXPECT_GT(texts.size(), 12u);
            bool anyChinese = false;
            for (auto& one : texts) {
                auto& words = one.text->GetText();
                anyChinese |= Utils::HasChinese(words);
                Vec2 letters = one.text->Letters().Size(), room = one.text->Size();
                EXPECT_LE(letters.x, room.x + 0.1f) << words;
                EXPECT_LE(letters.y, room.y + 0.1f) << words;
                EXPECT_TRUE(one.place.x >= 0 && one.place.y >= 0 && one.place.x + one.place.width <= 1080 &&
                            one.place.y + one.place.height <= 1920)
                    << words;
                for (auto& other : texts) {
                    if (&other <= &one) continue;
                    Rect common = Common(one.place, other.place);
                    EXPECT_FALSE(common.width > 1 && common.height > 1) << words << " and " << other.text->GetText();
                }
            }
            EXPECT_EQ(anyChinese, chinese);
        }
    }
}

TEST_F(ControlsDemoTest, ItsControlsWork) {
    Start("ControlsDemo");
    Run(0.5f);
    Press("tabs/2");
    auto textOf = [](const std::string& path) { return Game::Find(path)->Get<Text>()->GetText(); };
    EXPECT_EQ(textOf("mValue"), "20");
    Press("mSlider");  // in its middle
    EXPECT_EQ(textOf("mValue"), "25");
    EXPECT_EQ(textOf("percentText"), "50%");
    Press("hold");
    EXPECT_TRUE(IsShown("hold/tapped"));
    Press("2000");
    Run(14);
    EXPECT_EQ(textOf("mNumber"), "2000");
    for (auto* overlay : {"toast", "wait", "cover"}) {
        Press(overlay);
        Run(4);
    }
    Press("ask");
    Run(0.5f);
    Press("PopComponent/ok");
    Run(0.5f);
    Press("tabs/4");
    for (auto* widget : {"NextHero", "RunShake", "StartMove", "banner"}) Press(widget);
    Run(5);
}

}  // namespace
