/*
 * Decides whether a chat message gets a row and how large that row is. Team messages go through
 * CanShow, and messages of the global chat through OutsideTeams, which has stricter rules. Private
 * messages add their own rules before OutsideTeams, and may have to wait until a team is read. In
 * all three cases SizeOf takes the base size from chatMessageHeightMaps and adds the height of the
 * measured text. An empty MessageShowInformation stands for a message without a row.
 */
#include "game/social/chat/rows/ChatMessageContentSetter.h"

#include "engine/objects/Description.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/deeds/GameFriendsRecords.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/globalchat/GlobalChatData.h"

REGISTER(ChatMessageContentSetter);

namespace {

bool IsShownKind(MessageType kind, std::string_view text) {
  switch (kind) {
    case MessageType::HelpType:
    case MessageType::Typing:
    case MessageType::RequestInviteToJoinTeam: return false;
    // A request for lives loses its row as soon as its heart count is full.
    case MessageType::RequestingHeartType: return !ChatHandler::GetHeartCountFromStringFormat(text).IsFull();
    case MessageType::RequestToJoinTeamType:
      return CurrentTeam::I_Am_TeamLeader() && CurrentTeam::Team()->TeamType == "Private";
    default: return true;
  }
}

}  // namespace

void ChatMessageHeightMap::Describe(Description<ChatMessageHeightMap>& type) {
  type.Field("chatMessageType", &ChatMessageHeightMap::chatMessageType)
      .Field("chatMessageSizeDelta", &ChatMessageHeightMap::chatMessageSizeDelta);
}

void ChatMessageContentSetter::Describe(Description<ChatMessageContentSetter>& type) {
  type.Field("chatMessageHeightMaps", &ChatMessageContentSetter::chatMessageHeightMaps)
      .Field("textSet", &ChatMessageContentSetter::textSet);
}

bool ChatMessageContentSetter::CanShow(const MessageTypesClass& data) {
  const UserPtr sender = AllUsers::GetUserDetail(data.UserID);
  const MessageType kind = data.Kind();
  // A request for lives is hidden once its sender is no longer in the player's team.
  if (!sender || (kind == MessageType::RequestingHeartType && sender->TeamID != CurrentUser::User()->TeamID))
    return false;
  return IsShownKind(kind, data.Message);
}

MessageShowInformation ChatMessageContentSetter::GetChatMessageShowInformation(const MessageTypesClass& data) {
  if (!CanShow(data)) return {};
  return {true, SizeOf(data.Kind(), data.Kind() == MessageType::ChatType ? ChatWording::Message(data.Message) : "")};
}

MessageShowInformation ChatMessageContentSetter::GetChatMessageShowInformation(const GlobalChatData& data) {
  return OutsideTeams(data.chatUserID, data.chatMessageType, data.chatMessage);
}

Promise<MessageShowInformation> ChatMessageContentSetter::GetChatMessageShowInformation(
    const GameFriendChatData& data) {
  using enum MessageType;
  // The rows of private chats draw only these kinds. Any other message would leave a gap.
  constexpr MessageType kPrivateKinds[] = {ChatType, RequestingHeartType, EmojiType, RequestInviteToJoinTeam};
  if (std::ranges::count(kPrivateKinds, MessageType(data.chatMessageType)) == 0)
    return Promise<MessageShowInformation>::Done({});
  // Between two friends, a request for lives stays visible when it is full: it shows who has helped whom.
  if (data.Is(RequestingHeartType) && AllUsers::GetUserDetail(data.chatUserID))
    return Promise<MessageShowInformation>::Done({true, SizeOf(RequestingHeartType, "")});
  // Captures a copy of `data`, because this may run after the caller's object is gone.
  const auto judge = [this, data] { return OutsideTeams(data.chatUserID, data.chatMessageType, data.chatMessage); };
  if (data.chatMessageType != int(RequestInviteToJoinTeam)) return Promise<MessageShowInformation>::Done(judge());
  // OutsideTeams looks the team up by its id, so it must not run before the team has been read. If
  // the team is still unknown then, the invitation gets no row.
  return AllTeams::GetOrRead(data.chatMessage).Then(this, judge);
}

MessageShowInformation ChatMessageContentSetter::OutsideTeams(const std::string& sender, int kindNumber,
                                                              const std::string& text) {
  using enum MessageType;
  // The number is checked before the cast, because it comes from the message as a plain int. This
  // relies on RequestInviteToJoinTeam being the highest kind that may be shown; a kind added after
  // it would be hidden here.
  if (!AllUsers::GetUserDetail(sender) || kindNumber < 0 || kindNumber > int(RequestInviteToJoinTeam)) return {};
  const auto kind = MessageType(kindNumber);
  // Invitations must be handled before IsShownKind, which returns false for them. Their text is
  // the id of the team, so the wording made from that team is measured instead.
  if (kind == RequestInviteToJoinTeam) {
    const TeamPtr team = AllTeams::GetTeamDetail(text);
    return team ? MessageShowInformation{true, SizeOf(kind, ChatWording::Invitation(*team))} : MessageShowInformation();
  }
  // The buttons of these two kinds only work in the chat of the player's own team.
  if (kind == CookPassType || kind == RequestToJoinTeamType || !IsShownKind(kind, text)) return {};
  return {true, SizeOf(kind, kind == ChatType ? ChatWording::Message(text) : "")};
}

// With an entry of 600 by 80 and a text that needs a height of 120, the result is 600 by 200. An
// empty text returns the entry unchanged. A kind without an entry starts from a default Vec2.
Vec2 ChatMessageContentSetter::SizeOf(MessageType kind, std::string_view measured) {
  const auto entry = std::ranges::find(chatMessageHeightMaps, kind, &ChatMessageHeightMap::chatMessageType);
  Vec2 size = entry == chatMessageHeightMaps.end() ? Vec2() : entry->chatMessageSizeDelta;
  if (measured.empty()) return size;
  // `textSet` serves as the ruler, so its previous text is lost. The new text must be set before
  // PreferredSize, which measures how high it gets when wrapped to the current width.
  textSet->SetPlain(measured);
  size.y += textSet->PreferredSize(textSet->GetRect().Size().x).y;
  return size;
}
