#pragma once
// Lets animals run into the field from its sides; they become its children.

#include "Prelude.h"
#include "engine/object/Component.h"

class LSBZ_SpawnPoint : public Component {
  public:
    float m_CreateTime = 1;    // seconds between two animals
    int64_t m_GoodsCount = 0;  // gathered so far

    void FrameTick() override;

    FIELDS(m_LeftSpawnPoint, m_RightSpawnPoint)

  private:
    Ref<Object> m_LeftSpawnPoint, m_RightSpawnPoint;
    float mTime = 100;  // the first comes at once
};
