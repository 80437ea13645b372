/*
 * Starts the story at a chosen task and plays on from there, for scripts and for the monkey.
 * StartAt works on the store alone and has to run before the first scene, while the other
 * functions press the game's own buttons and wait until the game has reacted. Pay is the core:
 * PayNext picks a task for it, and PlayTask adds the scenes, the countdown and the chest that can
 * follow. Progress is read from the game's live quest objects, so these functions keep no state
 * between calls.
 */
#include "tools/driver/Story.h"

#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Random.h"
#include "engine/ui/Scroll.h"
#include "game/core/json/JsonSupport.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/MySaveSystemDataModel.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/meta/mansion/episodes/EpisodesAvailableInGame.h"
#include "game/meta/quests/engine/Lookup.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/StoryQuestCollection.h"
#include "game/meta/quests/story/StoryTaskCollection.h"
#include "game/shell/popups/PopupManager.h"
#include "tools/driver/Game.h"
#include "tools/driver/Monkey.h"
#include "tools/driver/Script.h"

namespace {

constexpr char kTaskList[] = "TasksPopup";
constexpr int kFirstLevelWithARoom = 2;

MyQuestManager& QuestEngine() { return *Container::Process().Get<MyQuestManager>(); }

// Returns the place of a task in the story, from 0. The ids don't tell the order. An unknown id has its place after the
// last task.
int PlaceOf(int task) {
  const std::vector<StoryTask> tasks = Lookup::Collection<StoryTaskCollection>("StoryTasks")->StoryTasks;
  return int(std::ranges::find(tasks, task, &StoryTask::TaskId) - tasks.begin());
}

// Builds the stored form of a quest that is partly done. Tasks placed before nextTask are
// completed and have the target "1". nextTask itself and all later ones are in progress with "0",
// because a task isn't placed before itself.
KovrinQuestItemData InPlayAt(const Quest& quest, int nextTask) {
  KovrinQuestItemData item(quest.Id, 0, quest.TypeId, int(QuestStateTypeEnum::Active), {}, {});
  for (const MyTaskPtr& task : quest.Tasks) {
    const bool isDone = PlaceOf(task->Id) < PlaceOf(nextTask);
    item.Tasks.push_back({task->Id,
                          int(isDone ? TaskStateEnum::Completed : TaskStateEnum::InProgress),
                          0,
                          {{ActiveTask::kTarget, isDone ? "1" : "0"}}});
  }
  return item;
}

// Replaces only the quests and writes the rest of the model back as it was read. A readable model
// must be in the store by then, because value() has no fallback for a failed load.
void StoreQuests(const KovrinQuestsData& quests) {
  auto model =
      JsonSupport::LoadFromString<MySaveSystemDataModel>(Preferences::GetText(DBKeys::GameDataModelKey)).value();
  *model.Quests = quests;
  model.Quests->serialize();
  Preferences::SetText(DBKeys::GameDataModelKey, Json::Write(model));
}

Script::Answer StoryVerb(Game& game, Words& words) {
  const int task = int(words.Number());
  words.End();
  if (!Scenes::Active().Name().empty()) throw DriverFailure("the game has begun; a story is told before it does");
  Story::StartAt(task);
  // At level 1 a new player has no room yet.
  Preferences::SetInt(DBKeys::Level, std::max(Preferences::GetInt(DBKeys::Level), kFirstLevelWithARoom));
  GameSteps::GoHome(game);
  return {};
}

Script::Answer PayVerb(Game& game, Words& words) {
  if (words.IsEmpty()) return {Concat("task ", Story::PayNext(game))};
  const int task = int(words.Number());
  words.End();
  Story::Pay(game, task);
  return {};
}

Script::Answer ChestVerb(Game& game, Words& words) {
  words.End();
  Story::ClaimChest(game);
  return {};
}

void PassCountdown(Game& game, const ActiveTask& task, const Cutscenes::Manner& manner) {
  constexpr double kLongestCountdown = 3600;
  game.UntilPopup("TimedTaskPopup");
  if (manner.skips) return game.Tap("TimedTaskPopup/finish");
  // Without paying, the longest expected countdown is spent in the background, and the task is
  // then pressed a second time. If its countdown were still running after that, Pay would throw.
  game.Tap("TimedTaskPopup/close");
  game.Background(kLongestCountdown);
  Story::WatchScenes(game, manner);
  Story::Pay(game, task.TaskId);
}

// A trick for the monkey: presses the button with which the story goes on. Random taps seldom hit the button of the
// task list, and need too long for a dialogue.
std::optional<std::string> HelpTheStoryOn(Random&) {
  if (!PopupManager::Instance || !QuestTaskController::Instance) return std::nullopt;
  std::vector<std::string> buttons{"ChoicePanel/ok", "nextSpeech", "cards/download", "cards/help", "pay"};
  if (!Story::OpenTasks().empty() && DataStoreManager::GetAmount(ScoreTypeEnum::Star) > 0)
    buttons.push_back("hud/tasks");
  // The order matters, because the first button that can be tapped ends the search. An open choice
  // or dialogue goes before a payment, and opening the list comes last.
  for (const std::string& button : buttons) {
    if (const auto tap = Monkey::TapOn(button)) return tap;
  }
  return std::nullopt;
}

const bool kStoryTrickAdded = Monkey::AddTrick(0.4f, HelpTheStoryOn);
const bool kStoryVerbsAdded = Script::AddVerb("chest", ChestVerb) && Script::AddVerb("story TASK", StoryVerb) &&
                              Script::AddVerb("pay [TASK]", PayVerb);

}  // namespace

void Story::StartAt(int task) {
  GameSteps::PrepareStore();
  const auto story = Lookup::Collection<StoryQuestCollection>("StoryQuests");
  KovrinQuestsData record;
  StoryQuest place{.AreaNo = 1, .EpisodeNo = 1};
  for (const QuestPtr& quest : Lookup::Collection<QuestCollection>("Quests")->QuestList) {
    // Sorts the quests by the places of their first and last tasks, so each must have tasks,
    // listed in story order. With quests at places 0 to 2, 3 to 5 and 6 to 8 and `task` at place
    // 4, the first is stored as accepted, the second as in play with one task done, and the third
    // not at all. An unknown id is placed after all tasks, so every quest is stored as accepted.
    if (PlaceOf(quest->Tasks.front()->Id) > PlaceOf(task)) continue;
    if (PlaceOf(quest->Tasks.back()->Id) < PlaceOf(task)) {
      record.CompletedQuests[Concat(quest->Id)] = int(QuestStateTypeEnum::Accepted);
    } else {
      record.Quests[Concat(quest->Id)] = InPlayAt(*quest, task);
    }
    const StoryQuest* const own = story->GetStoryQuestByQuestId(quest->Id);
    // The highest episode among the quests that have begun becomes the active one. Area 1 and
    // episode 1 remain if no such quest belongs to a later episode.
    if (own && own->EpisodeNo > place.EpisodeNo) place = *own;
  }
  StoreQuests(record);
  Preferences::SetInt(DBKeys::ActiveAreaNo, place.AreaNo);
  Preferences::SetInt(DBKeys::ActiveEpisodeNo, place.EpisodeNo);
  Preferences::SetInt(DBKeys::StoryEpisodeNo, place.EpisodeNo);
  if (task > 1) Preferences::SetInt("FirstTaskHint", 2);
}

std::vector<int> Story::OpenTasks() {
  std::vector<int> tasks;
  for (const ActiveQuestPtr& quest :
       QuestEngine().activeQuestCollection->GetActiveQuests(&ActiveQuestData::IsRunning)) {
    if (const ActiveTaskPtr task = QuestTaskController::GetActiveTask(*quest)) tasks.push_back(task->TaskId);
  }
  std::ranges::sort(tasks, {}, PlaceOf);
  return tasks;
}

void Story::OpenList(Game& game) {
  if (!game.IsPopupOpen(kTaskList)) game.Tap(game.Find("hud/hintSpot") ? "hud/hintSpot" : "hud/tasks");
  game.Until("the task list is built", [&] {
    const GameObject* const list = game.Find("TasksPopup/toDo/list");
    const TasksPopup* const popup = Scenes::FindOne<TasksPopup>();
    // A list that is gone or closing also ends the wait, since it won't finish building. Callers
    // can't count on an open list afterwards.
    if (!popup || popup->IsClosing()) return true;
    return popup->EnterAnimationFinished && (!list || list->Get<Scroll>()->GetAxis() == Scroll::Axis::Vertical);
  });
}

void Story::ClaimGifts(Game& game) {
  constexpr char kClaim[] = "RibbonRewardChestScreen/done";
  const auto isFree = [] {
    const EpisodeGiftBoxDetail* const gifts = Scenes::FindOne<EpisodeGiftBoxDetail>();
    return !gifts || !gifts->IsBlockerEnable();
  };
  const auto isOffered = [&] { return game.Find(kClaim) && Input::IsInteractable(*game.Find(kClaim)); };
  while (true) {
    game.Until("the story's bar is at rest", [&] { return isFree() || isOffered(); });
    // Only a free bar ends the loop, even if a claim button is there too. Several boxes may be
    // due, and each takes its own round of waiting, tapping and stepping.
    if (isFree()) return;
    game.Tap(kClaim);
    game.Step();
  }
}

void Story::ClaimChest(Game& game) {
  constexpr char kEnd[] = "MansionEpisodeCompletePopup";
  if (!game.IsPopupOpen(kEnd)) OpenList(game);
  game.Until("the chest is open", [&] { return game.Find(Concat(kEnd, "/done")) != nullptr; });
  game.Tap(Concat(kEnd, "/done"));
  game.UntilPopup(kTaskList);
  if (QuestTaskController::Instance->IsStoryOver()) return;
  // The area is read anew in each test, because claiming the chest may change it. The download
  // button is looked for only once, so the card must be unlocked first.
  game.Until("the next card is unlocked", [] {
    return !EpisodesAvailableInGame::LockedEpisodesIds.contains(Preferences::GetInt(DBKeys::ActiveAreaNo));
  });
  if (game.Find("cards/download")) game.Tap("cards/download");
  game.Until("the next episode is there", [&] { return game.Find("cards/help") != nullptr; });
  game.Tap("cards/help");
  game.Until("its first task is offered", [] { return !OpenTasks().empty(); });
}

void Story::Pay(Game& game, int task) {
  OpenList(game);
  ClaimGifts(game);
  const ActiveQuestPtr quest = QuestEngine().activeQuestCollection->FindQuestFromTaskId(task);
  const ActiveTaskPtr active = quest ? QuestTaskController::GetActiveTask(*quest) : nullptr;
  // The button is named after the quest, as in TasksPopup/quest7/pay for quest 7. Without this
  // test, a different task of the same quest could be paid.
  if (!active || active->TaskId != task) throw DriverFailure(Concat("task ", task, " is not offered"));
  if (active->State == TaskStateEnum::InCountdown) throw DriverFailure(Concat("task ", task, " is in its countdown"));

  const std::string button = Concat("TasksPopup/quest", quest->Id, "/pay");
  // The state is noted before the tap, and any change from it counts as paid. This fits both a
  // payment that starts a countdown and the press after a countdown has ended.
  const TaskStateEnum before = active->State;
  game.Tap(button);
  game.Until(Concat("task ", task, " is paid"), [&] { return active->State != before; });
}

int Story::PayNext(Game& game) {
  OpenList(game);
  const std::vector<int> tasks = OpenTasks();
  if (tasks.empty()) throw DriverFailure("no task is offered");
  const ActiveTaskPtr task = QuestEngine().activeQuestCollection->FindTaskById(tasks.front());
  const int lacking = task->TaskInfo->TaskPrice().Value - DataStoreManager::GetAmount(ScoreTypeEnum::Star);
  if (lacking > 0 && task->State == TaskStateEnum::InProgress) {
    DataStoreManager::SetAmount(ScoreTypeEnum::Star, lacking);
  }
  Pay(game, task->TaskId);
  return task->TaskId;
}

void Story::WatchScenes(Game& game, const Cutscenes::Manner& manner) {
  constexpr int kFramesOfStillness = 40;
  for (int still = 0; still < kFramesOfStillness; ++still) {
    // A running scene sets the count back, so the loop ends only after about 40 frames in a row
    // without one. This bridges the gaps between scenes that follow each other.
    if (Cutscenes::IsRunning()) still = 0;
    Cutscenes::Watch(game, manner);
    game.Step();
  }
}

void Story::PlayTask(Game& game, int task, const Cutscenes::Manner& manner) {
  Pay(game, task);
  WatchScenes(game, manner);
  const ActiveQuestPtr quest = QuestEngine().activeQuestCollection->FindQuestFromTaskId(task);
  const ActiveTaskPtr active = QuestEngine().activeQuestCollection->FindTaskById(task);
  if (active->State == TaskStateEnum::InCountdown) {
    PassCountdown(game, *active, manner);
    WatchScenes(game, manner);
  }
  if (QuestTaskController::Instance->CheckIsLastQuest(*quest)) ClaimChest(game);
}
