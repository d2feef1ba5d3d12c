#pragma once
// Components that templates put on pictures and figures with words in them, to have them follow the player's language.
// Unlike the pictures that code sets, these have a version for every language.

#include "Prelude.h"
#include "engine/object/Component.h"

class TranslationComponent : public Component {
  public:
    void Created() override;
    virtual void Update() = 0;
};

// A new path shows with the next Update.
class TranslationPicture : public TranslationComponent {
  public:
    void SetPath(std::string path) { mImagePath = std::move(path); }
    const std::string& GetPath() const { return mImagePath; }
    FIELDS(mImagePath)

  protected:
    std::string mImagePath;
};

class OnComponentTranslationImage : public TranslationPicture {
  public:
    void Update() override;
};

class OnComponentTranslationSpriteRender : public TranslationPicture {
  public:
    void Update() override;
};

// On a canvas or in the sea. The figure goes on with what it was doing.
class OnComponentTranslationSpine : public TranslationComponent {
  public:
    void SetPath(std::string path) { mSkeletonPath = std::move(path); }
    const std::string& GetPath() const { return mSkeletonPath; }
    void Update() override;
    FIELDS(mSkeletonPath)

  private:
    std::string mSkeletonPath;
};
