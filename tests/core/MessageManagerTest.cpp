/*
 * Checks how messages reach handlers and owned actions. Emit empties a shared string, sends
 * through the bus and returns what the receivers appended, so one comparison shows who heard what
 * and in which order. The hook in Handler lets a receiver throw, or change the registrations,
 * while a message is being delivered.
 */
#include "core/MessageManager.h"

#include "EngineTest.h"

namespace {

struct Handler : IMessageHandler {
    Handler(std::string& heard, std::string name) : heard(heard), name(std::move(name)) {}
    void MessageCallbackHandler(const std::string& route, const Value& msg) override {
        heard += name + ":" + route + (msg.Empty() ? "" : "=" + std::to_string(msg.Get<int>())) + " ";
        if (then) then();
    }
    std::string& heard;
    std::string name;
    std::function<void()> then;
};

class MessageManagerTest : public EngineTest {
  protected:
    std::string Emit(const std::string& route, const Value& msg = {}) {
        heard.clear();
        bus.EmitMessage(route, msg);
        return heard;
    }

    MessageManager& bus = MessageManager::Instance();
    std::string heard;
    Handler a{heard, "a"}, b{heard, "b"}, c{heard, "c"};
};

TEST_F(MessageManagerTest, TellsEachHandlerOnceInTheOrderOfRegistration) {
    EXPECT_EQ(Emit("gold"), "");
    // a is added twice but hears once, in its first place.
    for (auto* handler : {&a, &b, &a, &c}) bus.AddListener("gold", handler);
    bus.AddListener("wood", &a);
    EXPECT_EQ(Emit("gold", 5), "a:gold=5 b:gold=5 c:gold=5 ");
    EXPECT_EQ(Emit("wood"), "a:wood ");
    // Being removed and added again puts a at the end. The two removals in between name handlers
    // that aren't registered for those routes, and must change nothing.
    bus.RemoveListener("gold", &a);
    bus.RemoveListener("wood", &b);
    bus.RemoveListener("food", &b);
    bus.AddListener("gold", &a);
    EXPECT_EQ(Emit("gold"), "b:gold c:gold a:gold ");
    bus.RemoveListenerAll(&a);
    EXPECT_EQ(Emit("gold") + Emit("wood"), "b:gold c:gold ");
}

TEST_F(MessageManagerTest, HandlersMayFailEmitComeAndGo) {
    for (auto* handler : {&a, &b}) bus.AddListener("gold", handler);
    ExpectError("oops");
    // The exception ends in the log, and b still gets its message.
    a.then = [] { throw std::runtime_error("oops"); };
    EXPECT_EQ(Emit("gold"), "a:gold b:gold ");

    bus.AddListener("wood", &c);
    // During this delivery b is removed before its turn and hears nothing, while c, added now,
    // waits for the next message. The inner message goes straight to the bus because Emit would
    // clear what was heard so far.
    a.then = [&] {
        bus.EmitMessage("wood", 1);
        bus.RemoveListener("gold", &b);
        bus.AddListener("gold", &c);
    };
    EXPECT_EQ(Emit("gold"), "a:gold c:wood=1 ");
    a.then = nullptr;
    EXPECT_EQ(Emit("gold"), "a:gold c:gold ");
}

TEST_F(MessageManagerTest, AHandlerThatIsGoneHearsNothing) {
    {
        Handler brief(heard, "brief");
        bus.AddListener("gold", &brief);
    }
    EXPECT_EQ(Emit("gold"), "");
}

TEST_F(MessageManagerTest, ACopyOfAHandlerIsAnotherOne) {
    bus.AddListener("gold", &a);
    // The copy shares the string and the name but not the registration, so it hears nothing until
    // it is added itself.
    Handler copy = a;
    EXPECT_EQ(Emit("gold"), "a:gold ");
    bus.AddListener("gold", &copy);
    EXPECT_EQ(Emit("gold"), "a:gold a:gold ");
}

TEST_F(MessageManagerTest, AnActionHearsInItsTurnUntilItsOwnerIsGone) {
    struct Owner : Mortal {};
    auto brief = std::make_unique<Owner>(), lasting = std::make_unique<Owner>();
    bus.AddListener("gold", &a);
    MessageManager::Hear(brief.get(), {"gold", "wood"},
                         [&](const Value& msg) { heard += fmt::format("brief={} ", msg.Get<int>(0)); });
    MessageManager::Hear(lasting.get(), {"gold"}, [&] { heard += "lasting "; });
    bus.AddListener("gold", &b);
    EXPECT_EQ(Emit("gold", 5), "a:gold=5 brief=5 lasting b:gold=5 ");
    EXPECT_EQ(Emit("wood"), "brief=0 ");

    // a has its turn first and ends the owner, so the owner's action is skipped even in the
    // delivery already under way.
    a.then = [&] { brief.reset(); };
    EXPECT_EQ(Emit("gold"), "a:gold lasting b:gold ");
    EXPECT_EQ(Emit("wood"), "");
    MessageManager::Hear(lasting.get(), {"wood"}, [&] {
        // The action ends its own owner and then still uses its captures, so it must stay alive
        // until it returns.
        lasting.reset();
        heard += "last ";
    });
    EXPECT_EQ(Emit("wood"), "last ");
    EXPECT_EQ(Emit("wood"), "");
    EXPECT_EQ(Emit("gold"), "a:gold b:gold ");
}

}  // namespace
