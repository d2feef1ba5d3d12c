#pragma once
// Short texts that jump out of something in the sea, rise and fade: what a hit has taken.

#include "Prelude.h"
#include "ScenePool.h"
#include "engine/object/Prefab.h"

class RisingTexts : public Mortal {
  public:
    // `look` is a canvas in the sea with one control, which holds the text. An empty text leaves the template's own.
    void Show(Vec3 place, const std::string& text, const std::shared_ptr<const Prefab>& look, float size,
              Object* parent);

  private:
    ScenePool mPool;
};
