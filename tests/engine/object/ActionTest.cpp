/*
 * Covers three types that build on each other's promises: Ref, which notices when its target is
 * gone, Action, which falls silent with its owner, and Value, which holds one thing of many types
 * and gives it out only as a type that fits. The small structs below supply the base classes that
 * the conversions have to cope with.
 */
#include "engine/object/Action.h"

#include <gtest/gtest.h>

#include "engine/object/Value.h"

using namespace engine;

namespace {

struct Numbered : Mortal {
    int number = 7;
};
struct Other {
    virtual ~Other() = default;
    int more = 1;
};
// Other comes first, so the Numbered part doesn't start where the Derived does. A conversion that
// kept the plain address would reach the wrong member.
struct Derived : Other, Numbered {};
struct Stranger : Mortal {};

TEST(Ref, IsFalseOnceItsTargetIsGoneAndThenThrows) {
    auto* target = new Derived;
    Ref<Derived> derived = target, copy = derived, never;
    Ref<Numbered> base = derived;
    EXPECT_EQ(base->number, 7);
    EXPECT_TRUE(copy == derived && base == target && derived != nullptr && never == nullptr);
    delete target;
    Derived next;  // takes over what is free again
    Ref<Derived> other = &next;
    EXPECT_TRUE(!derived && !copy && !base && other);
    EXPECT_EQ(derived.get(), nullptr);
    // A reference whose target is gone equals an empty one, and must not be taken for a reference
    // to whatever lives in that place now.
    EXPECT_TRUE(derived == never && derived != other);
    EXPECT_THROW(derived->number = 1, NullReference);
    EXPECT_THROW(*never, NullReference);
}

TEST(Action, DoesNothingOnceItsOwnerIsGone) {
    int calls = 0;
    auto owner = std::make_unique<Derived>();
    Action<int> owned = On(owner.get(), [&](int by) { calls += by; });
    Action<int> due = Always([&] { ++calls; });  // the argument may be left out
    owned(10);
    due(10);
    // 10 from the owned action and 1 from the other. After the reset only the second still counts,
    // which makes 12.
    EXPECT_EQ(calls, 11);
    owner.reset();
    EXPECT_FALSE(owned);
    owned(10);
    due(10);
    EXPECT_EQ(calls, 12);
    // An empty action may be called and does nothing.
    Action<int>()(10);
}

TEST(Action, CopiesAreEqualAndMayReplaceTheirOriginal) {
    int calls = 0;
    std::string text = "long enough to lie on the heap, where it would be missed";
    Action<> action;
    // The function empties the very action that is running it and then still reads its captured
    // text, so the call has to keep the function alive until it returns.
    action = Always([&, text] {
        action = nullptr;
        calls += int(text.size());
    });
    Action<> copy = action, same = Always([] {});
    EXPECT_TRUE(copy == action);
    EXPECT_FALSE(same == action);
    action();
    EXPECT_FALSE(action);
    EXPECT_EQ(calls, int(text.size()));
    EXPECT_TRUE(copy);
}

enum class Small : uint8_t { One = 1 };

TEST(Value, WholeNumbersReadInEveryWidthThatHoldsThem) {
    EXPECT_EQ(Value(Small::One).Get<int>(), 1);
    EXPECT_EQ(Value(1).Get<Small>(), Small::One);
    EXPECT_EQ(Value(int64_t(-5)).Get<int8_t>(), -5);
    EXPECT_EQ(Value(uint8_t(200)).Get<uint64_t>(), 200u);
    EXPECT_EQ(Value(3).Get<float>(), 3);
    EXPECT_THROW(Value(200).Get<int8_t>(), WrongType);
    EXPECT_THROW(Value(-1).Get<uint32_t>(), WrongType);
    // 257 cut to eight bits would be 1 and pass for Small::One, so the range must be checked
    // before the cast.
    EXPECT_THROW(Value(257).Get<Small>(), WrongType);
}

TEST(Value, EveryOtherMismatchThrows) {
    Derived target;
    struct {
        const char* kind;
        Value value;
    } values[] = {{"bool", true},
                  {"int", 1},
                  {"float", 1.5f},
                  {"text", "1"},
                  {"text", std::string_view("1")},
                  {"list", std::vector<int>{1}},
                  {"ref", Ref<Derived>(&target)},
                  {"record", std::make_shared<int>(1)},
                  {"nothing", {}}};
    for (auto& [kind, value] : values) {
        SCOPED_TRACE(kind);
        std::string is = kind;
        EXPECT_EQ(value.Is<bool>(), is == "bool");
        EXPECT_EQ(value.Is<int>(), is == "int");
        // The one crossing between kinds: a whole number also reads as a float, but not the other
        // way round.
        EXPECT_EQ(value.Is<float>(), is == "float" || is == "int");
        EXPECT_EQ(value.Is<std::string>(), is == "text");
        EXPECT_EQ(value.Is<std::vector<int>>(), is == "list");
        EXPECT_EQ(value.Is<Ref<Numbered>>(), is == "ref");
        EXPECT_EQ(value.Is<std::shared_ptr<int>>(), is == "record");
        EXPECT_EQ(value.Empty(), is == "nothing");
    }
    EXPECT_THROW(Value("x").Get<int>(), WrongType);
    EXPECT_THROW(Value("x").Get(5), WrongType);  // the stand-in is for missing values only
    EXPECT_EQ(Value().Get(5), 5);
}

TEST(Value, ReferencesAndRecordsReadAsTheirBase) {
    auto target = std::make_unique<Derived>();
    Value reference = Ref<Derived>(target.get());
    EXPECT_EQ(reference.Get<Ref<Numbered>>(), target.get());
    // The way down from base to derived works as well, because the target really is a Derived.
    EXPECT_EQ(Value(Ref<Numbered>(target.get())).Get<Ref<Derived>>(), target.get());
    EXPECT_THROW(reference.Get<Ref<Stranger>>(), WrongType);
    target.reset();
    // A reference to something gone is still of the right type: it reads as an empty Ref and
    // doesn't throw.
    EXPECT_FALSE(reference.Get<Ref<Derived>>());

    std::shared_ptr<Other> record = std::make_shared<Derived>();
    Value held = std::static_pointer_cast<Derived>(record);
    EXPECT_EQ(held.Get<std::shared_ptr<Other>>(), record);
    EXPECT_EQ(held.Get<std::shared_ptr<Numbered>>()->number, 7);
    EXPECT_EQ(held.Get<std::shared_ptr<const Numbered>>()->number, 7);
    EXPECT_THROW(held.Get<std::shared_ptr<int>>(), WrongType);
    // A null record keeps its type too, and reads back as null.
    EXPECT_EQ(Value(std::shared_ptr<Numbered>()).Get<std::shared_ptr<Numbered>>(), nullptr);
}

}  // namespace
