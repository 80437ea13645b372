#include "game/meta/quests/screens/TaskButton.h"
#include "game/meta/quests/StoryProvider.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/turns/Greeting.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(TaskButton);

namespace {

// Before that the HUD's own hand is there.
constexpr int kFirstLevelWithHand = 3;
constexpr int kLastLevelWithHand = 5;
constexpr float kPatienceSeconds = 3;

// The furniture of its van is placed by tasks.
const Greetings::Row kVan({.window = "TasksPopup",
                           .rank = Greeting::Rank::Invitation,
                           .every = Greeting::Every::Reminder,
                           .isDue =
                               [] {
                                 const Ref<QuestTaskController> story = QuestTaskController::Instance;
                                 return story && !story->IsStoryOver();
                               },
                           .show = [] { TasksPopup::Open(); },
                           .reminder = LocalNotificationID::After_Day14_New_Truck});

}  // namespace

void TaskButton::Describe(Description<TaskButton>& type) {
  type.Inject(&TaskButton::popups)
      .InjectOptional(&TaskButton::story)
      .Inject(&TaskButton::quests)
      .Inject(&TaskButton::bus)
      .Inject(&TaskButton::costsOfTasks)
      .Field("AlertIcon", &TaskButton::AlertIcon)
      .Field("count", &TaskButton::count)
      .Call("TasksButtonClick", &TaskButton::TasksButtonClick);
}

void TaskButton::OnStart() {
  bus->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { isSceneReady = true; });
  DataStoreManager::ScoreTypeAmountChange.Add(this, [this](const DataAmountChangeArgs<ScoreTypeEnum>& change) {
    if (change.ItemType == ScoreTypeEnum::Star || change.ItemType == ScoreTypeEnum::Life) CheckAnimation();
  });
  quests->QuestRefreshed.Add(this, &TaskButton::CheckAnimation);
  quests->TaskRefreshed.Add(this, &TaskButton::CheckAnimation);
  quests->OnReloaded.Add(this, &TaskButton::CheckAnimation);
  // The quests may not have been read yet.
  if (!story) return;
  Run(story->WaitForActivation({this, &TaskButton::CheckAnimation}));
  story->OnTimedTaskComplete.Add(this, [this] { CheckAnimation(); });
}

void TaskButton::TasksButtonClick() {
  if (!popups->IsAnyPopupOpen()) TasksPopup::Open();
}

void TaskButton::OnUpdate() {
  if (hasPointed) return;
  if (Input::TouchBegan() || !IsWaitingForPlayer()) {
    idleSeconds = 0;
    hasPointed = hand;
    if (hand) hand->Object().Destroy();
    return;
  }
  idleSeconds += Clock::RealDelta();
  if (idleSeconds < kPatienceSeconds || hand) return;
  hand = PointerArrow::Create(*Object().Get<Rect>(), PointerArrow::Direction::Down);
}

bool TaskButton::IsWaitingForPlayer() const {
  if (!isSceneReady || !OffersTask() || popups->IsAnyPopupOpen() || Turns::IsAnybodySpeaking()) return false;
  const int level = MyMockScoreManager::Instance->GetLevel();
  if (level < kFirstLevelWithHand || level > kLastLevelWithHand) return false;
  return !CutsceneManager::Instance || !CutsceneManager::Instance->IsAnyCutsceneRunning();
}

void TaskButton::CheckAnimation() {
  if (!story) return;
  const int tasks = tasksToDo = CountTasksToDo();
  const bool hasArea = MyAssetBundleManager::instance->IsAreaAvailableInAssetBundle(MyAssetBundleManager::ActiveArea());
  AlertIcon->SetActive(hasArea && (tasks > 0 || IsBetweenEpisodes()));
  count->SetPlain(tasks > 0 ? Concat(tasks) : "!");
}

int TaskButton::CountTasksToDo() const {
  std::vector<int> costs;
  for (const std::optional<int> cost : costsOfTasks->ActiveTaskCosts()) {
    if (cost) costs.push_back(*cost);
  }
  std::ranges::sort(costs);
  int stars = DataStoreManager::GetAmount(ScoreTypeEnum::Star);
  return int(std::ranges::count_if(costs, [&](int cost) { return (stars -= cost) >= 0; }));
}

// An episode's chest, or the download of the next one, waits in the list.
bool TaskButton::IsBetweenEpisodes() const {
  if (story->IsStoryOver() || !story->GetActiveQuests(&ActiveQuestData::IsRunning).empty()) return false;
  return std::ranges::any_of(story->GetActiveQuests(),
                             [&](const ActiveQuestPtr& quest) { return story->CheckIsLastQuest(*quest); });
}
