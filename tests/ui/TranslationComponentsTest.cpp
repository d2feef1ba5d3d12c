/*
 * Checks that texts, pictures and figures follow the chosen language. The fixture makes a small
 * package with base files and versions under ImageText/EN and ImageText/CN, and builds the
 * managers on it. A test builds its controls, switches with Choose, which also lets time run, and
 * compares what the controls hold. TW has no folder of its own here and so gets the base files.
 * The translation components follow a switch by themselves, while pictures set through UnityHelper
 * are asked for anew after each one.
 */
#include "ui/TranslationComponents.h"

#include "TestPackage.h"
#include "core/PlayerPrefsEx.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/object/TemplateTest.h"
#include "model/RunningManager.h"
#include "ui/UnityHelper.h"

namespace {

using LANGUAGE = RunningManager::LANGUAGE;

// The base figure and both language versions share these clips, so the clip being played exists in
// whichever rig takes over.
const char kFigure[] = R"({"size": [1, 1, 1], "slots": [], "clips": {"idle": {"length": 1, "slots": {}},
                           "wave": {"length": 2, "slots": {}}}})";

// A package in which one picture and one figure have words in them.
class TranslationComponentsTest : public TemplateTest {
  protected:
    // Members are set up before this body, so the folder and the package exist when the managers
    // are built.
    TranslationComponentsTest() {
        PlayerPrefsEx::SetFolder(folder.path);
        Build("<ResourceManager/>");
        Build("<RunningManager/>");
    }
    static void Choose(LANGUAGE language) {
        RunningManager::SetVersionLanguage(language);
        Run(0.1f);
    }

    TempFolder folder;
    // The first list holds files with their text, the second the names of pictures. Of the
    // pictures, title has a version for EN and CN, plain has none.
    TestPackage package{
        {{"GameSetingsObjectAndroid.xml", "<GameSettings SYNC_LOAD_RES='true'/>"},
         {"CSV/TranslationText.csv",
          "-\nZH|TW|EN|JP|TH\nstring|string|string|string|string\n船员|船員|Crew||\n完成|完成|Done||\n"},
         {"figures/sign/rig.json", kFigure},
         {"ImageText/EN/figures/sign/rig.json", kFigure},
         {"ImageText/CN/figures/sign/rig.json", kFigure}},
        {"Dialog/Common/Res/title", "Dialog/Common/Res/plain", "ImageText/EN/Dialog/Common/Res/title",
         "ImageText/CN/Dialog/Common/Res/title"}};
};

TEST_F(TranslationComponentsTest, TextsFollowTheLanguageThereAndBack) {
    auto* plain = Build("<Text components='OnComponentTranslationText' text='船员'/>")->Get<Text>();
    auto* byKey = Build("<Text components='TranslationTextComponent' TextID='完成'/>")->Get<Text>();
    auto* digits = Build("<Text components='OnComponentTranslationText' text='Lv. 12'/>")->Get<Text>();
    // The languages come round again, so the original must still be found after a translation has
    // replaced it: from Crew back to 船员.
    static constexpr struct {
        LANGUAGE language;
        const char *plain, *byKey;
    } cases[] = {{LANGUAGE::TW, "船員", "完成"},
                 {LANGUAGE::EN, "Crew", "Done"},
                 {LANGUAGE::CN, "船员", "完成"},
                 {LANGUAGE::EN, "Crew", "Done"},
                 {LANGUAGE::TW, "船員", "完成"}};
    for (auto& one : cases) {
        Choose(one.language);
        EXPECT_EQ(plain->GetText(), one.plain);
        EXPECT_EQ(byKey->GetText(), one.byKey);
        // This text is not in the table and stays as written.
        EXPECT_EQ(digits->GetText(), "Lv. 12");
    }
}

TEST_F(TranslationComponentsTest, PicturesAndFiguresComeFromTheFolderOfTheLanguage) {
    auto* image = Build(
                      "<Image components='OnComponentTranslationImage' "
                      "mImagePath='Assets/Game/Dialog/Common/Res/title.png'/>")
                      ->Get<Image>();
    auto* sprite = Build(
                       "<Sprite components='OnComponentTranslationSpriteRender' "
                       "mImagePath='Dialog/Common/Res/title.png'/>")
                       ->Get<Sprite>();
    auto* rig = Build("<Rig components='OnComponentTranslationSpine' mSkeletonPath='figures/sign'/>")->Get<Rig>();
    rig->Play(0, "wave", true);
    static const std::pair<LANGUAGE, std::string> cases[] = {
        {LANGUAGE::TW, ""}, {LANGUAGE::EN, "ImageText/EN/"}, {LANGUAGE::CN, "ImageText/CN/"}, {LANGUAGE::TW, ""}};
    for (auto& [language, folder] : cases) {
        Choose(language);
        // The leading Assets/Game/ and the ending .png of mImagePath are not part of the picture's
        // path, so both controls end at the same picture.
        EXPECT_EQ(image->GetPicture()->path, folder + "Dialog/Common/Res/title");
        EXPECT_EQ(sprite->image->path, folder + "Dialog/Common/Res/title");
        EXPECT_EQ(rig->GetRig(), LoadAsset<RigData>(folder + "figures/sign"));
        EXPECT_EQ(rig->Current().name, "wave");  // it goes on with what it did
    }
    auto* localised = image->object->Get<OnComponentTranslationImage>();
    localised->SetPath("Dialog/Common/Res/plain.png");
    // SetPath by itself leaves the old picture in place; the next Update brings the new one. The
    // language is TW at this point, hence no folder before the path.
    EXPECT_EQ(image->GetPicture()->path, "Dialog/Common/Res/title");
    localised->Update();
    EXPECT_EQ(image->GetPicture()->path, "Dialog/Common/Res/plain");
    EXPECT_EQ(localised->GetPath(), "Dialog/Common/Res/plain.png");
}

// Pictures that code sets have such a version only when they are on the list.
TEST_F(TranslationComponentsTest, CodeAsksForTheLanguageOfListedPicturesOnly) {
    RunningManager::Instance().mTranslationResourcesList = {"Dialog/Common/Res/title.png"};
    Ref<Image> image = Build("<Image size='5 5'/>")->Get<Image>();
    for (auto [language, title] : {std::pair(LANGUAGE::TW, "Dialog/Common/Res/title"),
                                   std::pair(LANGUAGE::EN, "ImageText/EN/Dialog/Common/Res/title")}) {
        Choose(language);
        UnityHelper::UpdateSprite("Dialog/Common/Res/title.png", image, language == LANGUAGE::EN);
        EXPECT_EQ(image->GetPicture()->path, title);
        // With true as the third argument the image goes from 5 x 5 to 10 x 20. TW comes first,
        // while the size is still untouched.
        EXPECT_EQ(image->Size(), language == LANGUAGE::EN ? (Vec2{10, 20}) : (Vec2{5, 5}));
        UnityHelper::UpdateSprite("Dialog/Common/Res/plain.png", image);
        EXPECT_EQ(image->GetPicture()->path, "Dialog/Common/Res/plain");
    }
    int answers = 0;
    Destroy(image->object);
    Run(0.1f);
    // The image is destroyed by now, so the callback must stay silent.
    UnityHelper::UpdateSprite("Dialog/Common/Res/plain.png", image, true,
                              Always([&](const AssetRef<Picture>&) { ++answers; }));
    Run(0.1f);
    EXPECT_EQ(answers, 0);
}

}  // namespace
