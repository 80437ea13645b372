/*
 * Holds the steps that the lava quest's screens share: arriving on a date, letting time pass and
 * clearing popups. Arrive and PlayFor both end by closing the popups that came up, so the next
 * step starts from a bare home screen.
 */
#pragma once

#include "game/core/store/DBKeys.h"
#include "game/core/store/StoredRecord.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"

// Steps that lead to the lava quest's screens.
namespace LavaRoad {

inline constexpr char kBoard[] = "FrozenQuestMainPopUp";
inline constexpr char kResult[] = "FrozenQuestResultPopUp";

inline FrozenQuestEvent& Quest() { return *FrozenQuestEvent::Instance; }

inline void ClosePopups(Game& game) {
  // Runs until no popup is left, since closing one can bring up the next.
  while (!GameSteps::OpenPopups().empty()) {
    PopupManager::Instance->HideActivePopup();
    game.Advance(1.5);
  }
}

inline void Arrive(Game& game, DateTime utc) {
  EventPlay::Arrive(game, DBKeys::FrozenQuestEvent, utc);
  ClosePopups(game);
}

inline void PlayFor(Game& game, double seconds) {
  // The time passes while the game is in the background, so long waits needn't be played frame by
  // frame.
  game.Background(seconds);
  game.Advance(1.5);
  ClosePopups(game);
}

// Arrives at the quest on Thursday, 4 March 2027, and lets 20 minutes pass.
inline void OpenCycle(Game& game) {
  Arrive(game, {2027, 3, 4, 12, 0, 0, DateTime::Kind::Utc});
  PlayFor(game, 20 * 60);
}

inline void LeaveTenAtTheTop() {
  FrozenQuestPlayerPrefs& record = FrozenQuestEvent::frozenQuestPlayerPrefs.value();
  // Tries the seeds from 0 upwards until exactly 10 players are left after step 7. The limit ends
  // the search at 1000 if no seed fits, and that last seed is then saved.
  for (record.randomSeed = 0; Quest().GetTotalPlayersLeft(7) != 10 && record.randomSeed < 1000;) ++record.randomSeed;
  StoredRecord::Save(DBKeys::FrozenQuestEvent, record);
}

}  // namespace LavaRoad
