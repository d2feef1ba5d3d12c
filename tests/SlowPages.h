#pragma once
// While it lives, the pictures of a new screen are there only when the test says so.

#include "engine/assets/Pages.h"

struct SlowPages final : engine::PageKeeper {
    SlowPages() { engine::SetPageKeeper(this); }
    ~SlowPages() { engine::SetPageKeeper(nullptr); }
    SlowPages(const SlowPages&) = delete;
    void WillShow(int) override {}
    void ExpectMore() override {}
    bool AllReady() override { return areThere; }
    bool areThere = true;
};
