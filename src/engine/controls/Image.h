#pragma once
// A picture on a canvas.

#include "Panel.h"

namespace engine {

enum class FillFrom { Left, Right, Bottom, Top, Radial };  // Radial: clockwise from the top
ENUM_NAMES(FillFrom, Left, Right, Bottom, Top, Radial)

class Image : public Panel {
  public:
    using PictureRef = std::shared_ptr<const Picture>;
    const PictureRef& GetPicture() const { return mOver ? mOver : image; }
    void SetPicture(PictureRef newPicture);
    // Shown instead, until it is set to null again.
    void SetOverPicture(PictureRef over);
    void SetNativeSize();
    // How much of the picture shows, 0 to 1.
    float fillAmount = 1;

    bool Catches(Vec2 place) const override;
    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(image, fillAmount, fillFrom, keepShape)

  protected:
    Vec2 Measure(float width) override;

  private:
    PictureRef image, mOver;
    FillFrom fillFrom = FillFrom::Left;
    bool keepShape = true;  // a picture of other proportions than its room is not stretched
};

}  // namespace engine
