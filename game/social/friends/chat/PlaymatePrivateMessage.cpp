/*
 * Draws a row of the private chat and keeps it current. The scroll data holds a friendship id and
 * a copy of the message, and HeldEntry uses them to find the present message in
 * GameFriendsManager. UpdateData draws the whole row, while FollowEntry only passes on a changed
 * text. The help button marks the row at once, and the row is set again if giving the life fails.
 */
#include "game/social/friends/chat/PlaymatePrivateMessage.h"

#include "engine/ui/Button.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"

REGISTER(PlaymatePrivateMessage);

void PlaymatePrivateMessage::Describe(Description<PlaymatePrivateMessage>& type) {
  type.Base<MainMessage>().Field("RequiredMessages", &PlaymatePrivateMessage::RequiredMessages);
}

void PlaymatePrivateMessage::OnEnabled() {
  GameFriendsManager::onGameFriendshipDataChanged.AddWhileEnabled(this, &PlaymatePrivateMessage::FollowEntry);
}

PlayMatesChatInifiniteScrollData* PlaymatePrivateMessage::Item() const {
  // Null if the row has no data yet or holds data of another type.
  return dynamic_cast<PlayMatesChatInifiniteScrollData*>(scrollData.get());
}

GameFriendChatData* PlaymatePrivateMessage::HeldEntry() const {
  if (!Item()) return nullptr;
  const FriendshipPtr friendship =
      GameFriendsManager::Instance->GetGameFriendshipDataWithFriendShipId(Item()->gameFriendShipId);
  // The pointer leads to the friendship's entry, so use it at once and don't keep it.
  return friendship ? friendship->Find(Item()->gameFriendsChatData) : nullptr;
}

void PlaymatePrivateMessage::UpdateData(const ScrollDataPtr& data) {
  // Must come first, because Item and HeldEntry read it.
  scrollData = data;
  if (!Item()) return DestroyMsg();
  chatDeleteButton->SetInteractable(false);
  // Read the message again. It may have changed while its row was scrolled out of view.
  const GameFriendChatData entry = HeldEntry() ? *HeldEntry() : Item()->gameFriendsChatData;
  const UserPtr sender = AllUsers::GetUserDetail(entry.chatUserID);
  const auto kind = MessageType(entry.chatMessageType);
  // A kind that isn't in RequiredMessages hides the row, so an empty list hides every message.
  if (!sender || std::ranges::count(RequiredMessages, kind) == 0) return DestroyMsg();
  SetMessage(sender, kind, entry.chatTime, entry.chatMessage);
  // Comes after SetMessage, so that it judges this message and not the one the row showed before.
  MarkOwnHelp(msg);
}

void PlaymatePrivateMessage::MarkOwnHelp(const std::string& text) {
  if (selectType == MessageType::RequestingHeartType && !isrightSide &&
      ChatHandler::GetHeartCountFromStringFormat(text).HasHelpedSince(GameFriendsManager::UserID(), 0))
    HeartTypeBlock.LeftSide->SetButtonLabel("Sent");
}

void PlaymatePrivateMessage::FollowEntry() {
  const GameFriendChatData* const entry = HeldEntry();
  // The event doesn't say which friendship changed, so rows whose text is still the same stop
  // here.
  if (!entry || entry->chatMessage == msg) return;
  UpdateMessage(entry->chatMessage);
  MarkOwnHelp(entry->chatMessage);
}

// Only hides the row. The object itself remains.
void PlaymatePrivateMessage::DestroyMsg() { Object().SetActive(false); }

void PlaymatePrivateMessage::HelpBtnClick() {
  // The message is checked first, so no help is begun for one that has been deleted.
  if (HeldEntry() && BeginFreeHelp()) Run(SendHelpAndRequestMessage());
}

Routine PlaymatePrivateMessage::SendHelpAndRequestMessage() {
  HeartTypeBlock.LeftSide->SetButtonLabel("Sent");
  // The answer is handled in a callback instead of being awaited, so EndFreeHelp still runs if the
  // row's routine is stopped. The asker is copied because the row may show another message by
  // then, and the row itself may be gone.
  GameFriendsManager::Instance->GiveLife(Item()->gameFriendsChatData, Item()->gameFriendShipId)
      .Then(Forever(), [row = Ref<PlaymatePrivateMessage>(this), asker = msgUser](CloudResult result) {
        EndFreeHelp(asker, result);
        if (result != CloudResult::Done && row) row->SetCurrentData();
      });
  co_return;
}
