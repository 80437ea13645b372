/*
 * Leads the player to the popup for the quest's current state and keeps the countdown labels up to
 * date. The event object holds the state and both timers, so this code has it settle the state
 * first and then picks a popup. When the event rebuilds its timers or one runs out, its signals
 * bring control back here to rewrite the labels. The reporting functions only pass data on to
 * analytics.
 */
#include "game/liveops/lava/FrozenQuestController.h"

#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestEventTimer.h"
#include "game/liveops/lava/FrozenQuestInfoPopUp.h"
#include "game/liveops/lava/FrozenQuestMainPopUp.h"
#include "game/liveops/lava/FrozenQuestMatchmakingPopUp.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(FrozenQuestController);

void FrozenQuestController::Describe(Description<FrozenQuestController>& type) {
  type.Field("m_frozenQuestEvent", &FrozenQuestController::m_frozenQuestEvent);
}

void FrozenQuestController::OnCreated() {
  Instance = this;
  FrozenQuestEvent::onFrozenQuestTimersReset.Add(this, &FrozenQuestController::RegisterTimerEvents);
  FrozenQuestEvent::onFrozenQuestTimerFinished.Add(this, &FrozenQuestController::OnRefreshUITimer);
}

void FrozenQuestController::OnButtonClick_Play() {
  using enum FrozenQuestEventState;
  m_frozenQuestEvent->UpdateEventState();
  // Comes before any popup opens, so that GetEventReward already uses the content server's amount
  // if there is one.
  m_frozenQuestEvent->SetABTestingData();
  const FrozenQuestEventState state = m_frozenQuestEvent->frozenQuestEventState;
  if (state == NONE) return;
  if (state == EVENT_ONGOING || state == EVENT_RESULT_DECLARED) return FrozenQuestMainPopUp::Open(false);
  // Two states get this far: a cycle that the player can still join, and a finished one, for which
  // ShowPanel gets false.
  if (auto* const info = PopupManager::Instance->Show<FrozenQuestInfoPopUp>()) {
    info->ShowPanel(state == READY_TO_START_EVENT);
  }
}

void FrozenQuestController::OnCheckForNewMatchmaking() {
  // Read this before the next call. Joining sets the run's start time, after which
  // CanCreateNewMatchmaking returns false and a new player would miss the matchmaking popup.
  const bool isNew = FrozenQuestEvent::CanCreateNewMatchmaking();
  m_frozenQuestEvent->OnCheckForNewMatchMakingData();
  // If the player has still not joined, the cycle has ended while its start popup was open.
  if (!FrozenQuestEvent::Record().HasJoined()) return;
  if (!isNew) return FrozenQuestMainPopUp::Open(false);
  PopupManager::Instance->Show<FrozenQuestMatchmakingPopUp>();
}

void FrozenQuestController::OnMainLevelPanelVisited() {
  m_frozenQuestEvent->OnCheckForEventFinished();
  if (FrozenQuestEventTimer::instance) FrozenQuestEventTimer::instance->CheckEventIsActive();
}

// UpdateTimers destroys both timers and may create new ones, so the refresh call has to be
// registered again after each rebuild.
void FrozenQuestController::RegisterTimerEvents() {
  if (BaseTimer* const countdown = ShownCountdown()) {
    countdown->RegisterTimerCall(this, &FrozenQuestController::OnRefreshUITimer);
  }
  OnRefreshUITimer();
}

// Returns the countdown that the player sees: first the time left to join, then the time left in the run. Null if
// neither is running.
BaseTimer* FrozenQuestController::ShownCountdown() const {
  const FrozenQuestEvent& quest = *m_frozenQuestEvent;
  const bool isOpen = quest.frozenQuestEventState == FrozenQuestEventState::READY_TO_START_EVENT;
  // The event owns the timer and replaces it in UpdateTimers, so don't keep this pointer.
  return (isOpen ? quest.eventRuntimeTimer : quest.eventMatchtimeTimer).get();
}

void FrozenQuestController::AddTimerText(Text& label) {
  // Keeps a label that is added twice from being in the list twice.
  RemoveTimerText(&label);
  Timers.push_back(&label);
  OnRefreshUITimer();
}

void FrozenQuestController::OnRefreshUITimer() {
  std::erase_if(Timers, [](const Ref<Text>& label) { return !label; });
  if (Timers.empty()) return;
  const BaseTimer* const countdown = ShownCountdown();
  // When a timer runs out, the event settles its state and destroys that timer before it raises
  // onFrozenQuestTimerFinished, so the refresh finds null here.
  TimerString = countdown ? countdown->GetRemainingTimeString() : "@Finished";
  for (const Ref<Text>& label : Timers) label->SetText(TimerString);
}

void FrozenQuestController::StartEvent() { EventReport::Start(ByteBrewEventsHeader::LavaQuest); }

void FrozenQuestController::EventComplete(std::optional<ItemAmountPair> rewardData) {
  const EventReport::Rewards rewards = rewardData ? EventReport::Rewards{*rewardData} : EventReport::Rewards();
  EventReport::Complete(ByteBrewEventsHeader::LavaQuest, rewards);
}

void FrozenQuestController::CollectTargetEvent(int rank) {
  EventReport::Target(ByteBrewEventsHeader::LavaQuest, rank, {});
}

// Adds nothing to the inventory. TakeShare calls this after it has closed the cycle, with the
// share it worked out before.
void FrozenQuestController::ReportShare(const ItemAmountPair& share) {
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameLavaQuest, {share},
      Concat("LavaQuest- :type__TrophyID__date", GameUtilities::GetDataEntryDateString(), " "));
  EventComplete(share);
}
