/*
 * Adds to ChatPanel what the team's chat needs: checks of the player's record, team and mailbox,
 * and the start of listening. Show and the checks before writing fail until Initilized has set its
 * flag. ChatPanelActive runs Activate, which waits briefly and then calls Show to listen to the
 * team's chat. OnUpdate starts this again when the connection returns. What the player sends
 * passes the checks here, then the base's ChatSending, which calls GenerateMessage to hand it to
 * ChatHandler.
 */
#include "game/social/chat/screen/ChatTeamPanel.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/CurrentTeamChatListener.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/RestTime.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/chat/screen/TeamChatMessageUIHandler.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/TeamsProvider.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"

REGISTER(ChatTeamPanel);

namespace {

constexpr double kAskRestMinutes = 4 * 60;
constexpr int kFullMailbox = 11;
constexpr float kActivationSeconds = 0.1f;

// Makes the newest stored record of the player the current user. If there is none, the current
// user stays as it was.
bool TakeNewestOwnRecord() {
  const UserPtr record = AllUsers::GetUserDetail(SPrefs::GetString(DBKeys::Login_UserID));
  if (record) CurrentUser::SetCurrentUser(record);
  return record != nullptr;
}

bool HasOwnRecordElseSay() {
  if (TakeNewestOwnRecord()) return true;
  ToastMessageController::Show("Try Again!");
  return false;
}

bool IsInTeamElseSay() {
  if (!PlayerTexts::IsBlank(CurrentUser::User()->TeamID)) return true;
  if (CommunityPopupCotroller::THIS) CommunityPopupCotroller::THIS->CreateButtonClick();
  ToastMessageController::Show("Please refresh, You are not a member of this team");
  return false;
}

}  // namespace

void ChatTeamPanel::Describe(Description<ChatTeamPanel>& type) {
  // Binds the members of ChatPanel under other names than the base does, such as "AskHeartBtn" for
  // requestLifeParent. Those names must match the ones that the screen's template uses.
  type.Field("bottombar1", &ChatTeamPanel::bottombar1)
      .Field("bottombar2", &ChatTeamPanel::bottombar2)
      .Field("silence", &ChatTeamPanel::silence)
      .Field("ChatMessage_inp", &ChatTeamPanel::inputField)
      .Field("AskHeartTimertext", &ChatTeamPanel::requestLifeTimerText)
      .Field("WaitAskHeartBtn", &ChatTeamPanel::requestLifeTimerParent)
      .Field("AskHeartBtn", &ChatTeamPanel::requestLifeParent)
      .Call("ChatPanelActive", &ChatTeamPanel::ChatPanelActive)
      .Call("OpenTouchKeyBoard", &ChatTeamPanel::OpenTouchKeyBoard)
      .Call("CloseChatKeyboard", &ChatTeamPanel::CloseChatKeyboard)
      .Call("SendBtnClick", &ChatTeamPanel::OnSend_ChatMessage)
      .Call("StickerBtnClick", &ChatTeamPanel::StickerBtnClick)
      .Call("AskHeartBtnClick", &ChatTeamPanel::AskHeartBtnClick)
      .Call("Bottombar2Close", &ChatTeamPanel::Bottombar2Close);
}

ChatTeamPanel::ChatTeamPanel() : ChatPanel(kAskTimeKey, ChatWording::kLongestMessage) {}

void ChatTeamPanel::Initilized() {
  isInitilized = true;
  SetRequestTimerUI();
  // Cleared first, so that a second call doesn't leave the handler registered twice.
  inputField->OnSubmitted.Clear();
  inputField->OnSubmitted.Add(this, &ChatTeamPanel::SendMessageBtnClick);
  Bottombar2Close();
}

void ChatTeamPanel::ChatPanelActive() {
  // Gives the newly opened chat its full time before ExplainEmptyChat calls it silent.
  silentSince = Clock::SinceStart();
  if (MyLoginManager::IsLoggedIn()) Run(Activate());
}

Routine ChatTeamPanel::Activate() {
  if (!CurrentTeam_ChatManager::IsInitialize()) CurrentTeam_ChatManager::Initialize();
  co_await Seconds(kActivationSeconds);
  Show();
  if (TeamChatMessageUIHandler::Instance) TeamChatMessageUIHandler::Instance->OnPanelOpen();
}

void ChatTeamPanel::Show() {
  // Login is tested again because the player may have signed out during the wait in Activate.
  if (!isInitilized || !MyLoginManager::IsLoggedIn()) return;
  Bottombar2Close();
  SetRequestTimerUI();
  const std::string teamId = CurrentUser::User()->TeamID;
  // Two empty ids would be equal, so a player without a team needs the first test to not count as
  // followed.
  const bool isFollowed = !teamId.empty() && teamId == CurrentTeam_ChatManager::previousTeamChatID();
  // If users and teams aren't loaded yet, OnUpdate opens the chat again once they are.
  if (!APIHandler::IsLoadedUsersAndTeams() || isFollowed) return;
  if (!AllTeams::GetTeamDetail(teamId)) return ToastMessageController::Show("Please wait!");
  CurrentTeam_ChatManager::ListenMyTeamChat(teamId);
}

bool ChatTeamPanel::MayWriteElseSay() const {
  // The order matters. HasOwnRecordElseSay replaces the current user with the newest record, and
  // IsInTeamElseSay then reads the team from it.
  return isInitilized && ChatPanel::MayWriteElseSay() && HasOwnRecordElseSay() && IsInTeamElseSay();
}

void ChatTeamPanel::OnUpdate() {
  // A chat that was opened without a network or server is not followed yet. Open it again as soon as both are there.
  const bool reachable = InternetChecker::IsConnectedtoInternet() && APIHandler::IsLoadedUsersAndTeams();
  // The exchange stands first so that the state is stored in every update. The chat is opened
  // again only on the change from unreachable to reachable, not in each frame.
  if (!std::exchange(wasReachable, reachable) && reachable && !CurrentTeamChatListener::IsTeamChatListnerActive())
    ChatPanelActive();
  ExplainEmptyChat();
  FollowKeyboard();
}

void ChatTeamPanel::ExplainEmptyChat() {
  constexpr double kPatience = 3;
  // While the chat is heard, the start of the silence moves along with the clock. If it was last
  // heard at 20 s, the explanation appears just after 23 s.
  if (CurrentTeamChatListener::HasHeard()) silentSince = Clock::SinceStart();
  const bool isSilent = Clock::SinceStart() - silentSince > kPatience;
  silence->SetActive(isSilent);
  if (isSilent)
    silence->GetFirstBelow<Text>()->SetTerm(
        InternetChecker::IsConnectedtoInternet() ? "cloud.away" : "Please Check Your Internet Connection!");
}

void ChatTeamPanel::OnSend_ChatMessage() {
  // CleanAndCheckText comes last because it can change the field. A player who is offline or has
  // no team keeps the text as typed.
  if (isInitilized && IsInTeamElseSay() && ChatChecks::IsOnlineElseSay() && CleanAndCheckText()) SendText();
}

void ChatTeamPanel::StickerBtnClick() {
  if (!isInitilized || !ChatChecks::MayTakePartElseSay() || !ChatChecks::IsClockRightElseSay()) return;
  if (HasOwnRecordElseSay() && IsInTeamElseSay())
    LBPopupManager::THIS->WhichPopupOn(SelectPopup::ChooseStickerPopup, false);
}

void ChatTeamPanel::SelectedEmojiSticker(int emojiIndex) {
  // A missing record ends this without a toast, unlike in StickerBtnClick.
  if (!isInitilized || !ChatChecks::IsOnlineElseSay() || !TakeNewestOwnRecord() || !IsInTeamElseSay()) return;
  ChatPanel::SelectedEmojiSticker(emojiIndex);
}

void ChatTeamPanel::AskHeartBtnClick() {
  // Calls the base's version on purpose of scope: the override would also fetch the newest record
  // and check the team, which is done separately here.
  if (!isInitilized || !ChatPanel::MayWriteElseSay() || !IsInTeamElseSay()) return;
  // With 11 or more entries nothing is sent, so the wait for the next request doesn't begin
  // either.
  if (LifeReqSendGetFunctionality::GetLivesDocDataCount() >= kFullMailbox)
    return ToastMessageController::Show("Your MailBox been Already Full!");
  AskForLives(LifeRequest::kUsualTotal);
}

TimeSpan ChatTeamPanel::RestLeft() const {
  const TimeSpan left = RestTime::Left(kAskTimeKey, kAskRestMinutes);
  // A rest of 0.4 s counts as over, and so does a negative one.
  return left < TimeSpan::FromSeconds(1) ? TimeSpan::Zero() : left;
}

Promise<CloudResult> ChatTeamPanel::GenerateMessage(MessageType messageType, std::string msg) {
  // Failed makes ChatSending show a toast and call `refused`, so a text stays in the input field.
  if (!CommunityPopupCotroller::THIS || !CommunityPopupCotroller::THIS->IsInitilized)
    return Promise<CloudResult>::Done(CloudResult::Failed);
  const UserPtr user = CurrentUser::User();
  // If the tab was opened without a network, the chat is not followed yet. Start that now.
  CurrentTeam_ChatManager::ListenMyTeamChat(user->TeamID);
  return ChatHandler::Instance->SendMessage(MessageTypesClass::From(*user, user->TeamID, messageType, std::move(msg)))
      .Then(Forever(), [](CloudResult result) {
        // Other results pass through unchanged. Missing becomes Cancelled, so that ChatSending
        // adds no cloud toast to what SayMembership tells the player.
        if (result != CloudResult::Missing) return result;
        // Tells the player that they were removed from the team. This device may not have heard of it yet.
        TeamsProvider::SayMembership(false);
        return CloudResult::Cancelled;
      });
}
