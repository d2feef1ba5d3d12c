#pragma once
// Guns: their places on deck, which of them stand there, and the cards through which new ones come.

#include "Answers.h"
#include "model/GunInfo.h"

namespace ApiHelper {

void AddMyGunInfo(const std::string& gunID, int aptitude, const Callback& callBack = nullptr);

void UpLevelGunSlot(int slotIndex, const Callback& callBack = nullptr);
void SetGunIsNew(int slotIndex, const std::string& gunID, bool isNew);
void ChangeGun(int slotIndex, const std::string& gunID, const Callback& callBack = nullptr);
// Port and starboard change guns; answers the places that did.
void ExchangeGunRack(const Action<std::vector<int>>& callBack = nullptr);

// The cards are an offer, from which the player adds one; the record keeps it until then. Answers 15 if they lack
// technology points.
using GunCards = std::vector<GunBaseInfo>;
void StartDrawGunCard(int roomID, int guideIndex, bool isAdRefresh, const Action<int, GunCards>& callBack);
void EndGunOffer();
GunCards GetFirstGuideDrawGunCards();
GunCards GetDrawGunCards(int roomID, bool isRefresh);
void AddPlayUnlockAnimGun(int gunCardID, const Callback& callBack = nullptr);

}  // namespace ApiHelper
