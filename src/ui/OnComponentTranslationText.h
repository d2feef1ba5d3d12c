#pragma once
// Shows the text of its object in the player's language, also when that changes. Every text has one.

#include "Prelude.h"
#include "engine/object/Component.h"

class OnComponentTranslationText : public Component {
  public:
    void Created() override;
    void UpdateText();

  private:
    std::string mKey;    // the text in the language that the game is written in
    std::string mShown;  // what was made of it
};
