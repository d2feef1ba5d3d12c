#pragma once
// The attributes of one unit. Each is made of five parts; writing an attribute itself writes its base. Reading is one
// look into an array, since a fight does it thousands of times a frame.

#include <array>

#include "StaticData/AttributeType.h"

class AttributeComponent {
  public:
    // What the unit lacks reads as 0, and writing it changes nothing.
    float GetAbilityByType(AttributeType type) const;
    void SetAbilityByType(AttributeType type, float value);
    void ChangeAbilityByType(AttributeType type, float change);
    void SetAll(const AttributeMap& attributes) {
        for (auto& [type, value] : attributes) SetAbilityByType(type, value);
    }
    // All back to 0.
    void Init() { mAttributes = {}; }

  private:
    struct AttributeData {
        float parts[5] = {};  // base, added, percent, finally added, final percent
        float value = 0;
    };
    static constexpr int kCount = 128;
    std::array<AttributeData, kCount> mAttributes{};
};
