#pragma once
// Keeps a copy of the player's record in the cloud, and settles at the start whether the phone's record or the cloud's
// goes on. Nothing is sent before that is settled, and no record that gives way is lost: it is kept in the save file.

#include "RemoteData.h"
#include "core/CustomBehaviour.h"
#include "core/MessageManager.h"

class RemoteDataManager : public CustomBehaviour, public IMessageHandler, public SingleComponent<RemoteDataManager> {
  public:
    void Created() override;
    // Done when the game can load the phone's record. A server that doesn't answer in time is asked on while the player
    // plays; but a record can't be exchanged under them, so that waits for the next start.
    Task<> ExecRequestGameData();
    // The record is loaded: from now on each save goes to the cloud, too.
    void Init();
    void MessageCallbackHandler(const std::string& route, const Value& msg) override;
    void UploadGameData();
    // The record on the phone now belongs to the account that is logged in, whatever that had in the cloud.
    void TakeOverAccount();
    // Everything that this phone keeps of the player. The records of other accounts stay.
    void DeleteFiles();

  private:
    Task<> Compare();
    Task<std::optional<SavedRecord>> RequestRecord();
    Task<> Choose(SavedRecord cloud, std::string account);
    void Follow(const SavedRecord& cloud, const std::string& account);
    void Uploaded(int64_t timestamp, bool isUploaded);

    int mComparisons = 0;        // so far: a new one ends the one before
    bool mIsSettled = false;     // the phone's record goes on, and the cloud may have it
    bool mIsDeciding = false;    // the start waits for the player, however long
    bool mIsPlaying = false;     // the record can't be exchanged any more
    int64_t mSentTimestamp = 0;  // of the last copy sent, unless that failed
};
