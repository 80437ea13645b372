/*
 * Registers screens that show the task list and the popups around it. The helpers build on each
 * other: HomeAtTask stores the story position, level and stars before it goes to the main screen,
 * ListAtTask then opens the list, and StartTimedTask starts a timer there instead. Screens with an
 * ad offer call OfferAdsForTasks first, so that the offer exists when the main screen is reached.
 */
#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/screens/TimedTaskPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/StoryTaskCollection.h"
#include "game/ports/AdsPort.h"
#include "game/services/monetisation/freerewards/AddStarManager.h"
#include "tools/driver/Screens.h"
#include "tools/driver/Story.h"

namespace {

constexpr int kTimedTask = 22;

// Only Admob exists here, but a rewarded video counts as ready for whichever provider is asked.
struct AdsForTasks final : Tracked, AdsPort {
  bool Exists(AdProvider provider) const override { return provider == AdProvider::Admob; }
  bool IsRewardedVideoAdReady(AdProvider) override { return true; }
};

void OfferAdsForTasks() {
  // Static, so that the address given to the port stays valid after this function has returned.
  static AdsForTasks ads;
  AdsPort::StandIn(&ads);
  GameObject::Create("StarAds").Add<AddStarManager>().Object().KeepAcrossScenes();
}

void HomeAtTask(Game& game, int task, int stars = 4, int level = 8) {
  Story::StartAt(task);
  Preferences::SetInt(DBKeys::Level, level);
  Preferences::SetInt(DBKeys::StarStorage, stars);
  GameSteps::GoHome(game);
}

void ListAtTask(Game& game, int task, int stars = 4, int level = 8) {
  HomeAtTask(game, task, stars, level);
  Story::OpenList(game);
}

ActiveTaskPtr StartTimedTask(Game& game) {
  HomeAtTask(game, kTimedTask);
  // The task can be looked up only now, because HomeAtTask has just moved the story to it. The
  // same object goes to the timer and back to the caller.
  const ActiveTaskPtr task = game.Get<MyQuestManager>()->activeQuestCollection->FindTaskById(kTimedTask);
  QuestTaskController::Instance->StoryTasks->TaskToStoryTask.at(kTimedTask).TimeStartSceneId.clear();
  QuestTaskController::Instance->StartQuestTimer(task, {});
  return task;
}

SCREEN("TasksPopup", [](Game& game) { ListAtTask(game, 33); });

SCREEN("TasksPopup/first", [](Game& game) {
  ListAtTask(game, 1, 1, 2);
  game.Advance(2.5);
});

SCREEN("TasksPopup/free", [](Game& game) { ListAtTask(game, 14); });

SCREEN("TasksPopup/timed", [](Game& game) {
  OfferAdsForTasks();
  ListAtTask(game, kTimedTask);
  Story::ClaimGifts(game);
});

SCREEN("TasksPopup/countdown", [](Game& game) {
  StartTimedTask(game);
  Story::OpenList(game);
  Story::ClaimGifts(game);
});

SCREEN("TasksPopup/download", [](Game& game) {
  game.SetOnline(false);
  HomeAtTask(game, 42);
  // Going home offline brings up the download popup, which must be closed before the list can be
  // opened.
  game.Tap("AllBundleDownloadPopup/close");
  Story::OpenList(game);
});

SCREEN("TasksPopup/end", [](Game& game) {
  HomeAtTask(game, 1);
  // Area and episode are set after going home, so that they override what the start at task 1 has
  // led to, and before the list opens, so that it shows them.
  Preferences::SetInt(DBKeys::ActiveAreaNo, 6);
  QuestTaskController::Instance->SetActiveEpisodeNo(5);
  Story::OpenList(game);
});

SCREEN("TimedTaskPopup", [](Game& game) { TimedTaskPopup::Open(StartTimedTask(game), false); });

SCREEN("NoStarPopup", [](Game& game) {
  OfferAdsForTasks();
  // With 0 stars stored, the tap on pay can't buy task 2 and leads to the popup.
  ListAtTask(game, 2, 0);
  game.Tap("quest2/pay");
});

}  // namespace
