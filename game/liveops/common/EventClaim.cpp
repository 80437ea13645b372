#include "game/liveops/common/EventClaim.h"

#include "game/core/services/GameDelegates.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/shell/popups/GamePopup.h"

void EventClaim::IfClockIsTrusted(Callback<> action) {
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch(std::move(action), false);
}

void EventClaim::ClaimOnClose(GamePopup& window, Callback<> claim) {
  if (TimeCheck::IsTimeMismatchFound()) window.Close();
  IfClockIsTrusted(std::move(claim));
}

void EventClaim::ShowBubble(const std::vector<ItemAmountPair>& rewards, const GameObject& anchor) {
  const Ref<CommonPanelHandler> panel = CommonPanelHandler::instance;
  if (panel) panel->MessageRewardInfoPopup->OnShowPopUpInformation(rewards, &anchor, InfoPopUpLayoutType::HORIZONTAL);
}

void EventClaim::Pay(const std::function<void()>& record, Callback<> afterShow) const {
  record();
  if (event != AllEvents::none) BridgeSignals::OnClaimChanged.Raise(event);
  chest ? SidePanelPopUp::MoveItemInChest(rewards, std::move(afterShow), title, *chest)
        : SidePanelPopUp::MoveItemInScreen(rewards, std::move(afterShow), title);
  // Count the event as won before the reward screen ends, because the player may close the game there.
  GameDelegates::Raise_OnGameEventWonFinish();
}
