#include "game/social/chat/CurrentTeam_ChatManager.h"

#include "engine/objects/PerApp.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/TeamChatHistory.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/chat/screen/TeamChatMessageUIHandler.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/community/CommunityTabController.h"

namespace CurrentTeam_ChatManager {
namespace {

constexpr float kLoaderSeconds = 1;
// The maximum number of texts and stickers that the screen shows. Measuring each one takes time, and nobody scrolls
// back further.
constexpr int kMaxTalkShown = 300;

struct OwnChat : Tracked {
  std::shared_ptr<MessageList> MyTeamChatHistory;
  std::string teamId;
};

PerApp<OwnChat> ownChat;

MessageList& Messages() {
  if (!IsInitialize()) Initialize();
  return *ownChat->MyTeamChatHistory;
}

// Returns what the messages are sorted by. The sender's id puts messages of the same second into the same order on all
// devices.
std::pair<int64_t, std::string_view> PlaceOf(const MessagePtr& message) {
  return {message->Messagetime, message->UserID};
}

void ShareList() { TeamChatHistory::SetTeamChatHistory(ownChat->MyTeamChatHistory); }

template <class Test>
void RemoveFirst(Test fits) {
  const auto found = std::ranges::find_if(Messages(), [&](const MessagePtr& held) { return fits(*held); });
  if (found != Messages().end()) Messages().erase(found);
}

void LeaveOutOldTalk(MessageList& view) {
  const auto isTalk = [](const MessagePtr& message) {
    return message->Kind() == MessageType::ChatType || message->Kind() == MessageType::EmojiType;
  };
  int surplus = int(std::ranges::count_if(view, isTalk)) - kMaxTalkShown;
  std::erase_if(view, [&](const MessagePtr& message) {
    const bool isLeftOut = surplus > 0 && isTalk(message);
    surplus -= isLeftOut;
    return isLeftOut;
  });
}

bool IsTeamGone() {
  const UserPtr player = AllUsers::GetUserDetail(SPrefs::GetString(DBKeys::Login_UserID));
  return player && !AllTeams::GetTeamDetail(player->TeamID);
}

void CleanUpAfterTeam() {
  FlusOldChatPanel();
  if (CommunityPopupCotroller::THIS) CommunityPopupCotroller::THIS->CreateButtonClick();
}

void ReloadClearedChat(bool cleared) {
  if (!cleared) return;
  ToastMessageController::Show("Chat history has been deleted");
  ownChat->teamId.clear();
  ListenMyTeamChat(CurrentUser::User()->TeamID);
  if (CommunityTabController::instance)
    CommunityTabController::instance->SideTabClick(CommunityTabController::kChatTab);
}

}  // namespace

bool IsInitialize() { return ownChat->MyTeamChatHistory != nullptr; }

void Initialize() { ownChat->MyTeamChatHistory = std::make_shared<MessageList>(); }

int CurrentGeneratedChat() { return int(Messages().size()); }

const std::string& previousTeamChatID() { return ownChat->teamId; }

void ListenMyTeamChat(std::string teamId) {
  if (!ChatChecks::IsOnlineElseSay() || !MyLoginManager::IsLoggedIn()) return;
  if (teamId == ownChat->teamId || PlayerTexts::IsBlank(teamId)) return;
  FlusOldChatPanel();
  const Ref<CommunityPopupCotroller> popup = CommunityPopupCotroller::THIS;
  if (!popup || !popup->IsInitilized) return;
  if (popup->IsRunning()) popup->LoadingActivate(kLoaderSeconds);
  CurrentTeamChatListener::StartListener(teamId, {&*ownChat, OnCurrentTeamChatMsgUpdate});
  // Remember the team only if the listener has started. Otherwise the next call would do nothing.
  if (CurrentTeamChatListener::IsTeamChatListnerActive()) ownChat->teamId = std::move(teamId);
}

void OnCurrentTeamChatMsgUpdate(const MessagePtr& msg, CurrentTeamChatListener::Change documentType,
                                const std::string& /*teamid*/) {
  using enum CurrentTeamChatListener::Change;
  MessageList& messages = Messages();
  switch (documentType) {
    case Added: messages.insert(std::ranges::upper_bound(messages, PlaceOf(msg), {}, PlaceOf), msg); break;
    case Changed:
      for (const MessagePtr& held : messages) {
        if (held->IsSameMessage(*msg)) *held = *msg;
      }
      break;
    case Removed:
      if (IsTeamGone()) return CleanUpAfterTeam();
      RemoveFirst([&](const MessageTypesClass& held) { return held.IsSameMessage(*msg); });
      break;
  }
  // Don't call ShortChatHistory here: the messages are already sorted. When a chat with thousands of messages loads, it
  // would check the whole list after each one.
  ShareList();
  RaiseOnNewMsgUpdate();
}

void FlusOldChatPanel() {
  CurrentTeamChatListener::StopListner();
  ClearChatData();
}

void ClearChatData() {
  Messages().clear();
  TeamChatHistory::ClearTeamChatHistory();
  ownChat->teamId.clear();
  if (CommunityPopupCotroller::THIS) CommunityPopupCotroller::THIS->HideMsg();
  if (TeamChatMessageUIHandler::Instance) TeamChatMessageUIHandler::Instance->OnClearChatGenerationData();
}

void RemoveMessage(const std::string& userId, int64_t msgtime) {
  RemoveFirst([&](const MessageTypesClass& held) { return held.Messagetime == msgtime && held.UserID == userId; });
}

void DeleteMessageOnUIChatHistory(const MessageTypesClass& deleteMessage) {
  RemoveFirst([&](const MessageTypesClass& held) { return held == deleteMessage; });
  ShareList();
}

void ShortChatHistory() {
  if (!std::ranges::is_sorted(Messages(), {}, PlaceOf)) std::ranges::stable_sort(Messages(), {}, PlaceOf);
  ShareList();
}

MessageList GetChatMessageData() {
  if (Messages().size() != TeamChatHistory::CurrentTeamChatHistoryData().size()) ShareList();
  MessageList& history = TeamChatHistory::CurrentTeamChatHistoryData();
  bool hasHead = false;
  std::erase_if(history, [&](const MessagePtr& message) {
    return message->Messagetype == MessageTypesClass::StartNewTeamType_str && std::exchange(hasHead, true);
  });
  MessageList view = history;
  std::ranges::stable_sort(view, {}, PlaceOf);
  LeaveOutOldTalk(view);
  const auto isOf = [](MessageType kind) { return [kind](const MessagePtr& held) { return held->Kind() == kind; }; };
  std::ranges::stable_partition(view, isOf(MessageType::StartNewTeamType));
  std::ranges::stable_partition(view, std::not_fn(isOf(MessageType::RequestToJoinTeamType)));
  return view;
}

void DeleteChatTypeAllMessages() {
  const std::string teamId = CurrentUser::User()->TeamID;
  if (AllTeams::GetTeamDetail(teamId))
    Team_Chat_Operations::DeleteAllChatTypeMessages(teamId, {&*ownChat, ReloadClearedChat});
}

}  // namespace CurrentTeam_ChatManager
