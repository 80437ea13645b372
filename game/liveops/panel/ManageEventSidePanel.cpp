#include "game/liveops/panel/ManageEventSidePanel.h"

#include "engine/objects/Scenes.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/framework/clock/GameUtilitiesClock.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/panel/EventScreens.h"
#include "game/services/accounts/teams/APIHandler.h"

namespace {

// Asks the event's timer. CheckEventActivateDeActivate would also return true for an event that the game doesn't have.
bool IsContestRunning(std::string_view eventName) {
  const WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(eventName);
  return timer && timer->CanOpen();
}

}  // namespace

std::string_view ManageEventSidePanel::ChoosePanel(bool isLevelEnterPanel) {
  if (EventScreens::HasRunningDuel() && Scenes::Active().Name() == "Match3Scene") return DavazuzevIvezaSidePanelPath;
  if (!isLevelEnterPanel) return {};
  for (const auto& [timer, path] : kSelfOpeningContests) {
    if (!path.empty() && IsContestRunning(timer)) return path;
  }
  return {};
}

void ManageEventSidePanel::ManageEventSidePanels(bool isLevelEnterPanel, GamePopup* basePopup) {
  if (!APIHandler::THIS || GameUtilities::IsTimeMisMatched() || InternetChecker::IsInternetOff()) return;
  const std::string_view path = ChoosePanel(isLevelEnterPanel);
  if (path.empty()) {
    isSidePanelOpen = false;
    return;
  }
  Ref<GameObject>& object = panels[path];
  const bool isNew = !object;
  if (isNew) object = GameObject::Spawn(path, &Object());
  I_EventSidePanel* const panel = object ? object->Get<I_EventSidePanel>() : nullptr;
  if (!panel) return;
  if (isNew) isSidePanelOpen = true;
  if (isNew && path != DavazuzevIvezaSidePanelPath) return panel->SetMyPopup(basePopup);
  panel->Init();
}
