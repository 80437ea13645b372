#include "game/liveops/panel/ManageEventSidePanel.h"

#include "engine/objects/Scenes.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/framework/clock/GameUtilitiesClock.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/panel/EventScreens.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/localisation/TimerInstanceContainer.h"

namespace {

// By its timer: the store takes an event that the game lacks for a running one.
bool IsContestRunning(std::string_view eventName) {
  if (!TimerInstanceContainer::Instance) return false;
  const auto* const timer = TimerInstanceContainer::Instance->GetTimerInstance<WeekMonthlyEventTimer>(eventName);
  return timer && timer->IsOnOffer();
}

}  // namespace

std::string_view ManageEventSidePanel::ChoosePanel(bool isLevelEnterPanel) {
  if (EventScreens::HasRunningDuel() && Scenes::Active().Name() == "Match3Scene") return DavazuzevIvezaSidePanelPath;
  if (!isLevelEnterPanel) return {};
  if (IsContestRunning("CarRaceEvent")) return CarRaceSidePanelPath;
  if (IsContestRunning("BlastFeverEvent")) return BlastFeverSidePanelPath;
  if (IsContestRunning("SpringSeasonEvent")) return SpringSeasonSidePanelPath;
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
