#pragma once
// Keeps a copy of the player's record in the cloud, and settles at the start whether the phone's record or the cloud's
// goes on. The same when the player comes back from elsewhere. Nothing is sent before that is settled. A record that gives
// way is kept in the save file, for whoever has to help a player.

#include "RemoteData.h"
#include "core/CustomBehaviour.h"

class RemoteDataManager : public CustomBehaviour, public SingleComponent<RemoteDataManager> {
  public:
    void Created() override;
    // Done when the game can load the phone's record. A server that doesn't answer in time is asked on while the player
    // plays.
    Task<> ExecRequestGameData();
    // The record is loaded: from now on each save goes to the cloud, too.
    void Init();
    void UploadGameData();
    // The record on the phone now belongs to the account that is logged in, whatever that had in the cloud.
    void TakeOverAccount();
    // Another record than the one that was played now lies on the phone: the game starts again, and goes on with it.
    static void StartAnew();
    // Everything that this phone keeps of the player. The records of other accounts stay.
    void DeleteFiles();

  private:
    Task<> Compare();
    Task<std::optional<SavedRecord>> RequestRecord();
    Task<> Decide(int comparison);
    RecordUse Use() const;
    Task<> AskForUpdate();
    // None: a fight began, and closed the question with all other dialogs.
    Task<Lead> Ask(const SavedRecord& phone, const SavedRecord& cloud);
    void Settle(Decision decision, SavedRecord phone, const SavedRecord& cloud, const std::string& account);
    void Uploaded(bool isUploaded);

    int mComparisons = 0;        // so far: a new one ends the one before
    bool mIsSettled = false;     // the phone's record goes on, and the cloud may have it
    bool mIsDeciding = false;    // it waits for the player, however long
    bool mIsPlaying = false;     // to exchange the record now the game has to start anew
    int mFailedUploads = 0;      // in a row
    int64_t mSentTimestamp = 0;  // of the copy in the cloud, or on its way there
    std::string mReplacedCopy;   // where the one is kept that gave way last
};
