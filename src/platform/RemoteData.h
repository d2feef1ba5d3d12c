#pragma once
// The player's record as it is saved, here and in the cloud, and which of the two goes on.

#include "model/DataModel.h"

// What lies in the cloud.
struct RemoteData {
    std::string mUserModel;      // the record, as a text without special characters
    std::string mLastLoginTime;  // when the day was last looked at
    FIELDS(mUserModel, mLastLoginTime)
};

struct SavedRecord {
    std::string text;                 // as in the save file; "": there is none
    std::string version;              // of the game that saved it
    std::shared_ptr<DataModel> data;  // null when it can't be read
    std::string lastLoginTime;

    // Only a newer game knows what it holds.
    bool IsTooNew() const;
};

SavedRecord ReadRecord(const std::string& text);
std::string WriteRecord(const DataModel& record);
SavedRecord ReadRemoteData(const std::string& data);
std::string WriteRemoteData(const std::string& record, const std::string& lastLoginTime);

enum class Lead { None, Phone, Cloud };
// Which of the two has grown out of the other. None: both were played on, or they never had to do with each other.
Lead WhichLeads(const DataModel& phone, const DataModel& cloud);

// What the game does with the phone's record at the time.
enum class RecordUse {
    Stored,    // nothing yet
    Open,      // it has it open, and only time went by since it was last saved
    PlayedOn,  // there is more to it than was saved
};
struct Decision {
    Lead lead;    // None: what gives way holds something of its own, and is kept
    Lead winner;  // which goes on; None: that is for the player to say
};
Decision WhichGoesOn(const SavedRecord& phone, RecordUse use, const SavedRecord& cloud, bool isSameAccount);

// The cloud has that copy of the record, or may have it. 0: it has none.
void NoteCopy(DataModel& record, int64_t timestamp);
// The record, be it the phone's or the cloud's own, goes on in place of the one in the cloud.
void TakePlace(DataModel& record, const DataModel& cloud);
