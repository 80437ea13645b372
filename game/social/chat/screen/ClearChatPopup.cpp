/*
 * Deletes the team's chat messages once the leader confirms, provided that the player is online,
 * has a team and leads it. If a check fails, nothing is deleted and the popup stays open.
 */
#include "game/social/chat/screen/ClearChatPopup.h"

#include "engine/objects/Description.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/screen/ChatChecks.h"

REGISTER(ClearChatPopup);

void ClearChatPopup::Describe(Description<ClearChatPopup>& type) {
  type.Base<PopupView>().Call("YesClick", &ClearChatPopup::YesClick).Call("NoClick", &ClearChatPopup::NoClick);
}

void ClearChatPopup::ClearChatHistoryClick() {
  // The closing check keeps a second press during the closing from deleting again.
  if (GamePopup::IsClosing() || !ChatChecks::IsOnlineElseSay()) return;
  if (PlayerTexts::IsBlank(CurrentUser::User()->TeamID)) return ToastMessageController::Show("Please Check your team!");
  if (!CurrentTeam::I_Am_TeamLeader()) return;
  CurrentTeam_ChatManager::DeleteChatTypeAllMessages();
  CloseClick();
}

void ClearChatPopup::NoClick() {
  Hide();
  CloseClick();
}
