/*
 * Counts a timed task down against the server's clock and sells its early end for coins. Open
 * shows the popup and hands over the task through Init. This must happen before OnStart, which
 * fills in the task's texts and starts Tick only if a task is already set. The end of the
 * countdown, a payment and the close button all lead to Close, and OnClose then fires the counters
 * signal with false, the counterpart to the one from OnStart.
 */
#include "game/meta/quests/screens/TimedTaskPopup.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/time/Timestamp.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/offers/CoinOffers.h"
#include "game/meta/quests/screens/CountersInFront.h"
#include "game/meta/quests/screens/TaskItem.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/TaskIconProvider.h"
#include "game/meta/quests/story/TaskReports.h"
#include "game/shell/localisation/UI_TimeSpan.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(TimedTaskPopup);

void TimedTaskPopup::Describe(Description<TimedTaskPopup>& type) {
  using Self = TimedTaskPopup;
  type.Base<GamePopup>()
      .Inject(&Self::_signalBus)
      .InjectOptional(&Self::icons)
      .Field("PriceText", &Self::PriceText)
      .Field("TimeLeft", &Self::TimeLeft)
      .Field("TaskDescriptionText", &Self::TaskDescriptionText)
      .Field("picture", &Self::picture)
      .Field("CharacterImageAnimation", &Self::CharacterImageAnimation)
      .Call("OnFinishNowPressed", &Self::OnFinishNowPressed)
      .Call("OnTimeFinish", &Self::OnTimeFinish);
}

void TimedTaskPopup::Open(const ActiveTaskPtr& activeTask, bool openTaskPopupOnClose) {
  if (auto* const popup = ::PopupManager::Instance->Show<TimedTaskPopup>())
    popup->Init(activeTask, openTaskPopupOnClose);
}

void TimedTaskPopup::Init(ActiveTaskPtr activeTask, bool openTaskPopupOnClose) {
  _activeTask = std::move(activeTask);
  _openTaskPopupOnClose = openTaskPopupOnClose;
  _price = kFinishNowPrice;
}

void TimedTaskPopup::OnStart() {
  if (IsClosing()) return;
  _signalBus->Fire(CountersInFront("TimedTaskPopup", true));
  PriceText->SetPlain(KovrinExtensionsMethods::ToFormat(_price));
  if (!_activeTask) return;
  TaskDescriptionText->SetTerm(_activeTask->TaskInfo->Description);
  // The task refers to its quest only weakly, so the quest may be gone by now. Without the quest,
  // the icon provider or a sprite, the picture stays as it is.
  if (const ActiveQuestPtr quest = _activeTask->activeObjective.lock(); quest && icons) {
    icons->GetSprite(*quest->questInfo(), {this, [this](const SpritePtr& icon) {
                                             if (icon) picture->SetSprite(icon);
                                           }});
  }
  Run(Tick());
}

Routine TimedTaskPopup::Tick() {
  // The finish time is read once, but the server's clock is read again on each pass. If the
  // countdown is already over, the loop is skipped and the popup closes at once.
  const DateTime finish = QuestTaskController::Instance->GetCountdownFinishTimeOfTask(*_activeTask);
  while (Timestamp::GetServerDateTime() < finish) {
    TimeLeft->SetTimeSpan(finish - Timestamp::GetServerDateTime());
    co_await UnscaledSeconds(1);
  }
  if (!IsClosing()) Close();
}

void TimedTaskPopup::OnFinishNowPressed() {
  if (IsClosing() || !_activeTask) return;
  // The countdown may have ended while the game was in the background.
  QuestTaskController& story = *QuestTaskController::Instance;
  if (story.IsAsShown(*_activeTask)) story.RefreshTimedTaskStatus(_activeTask);
  // Tested after the refresh, because that may just have moved the task out of its countdown. The
  // popup then closes without taking coins.
  if (!story.IsAsShown(*_activeTask) || _activeTask->State != TaskStateEnum::InCountdown) return Close();
  // A player with exactly 2000 coins can pay and is left with 0. With 1999, the shop opens, no
  // coins are taken and the task stays as it is.
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < _price) {
    DebugClass::DebugNormalMessage("Open Purchase Panel");
    return CoinOffers::OpenShop(*PopupManager);
  }
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -_price);
  // The player may pay for the same task on two devices before they sync. This note lets the game return the coins of
  // one of them.
  Payouts::NoteClaimed(Concat("FinishNow ", _activeTask->TaskId), Payouts::Round::ForGood(),
                       {{RewardableItemEnum::Coin, -_price}});
  GameDelegates::Raise_OnCoinsUsed(_price);
  TaskReports::Begin(_activeTask->TaskId);
  TaskItem::OnGoingTask = _activeTask;
  story.SaveCompletedTask();
  Close();
  // The player has only paid to end the countdown. The task's scene, with the choice in it, still plays.
  story.OnlyPlayCutsceneOnTaskButton(_activeTask);
}

// Only this way of closing can lead on to the task list. When the time runs out or the player
// pays, the popup just closes. The first test keeps a second press from opening the list again.
void TimedTaskPopup::OnClosePressed() {
  if (IsClosing()) return;
  Close();
  if (_openTaskPopupOnClose) TasksPopup::Open();
}

void TimedTaskPopup::OnClose() {
  GamePopup::OnClose();
  if (CharacterImageAnimation) CharacterImageAnimation->Play("Out");
  if (_signalBus) _signalBus->Fire(CountersInFront("TimedTaskPopup", false));
}
