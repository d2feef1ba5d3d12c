#include "GameTest.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/TemplateTest.h"
#include "model/RunningManager.h"
#include "ui/UnityHelper.h"

namespace {

using LANGUAGE = RunningManager::LANGUAGE;

class TranslationComponentsTest : public GameTest {
  protected:
    TranslationComponentsTest() {
        Start();
        Run(0.1f);
        RunningManager::SetVersionLanguage(LANGUAGE::TW);
    }
    static Object* Build(std::string text) {
        auto prefab = std::make_shared<Prefab>();
        prefab->file = ParseElements("test", std::move(text));
        prefab->root = RootOf(*prefab->file);
        return Instantiate(prefab);
    }
};

TEST_F(TranslationComponentsTest, TextsFollowTheLanguageThereAndBack) {
    auto* plain = Build("<Text text='船员增益'/>")->Get<Text>();
    auto* byKey = Build("<Text components='TranslationTextComponent' TextID='升级成功'/>")->Get<Text>();
    auto* digits = Build("<Text text='Lv. 12'/>")->Get<Text>();
    static constexpr struct {
        LANGUAGE language;
        const char *plain, *byKey;
    } cases[] = {{LANGUAGE::TW, "船員增益", "升級成功"},
                 {LANGUAGE::EN, "Crew bonus", "Upgraded"},
                 {LANGUAGE::CN, "船员增益", "升级成功"},
                 {LANGUAGE::TW, "船員增益", "升級成功"}};
    for (auto& one : cases) {
        RunningManager::SetVersionLanguage(one.language);
        EXPECT_EQ(plain->GetText(), one.plain);
        EXPECT_EQ(byKey->GetText(), one.byKey);
        EXPECT_EQ(digits->GetText(), "Lv. 12");
    }
}

// No picture of the game holds words yet, so the paths show in what the log misses.
TEST_F(TranslationComponentsTest, PicturesComeFromTheFolderOfTheLanguage) {
    const std::string plain = "Dialog/Common/Res/no-such.png";
    auto asked = [&](const std::string& path) { return CountInLog("：" + path) > 0; };
    Build("<Image components='OnComponentTranslationImage' mImagePath='Assets/Game/" + plain + "'/>");
    EXPECT_TRUE(asked(plain));
    RunningManager::SetVersionLanguage(LANGUAGE::CN);
    EXPECT_TRUE(asked("ImageText/CN/" + plain));

    // Pictures that code sets have such a version only when they are listed.
    auto* image = Build("<Image/>")->Get<Image>();
    RunningManager::SetVersionLanguage(LANGUAGE::EN);
    const std::string listed = "Dialog/Common/Res/listed.png", other = "Dialog/Common/Res/other.png";
    RunningManager::Instance().mTranslationResourcesList.push_back(listed);
    UnityHelper::UpdateSprite(listed, image);
    UnityHelper::UpdateSprite(other, image);
    EXPECT_TRUE(asked("ImageText/EN/" + listed));
    EXPECT_FALSE(asked(listed));
    EXPECT_TRUE(asked(other));
}

}  // namespace
