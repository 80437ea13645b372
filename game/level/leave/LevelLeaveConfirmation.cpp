/*
 * Queues the warnings that apply and shows them one at a time. DecidePanelView fills the queue and
 * stores the exit action, then each call of TryToExitPanel takes one warning from the front. When
 * the queue is empty, the same call runs the action instead.
 */
#include "game/level/leave/LevelLeaveConfirmation.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "game/core/services/DebugClass.h"
#include "game/level/events/LossCollectionBoard.h"
#include "game/level/leave/LevelTargetProgressPanel.h"
#include "game/ports/BoosterRushPort.h"
#include "game/shell/popups/GamePopup.h"

REGISTER(LevelLeaveConfirmation);

namespace {

constexpr float kReadSeconds = 0.4f;

}  // namespace

void LevelLeaveConfirmation::AvaliblePanel::Describe(Description<AvaliblePanel>& description) {
  description.Field("type", &AvaliblePanel::type).Field("parentObject", &AvaliblePanel::parentObject);
}

void LevelLeaveConfirmation::Describe(Description<LevelLeaveConfirmation>& type) {
  using Self = LevelLeaveConfirmation;
  type.Field("allAvaliblePanel", &Self::allAvaliblePanel)
      .Field("levelTargetProgressPanel", &Self::levelTargetProgressPanel)
      .Field("boosterRushLevelEnter", &Self::boosterRushLevelEnter)
      .Field("eventRewardBoard", &Self::eventRewardBoard)
      .Call("TryToExitPanel", &Self::TryToExitPanel);
}

void LevelLeaveConfirmation::DecidePanelView(Callback<> action) {
  exitAction = std::move(action);
  // Warnings may be left from an earlier opening that the player closed before the end.
  panelToShow.clear();
  BoosterRushPort& events = BoosterRushPort::Get();
  if (events.BoosterRushIsUnlocked() && events.IsBoosterRushAtStake()) {
    // The panel is filled now, though it may be shown later, because showing it just switches it
    // on.
    events.InitBoosterRushPanel(*boosterRushLevelEnter);
    panelToShow.push_back(LostPanelType::showBoosterRush);
  }
  if (eventRewardBoard->IsAnyEventActive()) panelToShow.push_back(LostPanelType::showEventCollectable);
  // Goal progress is left out if both event warnings are queued. None queued gives one warning,
  // one gives two, and two stay two.
  if (panelToShow.size() <= 1) {
    levelTargetProgressPanel->Init();
    panelToShow.push_back(LostPanelType::showTargetProgress);
  }
  TryToExitPanel();
}

void LevelLeaveConfirmation::TryToExitPanel() {
  // The action is moved out of the field before it runs, so it doesn't depend on this component,
  // whose popup it may close, and the field doesn't keep it for a second run.
  if (panelToShow.empty()) return std::exchange(exitAction, {})();
  ActivatePanelView(panelToShow.front());
  panelToShow.pop_front();
}

void LevelLeaveConfirmation::ActivatePanelView(LostPanelType type) {
  DebugClass::DebugNormalMessage("Exit : ActivatePanelView :", EnumName(type));
  // Sets each panel and not just the new one, which also hides the warning shown before.
  for (const AvaliblePanel& panel : allAvaliblePanel) panel.parentObject->SetActive(panel.type == type);
  HoldPresses();
}

// Ignores all presses for a moment. Otherwise a double tap would skip a warning that the player hasn't read.
void LevelLeaveConfirmation::HoldPresses() {
  GamePopup& popup = *Object().GetAbove<GamePopup>();
  // The group sits on the popup itself, so buttons outside the current warning are held too.
  Group& group = popup.Object().GetOrAdd<Group>();
  group.SetInteractable(false);
  // The delay belongs to the popup, as does the group that the callback refers to.
  Tween::After(&popup, kReadSeconds, [&group] { group.SetInteractable(true); });
}
