#pragma once
// Short texts that jump out of something in the sea, rise and fade: what a hit has taken.

#include <unordered_map>
#include <vector>

#include "Prelude.h"
#include "engine/object/Prefab.h"

class RisingTexts : public Mortal {
  public:
    // `look` is a canvas in the sea with one control, which holds the text. An empty text leaves the template's own.
    void Show(Vec3 place, const std::string& text, const std::shared_ptr<const Prefab>& look, float size,
              Object* parent);

  private:
    std::unordered_map<const Prefab*, std::vector<Ref<Object>>> mFree;  // to be used again
};
