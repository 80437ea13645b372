#include "game/social/friends/chat/PlaymatePrivateMessage.h"

#include "engine/ui/Button.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"

REGISTER(PlaymatePrivateMessage);

namespace {

GameFriendChatData* EntryHeldFor(const PlayMatesChatInifiniteScrollData& item) {
  const FriendshipPtr friendship =
      GameFriendsManager::Instance->GetGameFriendshipDataWithFriendShipId(item.gameFriendShipId);
  return friendship ? friendship->Find(item.gameFriendsChatData) : nullptr;
}

// The life goes out only for a help that was recorded, or each new try would give another.
void FinishPrivateHelp(const PlayMatesChatInifiniteScrollData& asked, bool isRecorded) {
  if (isRecorded)
    return LifeReqSendGetFunctionality::AddLifeRequest(asked.gameFriendsChatData.chatUserID,
                                                       GameFriendsManager::UserID());
  if (GameFriendChatData* const entry = EntryHeldFor(asked)) *entry = asked.gameFriendsChatData;
  GameFriendsManager::RaiseOnGameFriendshipDataChaged();
  ToastMessageController::Show(FriendsScreens::kFailed);
}

}  // namespace

void PlaymatePrivateMessage::Describe(Description<PlaymatePrivateMessage>& type) {
  type.Base<MainMessage>().Field("RequiredMessages", &PlaymatePrivateMessage::RequiredMessages);
}

void PlaymatePrivateMessage::OnEnabled() {
  GameFriendsManager::onGameFriendshipDataChanged.Add(this, &PlaymatePrivateMessage::FollowEntry);
}

void PlaymatePrivateMessage::OnDisabled() { GameFriendsManager::onGameFriendshipDataChanged.RemoveAll(this); }

PlayMatesChatInifiniteScrollData* PlaymatePrivateMessage::Item() const {
  return dynamic_cast<PlayMatesChatInifiniteScrollData*>(scrollData.get());
}

GameFriendChatData* PlaymatePrivateMessage::HeldEntry() const { return Item() ? EntryHeldFor(*Item()) : nullptr; }

void PlaymatePrivateMessage::UpdateData(const ScrollDataPtr& data) {
  scrollData = data;
  if (!Item()) return DestroyMsg();
  chatDeleteButton->SetInteractable(false);
  // It may have changed while it was out of sight.
  const GameFriendChatData entry = HeldEntry() ? *HeldEntry() : Item()->gameFriendsChatData;
  const UserPtr sender = AllUsers::GetUserDetail(entry.chatUserID);
  const auto kind = MessageType(entry.chatMessageType);
  if (!sender || std::ranges::count(RequiredMessages, kind) == 0) return DestroyMsg();
  SetMessage(sender, kind, entry.chatTime, entry.chatMessage);
  if (kind == MessageType::RequestingHeartType && !isrightSide &&
      ChatHandler::GetHeartCountFromStringFormat(msg).HasHelpedToday(GameFriendsManager::UserID()))
    HeartTypeBlock.LeftSide->SetButtonLabel("Sent");
}

void PlaymatePrivateMessage::FollowEntry() {
  if (HeldEntry() && HeldEntry()->chatMessage != msg) SetCurrentData();
}

void PlaymatePrivateMessage::DestroyMsg() { Object().SetActive(false); }

void PlaymatePrivateMessage::HelpBtnClick() {
  // Until then no life can be given, and the request would be used up for nothing.
  if (!APIHandler::IsLoadedUsersAndTeams()) return APIHandler::THIS->LoadUsersAndTeamsIfNotLoaded_Call();
  if (HeldEntry() && BeginFreeHelp()) Run(SendHelpAndRequestMessage());
}

Routine PlaymatePrivateMessage::SendHelpAndRequestMessage() {
  GameFriendChatData* const entry = HeldEntry();
  if (!entry) co_return;
  const PlayMatesChatInifiniteScrollData asked(Item()->gameFriendShipId, *entry);
  LifeRequest request = ChatHandler::GetHeartCountFromStringFormat(entry->chatMessage);
  request.AddGiver(GameFriendsManager::UserID());
  entry->chatMessage = request.ToText();
  SetCurrentData();
  const Ref<GameFriendsManager> friends = GameFriendsManager::Instance;
  friends->UpdateGameFriendshipDataWithGameFriendshipId(asked.gameFriendShipId).Then(friends, [asked](bool isRecorded) {
    FinishPrivateHelp(asked, isRecorded);
  });
}
