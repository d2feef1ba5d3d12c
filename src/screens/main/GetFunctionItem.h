#pragma once
// A way to something that the player lacks, with a button that leads there.

#include "Prelude.h"
#include "engine/object/Component.h"
#include "engine/object/Enum.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// As the table GetFunction counts them.
enum class GetFunctionType {
    None,
    ExploreType,
    Dungeons,
    MainTask,
    Event,
    Shop,
    Salvage,
    CabinBuild,
    ExchangeShop,
    Gift
};

class GetFunctionItem : public Component {
  public:
    static bool IsOpen(GetFunctionType type);

    // The id tells the event, the kind of trials or the offer.
    void Init(GetFunctionType type, std::string id);
    void ButtonClick();

    FIELDS(mTitleNameTxt, mButtonTxt, mIcon)
    HANDLERS(ButtonClick)

  private:
    GetFunctionType mGetFunctionType = GetFunctionType::None;
    std::string mGetID;
    Ref<Text> mTitleNameTxt, mButtonTxt;
    Ref<Image> mIcon;
};
