/*
 * Passes toasts to the dialog manager and news to the message manager.
 */
#include "Answers.h"

#include "core/MessageManager.h"
#include "ui/DialogManager.h"

void ApiHelper::Tip(const std::string& text) { DialogManager::Instance().AddTipDialog(text); }

void ApiHelper::Announce(const std::string& route, const Value& msg) {
    MessageManager::Instance().EmitMessage(route, msg);
}
