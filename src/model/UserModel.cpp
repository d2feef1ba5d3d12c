#include "UserModel.h"

namespace {
struct Record : Singleton<Record> {
    UserModel user;
};
}  // namespace

UserModel& UserModel::Instance() { return Record::Instance().user; }
bool UserModel::Exists() { return Record::Exists(); }

void UserModel::Init() {}
void UserModel::SaveData() {}
void UserModel::MessageCallbackHandler(const std::string&, const Value&) {}
