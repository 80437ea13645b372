/*
 * Inline helpers that change the one level record which FirebaseTestDocFormats::Current() returns.
 * Counts and purchase texts build up over repeated calls, while the moves left and the Inf_ texts
 * keep just the latest value given. None of the helpers calls a save itself.
 */
#pragma once

#include <string_view>

#include "game/services/analytics/playdata/FirebaseTestDocFormats.h"

// Adds to the play data of the current level. A count of 0 or an empty text changes nothing.
namespace TestDocEntryLevelDoc {

inline LevelStructure& Record() { return FirebaseTestDocFormats::Current(); }

inline void AddEntryForCoinsGetFromLevelCompleted(int Val) { Record().T_Coin += Val; }
inline void AddEntryForStarsGetFromLevelCompleted(int Val) { Record().T_Star += Val; }
inline void AddEntryForUsedSecondChance(int Val) { Record().Usc += Val; }
inline void AddEntryForUsedAdsCounterInSecondChance(int Val) { Record().AdsSc += Val; }
inline void AddEntryForLevelFailCount(int Val) { Record().FC += Val; }
inline void AddEntryForLevelQuitCount(int Val) { Record().QC += Val; }
inline void AddEntryForLevelLifeCount(int Val) { Record().LifeCount += Val; }
inline void AddEntryForTwoXAdsCoins(int Val) { Record().AdsDC += Val; }
// Appends to the text, so the ids of earlier clicks stay in front of the new one.
inline void AddEntryForInAppClickInGameplay(std::string_view Val) { Record().IAP_click += Val; }
inline void AddEntryForInAppBuyInGameplay(std::string_view Val) { Record().IAP_Buy += Val; }

// Replaces the value instead of adding to it: 5 and then 3 leave 3.
inline void AddEntryForMovesLeftAfterLevelCompleted(int Val) {
  if (Val != 0) Record().MovesLeft = Val;
}

inline void AddEntryForInfLifeTime(std::string_view Val) {
  if (!Val.empty()) Record().Inf_LifeTime = Val;
}

// Each text is checked on its own, so a caller can update one booster and pass empty texts for the
// others.
inline void AddEntryForInfPreGameBoosters(std::string_view MultiColorBooster, std::string_view bombRocket,
                                          std::string_view propeller) {
  if (!MultiColorBooster.empty()) Record().Inf_UPB.Inf_MultiColorBooster = MultiColorBooster;
  if (!bombRocket.empty()) Record().Inf_UPB.Inf_BombRocket = bombRocket;
  if (!propeller.empty()) Record().Inf_UPB.Inf_Propeller = propeller;
}

inline void AddEntryForPreGameBoosters(int MultiColorBooster, int bombRocket, int propeller) {
  Record().UPB.MultiColorBooster += MultiColorBooster;
  Record().UPB.BombRocket += bombRocket;
  Record().UPB.Propeller += propeller;
}

inline void AddEntryForInGameBoosters(int Mallet, int MagicWand, int MultiRocket, int tnt) {
  Record().UIB.mallet += Mallet;
  Record().UIB.MagicWand += MagicWand;
  Record().UIB.MultiRocket += MultiRocket;
  Record().UIB.TNT += tnt;
}

// Entries with the same id aren't merged. `Val` must not be the record's own list, because a
// vector can't insert a range of itself.
inline void AddEntryForPendingTarget(const std::vector<IdCount>& Val) {
  std::vector<IdCount>& pending = Record().PTarget.PendingTarget;
  pending.insert(pending.end(), Val.begin(), Val.end());
}

}  // namespace TestDocEntryLevelDoc
