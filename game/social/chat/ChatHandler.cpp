#include "game/social/chat/ChatHandler.h"

#include "engine/objects/Description.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/social/chat/OwedTeamGifts.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/chat/rows/TeamChatActions.h"
#include "game/social/teams/CreateTeamPanel.h"

REGISTER(ChatHandler);

void ChatHandler::OnCreated() {
  if (!Instance) Instance = this;
}

void ChatHandler::OnStart() {
  GiveWhatIsOwed();
  FirebaseInit::AddOnlineAction(this, [] {
    TeamChatActions::PayInterruptedClaims();
    CreateTeamPanel::PayForUnpaidTeams();
  });
}

Promise<CloudResult> ChatHandler::SendMessage(MessageTypesClass message) {
  message.Message = std::string(Strings::Trim(message.Message));
  return Team_Chat_Operations::PostMessage(message);
}

void ChatHandler::GetChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback) {
  Team_Chat_Operations::FetchChatHistory(teamId, std::move(callback));
}

void ChatHandler::SendCookPassMessage(RewardType rewardType, int Amount) {
  OwedTeamGifts::Add(SetCookPassClaimUsersMsg(rewardType, Amount, {}));
  GiveWhatIsOwed();
  if (!CurrentUser::IsCurrentUserLoaded()) return;
  // Shows the player's name in gold at once. If this write fails, the next write of the player's record includes it.
  CurrentUser::User()->IsPurchasedCookPass = true;
  CloudErrors::LogIfFailed(
      UserManager::UpdateUserFields(CurrentUser::User()->ID, {{LBUserDetail::IsPurchasedCookPass_Path, true}}),
      "a golden name");
}

void ChatHandler::GiveWhatIsOwed() {
  if (!giving) giving = Run(OwedTeamGifts::GiveAll());
}
