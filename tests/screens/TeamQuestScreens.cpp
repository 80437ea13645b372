/*
 * Registers screens of the team quest event: its board, the popups about a quest, the end of the
 * event, and its signs in a level and on the main screen. They begin with ArriveAtQuest, which
 * plants a team and makes the event available. WorkOnQuest then chooses a quest and reports
 * progress through the game's own event, so the popups show what the event itself has counted.
 */
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/TeamQuestPlay.h"
#include "tools/driver/Screens.h"

namespace {

using TeamQuestPlay::Record;

// Joins a team that has won 33 stars. All five places of its fourth quest are taken.
void ArriveAtQuest(Game& game) {
  TeamQuestPlay::PlantTeam(game, {Record({4, 12, 5}, 1), Record({4, 11, 1}, 3), Record({4, 3}, 5), Record({2, 4}),
                                  Record({}, 4), Record({}, 6), "", ""});
  TeamQuestPlay::Arrive(game);
}

// Needs ArriveAtQuest before it, because it uses the event's instance and data. The index counts
// from 0 while the names count from 1, so index 9 is TeamQuest_10. It isn't checked against the
// number of quests.
void WorkOnQuest(int index, int progress) {
  TeamQuestEvent& event = *TeamQuestEvent::Instance;
  const TeamSingleQuestData& quest = event.teamQuestData->teamSingleQuestDatas[index];
  event.OnChooseQuest(quest);
  for (const auto& goal : quest.taskSingleQuestGoalDatas) {
    // Every goal of the quest gets the same progress. The quest has to be chosen before, so that
    // the progress counts for it.
    EventsStarterController::RaiseOnGameEventTargetRaise(goal.taskTarget, progress);
  }
}

auto QuestBoard(const std::string& tap = {}) {
  // Copies the name, because the argument is gone by the time the screen runs.
  return [tap](Game& game) {
    ArriveAtQuest(game);
    WorkOnQuest(0, 19);
    TeamQuestPlay::OpenBoard(game);
    game.Advance(2);
    if (!tap.empty()) game.Tap(tap);
  };
}

void EndQuest(Game& game) {
  game.SetUtc(TeamQuestPlay::Day(6));
  // Gives the game a little over a minute on the new date to notice the end before a popup is
  // opened.
  game.Advance(61);
}

}  // namespace

SCREEN("TeamQuestMainPopUp", QuestBoard());
SCREEN("TeamQuestMainPopUp/members", QuestBoard("membersTab"));
SCREEN("TeamQuestEventQuestInfoPopUp", QuestBoard("TeamQuest_1"));
SCREEN("TeamQuestEventQuestInfoPopUp/full", QuestBoard("TeamQuest_4"));
SCREEN("TeamQuestEventQuestInfoPopUp/other", QuestBoard("TeamQuest_3"));

SCREEN("TeamQuestMainPopUp/won", [](Game& game) {
  ArriveAtQuest(game);
  // Each quest is worked on and claimed before the next one is chosen. This must happen before
  // EndQuest, while the event still runs.
  WorkOnQuest(9, 30);
  TeamQuestEvent::Instance->OnQuestEventDataClaim("TeamQuest_10");
  WorkOnQuest(8, 5);
  TeamQuestEvent::Instance->OnQuestEventDataClaim("TeamQuest_9");
  WorkOnQuest(1, 150);
  // The chest state is updated before chest 0 is claimed, so that the claim finds it reached.
  TeamQuestEvent::Instance->UpdateChestRewardState(20);
  TeamQuestEvent::Instance->OnQuestChestDataClaim(0);
  EndQuest(game);
  // Marks the last step as seen, as if the popup were opened in a later session.
  TeamQuestEvent::Instance->OnProgressAnimationFetched();
  game.Open("TeamQuestMainPopUp");
});

SCREEN("TeamQuestEventInfoPopUp", [](Game& game) {
  ArriveAtQuest(game);
  game.Tap("teamQuestButton/face");
  game.UntilPopup("TeamQuestEventInfoPopUp");
});

SCREEN("TeamQuestEventInfoPopUp/lost", [](Game& game) {
  ArriveAtQuest(game);
  EndQuest(game);
  game.Open("TeamQuestEventInfoPopUp");
});

SCREEN("TeamQuestIcon/level", [](Game& game) {
  ArriveAtQuest(game);
  WorkOnQuest(0, 3);
  LevelRoad::OpenDoor(game);
  game.Advance(2);
});

SCREEN("TeamQuestButton/home", [](Game& game) {
  ArriveAtQuest(game);
  WorkOnQuest(0, 30);
});
