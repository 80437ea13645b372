#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/core/store/DBKeys.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "tests/driver/Play.h"
#include "tests/driver/TeamQuestPlay.h"
#include "tests/game/services/accounts/Village.h"

// Functions that tests of the team quest share. They choose quests, make progress in them, and read the player's
// record.
namespace TeamQuestStage {

inline constexpr char kQuestBoard[] = "TeamQuestMainPopUp";
inline constexpr char kQuestStart[] = "TeamQuestEventInfoPopUp";
inline constexpr char kQuestButton[] = "teamQuestButton/face";

inline TeamQuestEvent& QuestEvent() { return *TeamQuestEvent::Instance; }

inline const std::vector<int>& QuestCounters() {
  return QuestEvent().teamQuestPlayerPrefs.value().myActiveTaskProgress;
}

inline void TakeQuest(int number) {
  QuestEvent().OnChooseQuest(QuestEvent().teamQuestData->teamSingleQuestDatas[number - 1]);
}

inline void Signal(EventGoalTarget goal, int amount) {
  EventsStarterController::RaiseOnGameEventTargetRaise(goal, amount);
}

inline void FinishBlueQuest() {
  TakeQuest(2);
  Signal(EventGoalTarget::BlueCandy, 150);
}

inline TeamQuestPlayerPrefs QuestRecordInCloud(Game& game) {
  game.Advance(2);
  const Document player = game.Cloud().Peek(Village::PathOf("57"));
  return TeamQuestUtilities::ConvertPrefs(player["TeamQuestPrefsDatastring"].Text()).value();
}

inline int QuestCoins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

inline void InQuestTeam(const std::vector<std::string>& mates, const std::function<void(Game&)>& body) {
  Play({.data = Player().Coins(0)}, [&](Game& game) {
    TeamQuestPlay::PlantTeam(game, mates);
    TeamQuestPlay::Arrive(game);
    body(game);
  });
}

}  // namespace TeamQuestStage
