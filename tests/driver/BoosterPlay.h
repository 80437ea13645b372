#pragma once

#include <set>

#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/ports/TutorialPort.h"
#include "game/ports/UnlockPort.h"
#include "tests/driver/BoardPlay.h"

// Sets the player's balance of every booster to two. While this object exists, all boosters are unlocked, and no
// tutorial counts as seen at first.
struct Toolbox : Tracked, UnlockPort, TutorialPort {
  Toolbox() {
    UnlockPort::StandIn(this);
    TutorialPort::StandIn(this);
    for (int kind = 1; kind <= int(Match3BoosterType::MagicWand); ++kind) Stock(Match3BoosterType(kind), 2);
    MyMatch3BoosterManager::Instance->RefreshViewsScreen();
  }

  static void Stock(Match3BoosterType booster, int count) {
    DataStoreManager::SetAmount(booster, count - DataStoreManager::GetAmount(booster));
  }
  void Lock(Match3BoosterType booster) {
    locked.insert(booster);
    MyMatch3BoosterManager::Instance->RefreshViewsScreen();
  }

  bool IsBoosterUnlocked(Match3BoosterType booster) const override { return !locked.contains(booster); }
  bool IsTutorialComplete(std::string_view tutorial) const override { return seen.contains(std::string(tutorial)); }
  void CompleteTutorial(std::string_view tutorial) override { seen.emplace(tutorial); }

  std::set<Match3BoosterType> locked;
  std::set<std::string> seen;
};

// Loads the level with these tutorial steps, and starts the tutorial.
inline void Teach(Board& board, LevelPicture level, const std::vector<TutorialBaseData>& steps) {
  board.Load(level.With([steps](CandyLevelData& data) { data.tutorialBaseData = steps; }));
  Match3TutorialController::Instance->StartTutorials();
}
