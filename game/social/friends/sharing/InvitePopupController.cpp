#include "game/social/friends/sharing/InvitePopupController.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/friends/sharing/InviteFriendsNativeShare.h"

REGISTER(InvitePopupController);

namespace {

constexpr int kCoins = 10;

}  // namespace

void InvitePopupController::Describe(Description<InvitePopupController>& type) {
  type.Base<GamePopup>()
      .Field("InviteBtn", &InvitePopupController::InviteBtn)
      .Call("OnInviteFriendsClick", &InvitePopupController::OnInviteFriendsClick);
}

void InvitePopupController::OpenPopup() { InviteBtn->SetInteractable(true); }

void InvitePopupController::OnInviteFriendsClick() {
  if (!ChatChecks::IsOnlineElseSay()) return;
  InviteBtn->SetInteractable(false);
  // Don't pay players who close the sheet without sharing.
  const auto thank = [](bool isShared) {
    if (isShared) WaitCoinAnim();
  };
  InviteFriendsNativeShare::InviteFriendsThroughNativeShare({Forever(), thank});
  SPrefs::SetInt(DBKeys::IsInviteOnce, 1);
}

void InvitePopupController::WaitCoinAnim() {
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, kCoins);
  AudioManager::Play(UIAudioClipEnum::CollectingCoins);
  ToastMessageController::Show(Terms::Get("friends.invite.thanks", {kCoins}), false);
}
