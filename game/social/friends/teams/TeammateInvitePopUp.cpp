#include "game/social/friends/teams/TeammateInvitePopUp.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/RestTime.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/friends/teams/FriendsInviteToTeamPopUpController.h"
#include "game/social/globalchat/GlobalChatManager.h"

REGISTER(TeammateInvitePopUp);

namespace {

constexpr float kTapSeconds = 0.2f;

}  // namespace

void TeammateInvitePopUp::Describe(Description<TeammateInvitePopUp>& type) {
  using Self = TeammateInvitePopUp;
  type.Inject(&Self::popupManager)
      .Field("popUpTargetUIObject", &Self::popUpTargetUIObject)
      .Field("globalButton", &Self::globalButton)
      .Field("globalCoutdownTimerButton", &Self::globalCoutdownTimerButton)
      .Field("globalCountdownTimerText", &Self::globalCountdownTimerText)
      .Call("OnShowPopUp", &Self::OnShowPopUp)
      .Call("OnButtonClick_FriendsInvite", &Self::OnButtonClick_FriendsInvite)
      .Call("OnButtonClick_GlobalInvite", &Self::OnButtonClick_GlobalInvite)
      .Call("OnButtonClick_GlobalTimer", &Self::OnButtonClick_GlobalTimer);
}

void TeammateInvitePopUp::OnShowPopUp() {
  if (!APIHandler::IsLoadedUsersAndTeams()) return;
  if (!CurrentTeam::I_Am_TeamLeader() && !CurrentTeam::I_Am_CoTeamLeader()) return OnButtonClick_FriendsInvite();
  isPanelInteracted = popUpTargetUIObject->IsActive();
  if (isPanelInteracted) return;
  popUpInTime = Clock::SinceStart();
  OnPlayPopUpInAnimation();
  SetRequestTimerUI();
}

void TeammateInvitePopUp::OnPlayPopUpInAnimation() { FriendsScreens::PopIn(*popUpTargetUIObject); }

void TeammateInvitePopUp::OnPlayPopUpOutAnimation() { FriendsScreens::PopOut(*popUpTargetUIObject); }

void TeammateInvitePopUp::SetRequestTimerUI() {
  const float minutes = GameFriendsManager::Instance->gameFriendsManagerData.teammateRequestRestTimeInMinutes;
  RestTime::Show(RestTime::Left(kAskTimeKey, minutes), *globalButton, *globalCoutdownTimerButton,
                 *globalCountdownTimerText, {this, &TeammateInvitePopUp::SetRequestTimerUI});
}

void TeammateInvitePopUp::OnButtonClick_FriendsInvite() {
  isPanelInteracted = true;
  popupManager->Show<FriendsInviteToTeamPopUpController>();
  Tween::After(this, kTapSeconds, &TeammateInvitePopUp::OnHidePopUp);
}

void TeammateInvitePopUp::OnButtonClick_GlobalInvite() {
  isPanelInteracted = true;
  if (!ChatChecks::IsOnlineElseSay()) return;
  const auto post = [own = CurrentUser::User()] {
    return GlobalChatManager::Instance->OnSendGlobalChatMessage(own->ID, own->TeamID,
                                                                MessageType::RequestInviteToJoinTeam);
  };
  sending.Send(post, [panel = Ref<TeammateInvitePopUp>(this)] {
    GlobalTimerScript::SetTimer(kAskTimeKey);
    ToastMessageController::Show("Message Sent!");
    if (panel) panel->SetRequestTimerUI();
    if (CommunityPopupCotroller::THIS) CommunityPopupCotroller::THIS->ChatButtonClick();
  });
}

void TeammateInvitePopUp::OnUpdate() {
  if (!popUpTargetUIObject->IsActive() || !Input::TouchBegan()) return;
  if (Clock::SinceStart() - popUpInTime > kTapSeconds && !waitAndHideCo) waitAndHideCo = Run(HideUnlessUsed());
}

// Closes the panel after a tap beside its buttons. Buttons react only when the finger is lifted, so wait for that
// first.
Routine TeammateInvitePopUp::HideUnlessUsed() {
  co_await Until([] { return Input::Touches().empty(); });
  co_await UnscaledSeconds(kTapSeconds);
  if (!std::exchange(isPanelInteracted, false)) OnHidePopUp();
}
