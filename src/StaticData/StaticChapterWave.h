#pragma once
// The waves that fights are made of.

#include "Table.h"

struct Static_ChapterWave_t {
    std::string Id;
    std::string WaveMod;  // a file of StreamingAssets that says who comes when
    std::string Enemys;   // rows of Enemy, which the file names by position
    std::string Formation, Remarks;
    FIELDS(Id, WaveMod, Enemys, Formation, Remarks)
};

class StaticChapterWave : public KeyedTable<"ChapterWave", &Static_ChapterWave_t::Id> {
  public:
    const Row* GetChapterWave(std::string_view id) const { return Find(id); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticChapterWave> ChapterWave;
}
