/*
 * Turns a list of actions into something that runs for a unit. A single action gets its own
 * execution; a longer list gets an EventExecution, whose Run plays it in a coroutine and then ends
 * the entity. mNext is the place in the list: jumps set it, tags are passed over, delays wait, and
 * other actions are begun and, with mWaitEnd, waited for.
 */
#include "EventExecution.h"

#include "MasterEntity.h"
#include "UnitEntity.h"
#include "core/helpers/RandomHelper.h"

namespace TQ::Combat {
namespace {

constexpr int kMostInOneCall = 1000;

float DrawDelay(const ActionDelayTime& delay) {
    return delay.IsRandomTime ? RandomHelper::RandomRange(delay.DelayTimeMin, delay.DelayTimeMax) : delay.DelayTime;
}

}  // namespace

void EventExecution::Init(std::shared_ptr<const EventData> eventData, std::shared_ptr<const ExecData> execData) {
    mEventData = std::move(eventData);
    mExecData = std::move(execData);
}

Task<> EventExecution::Run() {
    // A failed action must not keep EndExecute from running, or whoever waits for this list would
    // wait for ever.
    try {
        co_await ExecActions();
    } catch (...) {  // it is in the log already
    }
    EndExecute();
}

Task<> EventExecution::ExecActions() {
    auto& actions = mEventData->ActionList;
    int inOneCall = 0;
    bool hasWarned = false;
    while (mNext < actions.size() && !IsDisposed()) {
        // Counts entries since the last wait. A tag followed by a jump back to it would otherwise
        // spin for ever; here the 1001st entry waits for a tick first, and counts as the first of
        // the next round.
        if (++inOneCall > kMostInOneCall) {
            if (!std::exchange(hasWarned, true)) LogWarning("a list of actions jumps without ever waiting");
            inOneCall = 1;
            co_await WaitAsync(0);
        }
        // Moves on before the action acts, so that a jump can overwrite mNext.
        auto& action = actions[mNext++];
        if (auto* jump = dynamic_cast<const ActionGotoTag*>(action.get())) {
            GotoTag(jump->Tag);
        } else if (dynamic_cast<const ActionTag*>(action.get())) {
            continue;
        } else if (auto* delay = dynamic_cast<const ActionDelayTime*>(action.get())) {
            inOneCall = 0;
            co_await WaitAsync(DrawDelay(*delay));
        } else if (auto* execution = ActionBase::CreateExecution(action, mExecData, Master())) {
            if (action->mWaitEnd) {
                inOneCall = 0;
                co_await Play(execution);
            } else {
                // Not kept in mCurExecutionEntity, so it isn't ended by OnDestroy when this list
                // ends.
                execution->BeginExecute();
            }
        }
    }
}

void EventExecution::GotoTag(const std::string& tag) {
    auto& actions = mEventData->ActionList;
    // The first match from the front wins. Without one mNext stays, and the list goes on behind
    // the jump.
    for (size_t i = 0; i < actions.size(); ++i) {
        auto* found = dynamic_cast<const ActionTag*>(actions[i].get());
        if (!found || found->Tag != tag || dynamic_cast<const ActionGotoTag*>(found)) continue;
        mNext = i;
        return;
    }
    LogWarning("跳转标签失败:" + tag);
}

ExecutionEntity* CreateEventExecution(std::shared_ptr<const EventData> eventData,
                                      std::shared_ptr<const ExecData> execData, UnitEntity& executor) {
    auto& actions = eventData->ActionList;
    if (actions.empty()) LogWarning("执行行为：未设置动作");
    if (actions.size() < 2)
        return actions.empty() ? nullptr : ActionBase::CreateExecution(actions[0], execData, executor.Master());
    auto& execution = executor.CreateChild<EventExecution>(std::move(eventData), std::move(execData));
    execution.mExecutor = &executor;
    return &execution;
}

}  // namespace TQ::Combat
