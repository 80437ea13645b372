#pragma once

#include <array>

#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "game/liveops/contests/race/CarRaceController.h"

// Functions that set how many seconds the rivals in the car race and the duel need for a level. Otherwise these times
// are random.
namespace RaceAndDuel {

inline void PaceRacers(std::array<int, CarRaceController::BotCount> levelTimes) {
  CarRaceController& race = *CarRaceController::instance;
  race.ActivateCarRace(true);
  for (size_t i = 0; i < levelTimes.size(); ++i) race.carRaceUsersClass->eventGrpUsers[i + 1].LevelTime = levelTimes[i];
  race.SaveDataKey();
}

inline void PaceRival(int levelTime) {
  DavazuzevIvezaController& duel = *DavazuzevIvezaController::instance;
  if (!duel.HasDataKey()) duel.ActivateDavazuzevIveza();
  duel.davazuzevIvezaUsersClass->OpponentUser.LevelTime = levelTime;
  duel.SaveDataKey();
}

}  // namespace RaceAndDuel
