#pragma once
// One of the places to which the compass can lead.

#include "engine/controls/Image.h"
#include "engine/controls/Text.h"

class ExplorePointItem : public Component {
  public:
    void Init(int eventID, Action<> choose);
    void ButtonClick();
    void Light(bool isLit);
    int EventID() const { return mEventID; }
    const std::string& EventName() const;  // in the language of now

    FIELDS(mQualityImg, mLigthObj, mEventPointImg, mNameTxt)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mQualityImg;
    Ref<Object> mLigthObj;
    Ref<Image> mEventPointImg;
    Ref<Text> mNameTxt;
    int mEventID = 0;
    Action<> mChoose;
};
