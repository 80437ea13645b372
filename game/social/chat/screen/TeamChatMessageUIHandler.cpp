/*
 * Turns the chat manager's messages into rows of a scrolling list: IsShown filters them, Measure
 * finds each row's height, and InsertRows hands the rows to the list. The first fill runs as a
 * routine spread over several frames, because many rows need measuring. Later changes go straight
 * to ShowMessages. Heights and row objects are cached per message, so a change costs only the
 * measuring of new or rewritten messages.
 */
#include "game/social/chat/screen/TeamChatMessageUIHandler.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/TeamChatNews.h"
#include "game/social/chat/rows/InfiniteScroll_Chat.h"
#include "game/social/community/CommunityPopupCotroller.h"

REGISTER(TeamChatMessageUIHandler);

namespace {

// The loader closes by itself after this time. If the fill is still running then, the next full
// batch opens it again.
constexpr float kFillLoaderSeconds = 1;
constexpr float kLoaderAfterFillSeconds = 0.5f;

// Whether the player has written this message. Notices about the player have the player's id too, so check the kind.
bool IsOwnWord(const MessageTypesClass& message) {
  using enum MessageType;
  const MessageType kind = message.Kind();
  return message.UserID == CurrentUser::User()->ID &&
         (kind == ChatType || kind == EmojiType || kind == RequestingHeartType);
}

}  // namespace

void TeamChatMessageUIHandler::Describe(Description<TeamChatMessageUIHandler>& type) {
  type.Field("chatMessageContentSetter", &TeamChatMessageUIHandler::chatMessageContentSetter)
      .Field("infiniteScroll", &TeamChatMessageUIHandler::infiniteScroll)
      .Field("numberOfSetMessagesPerFrame", &TeamChatMessageUIHandler::numberOfSetMessagesPerFrame);
}

void TeamChatMessageUIHandler::OnEnabled() {
  using Self = TeamChatMessageUIHandler;
  TeamChatNews::SetChatOpen(true);
  CurrentTeam_ChatManager::onTeamPanelChatModified.AddWhileEnabled(this, &Self::TeamsPanel_onTeamPanelChatModified);
  CurrentTeam_ChatManager::onNewMsgAddUpdate.AddWhileEnabled(this, [this] { infiniteScroll->CheckForGoToBottom(); });
  // Whether a request is shown depends on its sender's team and on the team's leader. Check again when one of them
  // changes.
  GameDelegates::onUpdateLeaderBoardUsers.AddWhileEnabled(this, &Self::CheckForNewChatMessagesData);
  LeaderBoardTeamDelegates::onUpdateTeam.AddWhileEnabled(this, [this](const TeamPtr& team) {
    if (team->TeamID == CurrentUser::User()->TeamID) CheckForNewChatMessagesData();
  });
  GoToBottom();
}

void TeamChatMessageUIHandler::OnDisabled() {
  TeamChatNews::SetChatOpen(false);
  // The heights measured so far stay in the cache, so a later fill skips those messages.
  messageGenerationRoutine.Stop();
}

void TeamChatMessageUIHandler::CheckForNewChatMessagesData() {
  // An empty list is filled by the routine, a filled one is updated at once. Signals that come
  // while the routine runs may be dropped, because it ends with ShowMessages, which reads the
  // manager's messages afresh.
  if (!chatMessageDatas.empty()) return ShowMessages();
  if (IsRunning() && !messageGenerationRoutine.IsRunning())
    messageGenerationRoutine = Run(MessageGenerateRoutine(CurrentTeam_ChatManager::GetChatMessageData()));
}

// The list is taken by value because the routine lives on across frames, after the caller's
// temporary is gone.
Routine TeamChatMessageUIHandler::MessageGenerateRoutine(MessageList chatMessages) {
  const Ref<CommunityPopupCotroller>& popup = CommunityPopupCotroller::THIS;
  int measured = 0;
  for (const MessagePtr& message : chatMessages) {
    // Only messages that are shown and newly measured count towards a batch. With 10 per frame and
    // 25 new messages, the routine waits after the 10th and the 20th, then goes on to ShowMessages
    // after the 25th. The batch size is a divisor, so it must not be 0.
    if (!IsShown(message) || !Measure(message) || ++measured % numberOfSetMessagesPerFrame != 0) continue;
    if (popup) popup->LoadingActivate(kFillLoaderSeconds);
    co_await NextFrame();
  }
  ShowMessages();
  GoToBottom();
  if (popup && measured > 0) popup->CheckLoadingDeActivate(kLoaderAfterFillSeconds);
}

bool TeamChatMessageUIHandler::IsShown(const MessagePtr& message) const {
  // Keep the row of a request for lives that is full, or whose sender has left the team. When this row is drawn, it
  // deletes the request.
  const bool hasRow = calculatedMessageShowInformation.contains(message);
  return (hasRow && message->Kind() == MessageType::RequestingHeartType) || ChatMessageContentSetter::CanShow(*message);
}

bool TeamChatMessageUIHandler::Measure(const MessagePtr& message) {
  // Adds an empty entry for an unknown message and finds the existing one otherwise. A known row
  // is measured again only if it is a chat text whose words have changed.
  const auto [known, isNew] = calculatedMessageShowInformation.try_emplace(message);
  const bool isRewritten = message->Kind() == MessageType::ChatType && known->second.text != message->Message;
  if (!isNew && !isRewritten) return false;
  known->second.text = message->Message;
  known->second.height = chatMessageContentSetter->GetChatMessageShowInformation(*message).sizeDelta.y;
  return true;
}

void TeamChatMessageUIHandler::ShowMessages() {
  MessageList shown = CurrentTeam_ChatManager::GetChatMessageData();
  std::erase_if(shown, [this](const MessagePtr& message) { return !IsShown(message); });
  infiniteScroll->UpdateAllData();
  infiniteScroll->CheckForGoToBottom();
  bool measured = false;
  for (const MessagePtr& message : shown) {
    // Ask before Measure, which adds the message to the cache. Messages that the first fill has
    // measured are not new here, so they are not announced as news.
    const bool isNew = !calculatedMessageShowInformation.contains(message);
    measured |= Measure(message);
    // The player's own message scrolls the list down. Another one is only announced, so the player
    // keeps their place while reading older messages.
    if (isNew) IsOwnWord(*message) ? GoToBottom() : infiniteScroll->TellOfNews();
  }
  // Both checks are needed: a rewritten text leaves the list of messages equal, and a removed
  // message needs no measuring.
  if (!measured && shown == chatMessageDatas) return;
  chatMessageDatas = std::move(shown);
  InsertRows();
}

void TeamChatMessageUIHandler::InsertRows() {
  Clear();
  for (const MessagePtr& message : chatMessageDatas) {
    Measured& known = calculatedMessageShowInformation[message];
    // Made once and then reused, so that the list recognizes the row after it was cleared and
    // filled again.
    if (!known.row) known.row = std::make_shared<ChatInifiniteScrollData>(message);
    infiniteScroll->InsertData(known.row, known.height);
  }
}

void TeamChatMessageUIHandler::GoToBottom() { infiniteScroll->GoToBottom(); }

void TeamChatMessageUIHandler::OnClearChatGenerationData() {
  Regen();
  GoToBottom();
}

// The messages must be cleared and the routine stopped before the last call. Otherwise it would
// take the path for a filled list, or leave the old routine to finish.
void TeamChatMessageUIHandler::Regen() {
  Clear();
  chatMessageDatas.clear();
  calculatedMessageShowInformation.clear();
  messageGenerationRoutine.Stop();
  CheckForNewChatMessagesData();
}

void TeamChatMessageUIHandler::Clear() { infiniteScroll->Clear(); }

// Uses the messages and heights already known, without asking the manager again.
void TeamChatMessageUIHandler::GenerateMessages() {
  InsertRows();
  GoToBottom();
}
