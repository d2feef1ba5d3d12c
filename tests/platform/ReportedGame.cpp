/*
 * Turns each reported event into one line of text, its name followed by its data as JSON.
 */
#include "ReportedGame.h"

#include "engine/object/Register.h"

COMPONENT(ReportListener)

void ReportListener::ReportEvent(const std::string& eventName, const EventData& data) {
    reports.push_back(eventName + " " + EventJson(data));
}

ReportedGame::ReportedGame() : listener(Object::Make("Reports")->Add<ReportListener>()) {}
