#pragma once
// A long list of which only the rows on the screen exist. A dialog has it as one member:
//   RowList<ShopRow> mGoods;  // in FIELDS
//   mGoods.Show(rows);
// Its template binds the scroll view and the template of a row to it, and ShopRow::Show gets the data of one row. Rows
// that are narrow enough go side by side.

#include <algorithm>
#include <cmath>

#include "ReuseScrollRectCtrl.h"
#include "engine/controls/Panel.h"
#include "engine/controls/ScrollView.h"
#include "engine/object/FieldInput.h"
#include "engine/object/Prefab.h"

template <class Row>
class RowList : public IReuseScrollRect {
    template <class Data>
    static std::remove_cvref_t<Data> ShownBy(void (Row::*)(Data));
    using Data = decltype(ShownBy(&Row::Show));

  public:
    float gap = 12;
    // In a window that is only as high as what it holds: the view is as high as its rows, up to this.
    float highest = 0;

    // Also shows them anew after a change; the list stays where it is.
    void Show(std::vector<Data> rows) {
        mData = std::move(rows);
        if (!mView->content) mView->content = Object::Make("rows", mView->object)->template Add<Panel>()->object;
        if (highest > 0) mView->SetSize({mView->Size().x, std::min(Length(), highest)});
        if (auto* control = mView->object->template Get<ReuseScrollRectCtrl>()) return control->RefreshScroll(-1);
        mView->object->template Add<ReuseScrollRectCtrl>()->InitComponent(this);
    }

    // To the line in which that row is.
    void ScrollTo(size_t index) {
        float hidden = Length() - mView->ViewSize().y;
        if (hidden <= 0) return;
        float above = (GetItemSize().y + gap) * float(int(index) / GetEachLineCount());
        mView->SetNormalisedPosition({0, 1 - std::min(above / hidden, 1.f)});
    }

    // To the first row of which that is so, if there is one.
    template <class Check>
    void ScrollToFirst(Check&& check) {
        auto row = std::ranges::find_if(mData, check);
        if (row != mData.end()) ScrollTo(row - mData.begin());
    }

    // What a template says of it.
    bool Bind(const FieldInput& input) {
        return input.part ? detail::Assign(mRow, input) : detail::Assign(mView, input);
    }
    bool IsUnbound() const { return !mView || !mRow; }

  private:
    float Length() {
        float lines = std::ceil(float(mData.size()) / float(GetEachLineCount()));
        return std::max(lines * (GetItemSize().y + gap) - gap, 0.f);
    }
    Ref<Row> Made(size_t index) {
        while (mRows.size() <= index) mRows.push_back(Instantiate(mRow, mView->content.get())->template Get<Row>());
        return mRows[index];
    }
    Vec2 GetItemSize() override {
        // The first row tells before there is anything to show.
        Ref<Row> row = Made(0);
        if (mGiven == 0) row->SetActive(false);
        return row->object->AsPanel()->Wanted(0);
    }
    Vec2 GetItemGap() override { return {gap, gap}; }
    int GetBottomSpace() override { return mData.empty() ? 0 : -int(gap); }  // none below the last row
    int GetAllDataCount() override { return int(mData.size()); }
    int GetEachLineCount() override { return int((mView->ViewSize().x + gap) / (GetItemSize().x + gap)); }
    std::vector<Ref<Object>> CreateUIItems(int count) override {
        std::vector<Ref<Object>> more;
        for (; count > 0; --count) more.push_back(Made(mGiven++)->object);
        return more;
    }
    void UpdateItem(int view, int data) override { mRows.at(view)->Show(mData.at(data)); }

    Ref<ScrollView> mView;
    std::shared_ptr<const Prefab> mRow;
    std::vector<Data> mData;
    std::vector<Ref<Row>> mRows;
    size_t mGiven = 0;  // so many of them are in the list
};
