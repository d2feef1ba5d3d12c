#pragma once
// While it lives, the pictures of a new screen are there only when the test says so.

#include <set>

#include "engine/assets/Pages.h"

struct SlowPages final : engine::PageKeeper {
    SlowPages() { engine::SetPageKeeper(this); }
    ~SlowPages() { engine::SetPageKeeper(nullptr); }
    SlowPages(const SlowPages&) = delete;
    void WillShow(int page) override { told.insert(page); }
    void ExpectMore() override {}
    bool AllReady() override { return areThere; }
    bool areThere = true;
    std::set<int> told;  // the pages that screens have asked for
};
