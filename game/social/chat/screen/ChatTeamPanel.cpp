#include "game/social/chat/screen/ChatTeamPanel.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/SoundTime.h"
#include "game/core/time/TimeUnits.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/CurrentTeamChatListener.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/chat/screen/ChatBars.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/chat/screen/TeamChatMessageUIHandler.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/TeamsProvider.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"

REGISTER(ChatTeamPanel);

namespace {

constexpr int64_t kAskRestTicks = 4 * TimeSpan::kTicksPerHour;
constexpr int kFullMailbox = 11;
constexpr float kActivationSeconds = 0.1f;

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

bool MayWriteNow() { return ChatChecks::IsOnline() && ChatChecks::IsServerTimeKnown() && ChatChecks::MayTakePart(); }

TimeSpan RestLeft() {
  SoundTime::BringNear(ChatTeamPanel::kAskTimeKey, TimeSpan::Zero());
  const int64_t stored =
      KovrinExtensionsMethods::TryParseLong(SPrefs::GetString(ChatTeamPanel::kAskTimeKey)).value_or(0);
  const int64_t asked = std::max<int64_t>(stored, 0);
  const int64_t passed = GameUtilities::Now().Ticks() - asked;
  // The second that has begun counts as gone.
  return TimeSpan::FromTicks(kAskRestTicks - std::max<int64_t>(passed, 1));
}

}  // namespace

void ChatTeamPanel::Describe(Description<ChatTeamPanel>& type) {
  type.Field("bottombar1", &ChatTeamPanel::bottombar1)
      .Field("bottombar2", &ChatTeamPanel::bottombar2)
      .Field("silence", &ChatTeamPanel::silence)
      .Field("ChatMessage_inp", &ChatTeamPanel::ChatMessage_inp)
      .Field("AskHeartTimertext", &ChatTeamPanel::AskHeartTimertext)
      .Field("WaitAskHeartBtn", &ChatTeamPanel::WaitAskHeartBtn)
      .Field("AskHeartBtn", &ChatTeamPanel::AskHeartBtn)
      .Call("ChatPanelActive", &ChatTeamPanel::ChatPanelActive)
      .Call("OpenTouchKeyBoard", &ChatTeamPanel::OpenTouchKeyBoard)
      .Call("CloseChatKeyboard", &ChatTeamPanel::CloseChatKeyboard)
      .Call("SendBtnClick", &ChatTeamPanel::SendBtnClick)
      .Call("StickerBtnClick", &ChatTeamPanel::StickerBtnClick)
      .Call("AskHeartBtnClick", &ChatTeamPanel::AskHeartBtnClick)
      .Call("Bottombar2Close", &ChatTeamPanel::Bottombar2Close);
}

void ChatTeamPanel::Initilized() {
  isInitilized = true;
  SetTimer();
  ChatMessage_inp->OnSubmitted.Clear();
  ChatMessage_inp->OnSubmitted.Add(this, &ChatTeamPanel::SendMessageBtnClick);
  Bottombar2Close();
}

void ChatTeamPanel::ChatPanelActive() {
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
  if (!isInitilized || !MyLoginManager::IsLoggedIn()) return;
  Bottombar2Close();
  SetTimer();
  const std::string teamId = CurrentUser::User()->TeamID;
  const bool isFollowed = !teamId.empty() && teamId == CurrentTeam_ChatManager::previousTeamChatID();
  if (!APIHandler::IsLoadedUsersAndTeams() || isFollowed) return;
  if (!AllTeams::GetTeamDetail(teamId)) return ToastMessageController::Show("Please wait!");
  CurrentTeam_ChatManager::ListenMyTeamChat(teamId);
}

bool ChatTeamPanel::MayWrite() const {
  return isInitilized && MayWriteNow() && HasOwnRecordElseSay() && IsInTeamElseSay();
}

void ChatTeamPanel::ChatBtnClick() {
  if (MayWrite()) Bottombar1Close();
}

void ChatTeamPanel::OpenTouchKeyBoard() {
  if (!Keyboard::IsSupported()) return ChatBtnClick();
  if (MayWrite()) keyboard.Open("", ChatWording::kLongestMessage);
}

void ChatTeamPanel::OnUpdate() {
  // A chat that was opened without a network or a server is not followed yet.
  const bool reachable = InternetChecker::IsConnectedtoInternet() && APIHandler::IsLoadedUsersAndTeams();
  if (!std::exchange(wasReachable, reachable) && reachable && !CurrentTeamChatListener::IsTeamChatListnerActive())
    ChatPanelActive();
  ShowSilence();
  const std::optional<std::string> typed = keyboard.TakeResult();
  if (typed && !typed->empty()) SendMessageBtnClick(*typed);
}

void ChatTeamPanel::ShowSilence() {
  constexpr double kPatience = 3;
  if (CurrentTeamChatListener::HasHeard()) silentSince = Clock::SinceStart();
  const bool isSilent = Clock::SinceStart() - silentSince > kPatience;
  silence->SetActive(isSilent);
  if (isSilent)
    silence->GetFirstBelow<Text>()->SetTerm(
        InternetChecker::IsConnectedtoInternet() ? "cloud.away" : "Please Check Your Internet Connection!");
}

void ChatTeamPanel::SendBtnClick() { SendMessageBtnClick(ChatMessage_inp->GetText()); }

void ChatTeamPanel::SendMessageBtnClick(std::string str) {
  if (!isInitilized || !IsInTeamElseSay() || !ChatChecks::IsOnline()) return;
  if (!PlayerTexts::IsBlank(str)) ChatMessage_inp->SetText(str);
  if (!ChatChecks::IsSendable(*ChatMessage_inp)) {
    if (!PlayerTexts::IsBlank(ChatMessage_inp->GetText())) Bottombar1Close();
    return;
  }
  Bottombar2Close();
  sending.SendText(*ChatMessage_inp, *bottombar1, *bottombar2,
                   [this](const std::string& text) { return GenerateMessage(MessageType::ChatType, text); });
}

void ChatTeamPanel::StickerBtnClick() {
  if (!isInitilized || !ChatChecks::MayTakePart() || !ChatChecks::IsClockRight()) return;
  if (HasOwnRecordElseSay() && IsInTeamElseSay())
    LBPopupManager::THIS->WhichPopupOn(SelectPopup::ChooseStickerPopup, false);
}

void ChatTeamPanel::SelectedEmojiSticker(int emojiIndex) {
  if (!isInitilized || !ChatChecks::IsOnline() || !TakeNewestOwnRecord() || !IsInTeamElseSay()) return;
  sending.Send([&] { return GenerateMessage(MessageType::EmojiType, Concat(emojiIndex)); });
}

void ChatTeamPanel::AskHeartBtnClick() {
  if (!isInitilized || !MayWriteNow() || !IsInTeamElseSay()) return;
  if (LifeReqSendGetFunctionality::GetLivesDocDataCount() >= kFullMailbox)
    return ToastMessageController::Show("Your MailBox been Already Full!");
  const auto showRest = [panel = Ref<ChatTeamPanel>(this)] {
    if (panel) panel->SetTimer();
  };
  const auto begin = [showRest] {
    SPrefs::SetString(kAskTimeKey, Concat(GameUtilities::Now().Ticks()));
    UserManager::UpdatedUserIfRequire();
    showRest();
  };
  sending.Send([&] { return GenerateMessage(MessageType::RequestingHeartType, LifeRequest().ToText()); }, begin,
               showRest);
}

Promise<CloudResult> ChatTeamPanel::GenerateMessage(MessageType messageType, std::string msg) {
  if (!CommunityPopupCotroller::THIS || !CommunityPopupCotroller::THIS->IsInitilized)
    return Promise<CloudResult>::Done(CloudResult::Failed);
  const UserPtr user = CurrentUser::User();
  // The tab may have been opened without a network.
  CurrentTeam_ChatManager::ListenMyTeamChat(user->TeamID);
  return ChatHandler::Instance->SendMessage(MessageTypesClass::From(*user, user->TeamID, messageType, std::move(msg)))
      .Then(Forever(), [](CloudResult result) {
        if (result != CloudResult::Missing) return result;
        // Only the team's leader may know it so far.
        TeamsProvider::SayMembership(false);
        return CloudResult::Cancelled;
      });
}

void ChatTeamPanel::Bottombar1Close() {
  if (!isInitilized) return;
  ChatBars::Swap(*bottombar1, *bottombar2);
  ChatMessage_inp->Focus();
}

void ChatTeamPanel::Bottombar2Close() {
  if (!isInitilized) return;
  ChatMessage_inp->Unfocus();
  ChatBars::Swap(*bottombar2, *bottombar1);
}

void ChatTeamPanel::SetTimer() {
  const TimeSpan left = RestLeft();
  isHeartBtnOn = left.TotalSeconds() < 1;
  SetAskHeartBtn();
  countdown.Kill();
  if (isHeartBtnOn) return;
  AskHeartTimertext->SetPlain(TimeUnits::Clock(left));
  countdown = Tween::After(this, 1, &ChatTeamPanel::SetTimer);
}

void ChatTeamPanel::SetAskHeartBtn() {
  if (!isInitilized) return;
  AskHeartBtn->Object().SetActive(isHeartBtnOn);
  WaitAskHeartBtn->SetActive(!isHeartBtnOn);
}
