/*
 * Runs the private chat popup. OnOpenPopUp takes a friendship, finds the other player and starts
 * LoadChat, whose routine measures the messages, fills the scroll list and marks the chat as seen.
 * Later changes arrive in OnFriendshipChanged, which loads again only if a row no longer fits its
 * message. GenerateMessage posts to GameFriendsManager and adds no row itself. A load can be
 * suspended for several frames while the friendship is replaced or the popup closes, so much of
 * the order here protects against that.
 */
#include "game/social/friends/chat/GameFriendChatPopUpController.h"

#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/RestTime.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/chat/rows/SetChatHeight.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/chat/screen/ChooseStickerPopup.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/chat/PlaymatePrivateMessage.h"
#include "game/social/friends/data/GameFriendsManager.h"

REGISTER(GameFriendChatPopUpController);

namespace {

// Whether a row can stay as it is when its message changes. A request for lives updates its count by itself, but a row
// with any other text must be measured again.
bool FitsSameRow(const GameFriendChatData& before, const GameFriendChatData& now) {
  return now.chatMessageType == int(MessageType::RequestingHeartType) ? now.IsSenderEqual(before) : now.IsEqual(before);
}

CloudResult TellOfParting() {
  ToastMessageController::Show("friends.parted");
  return CloudResult::Cancelled;
}

}  // namespace

void GameFriendChatPopUpController::Describe(Description<GameFriendChatPopUpController>& type) {
  using Self = GameFriendChatPopUpController;
  type.Base<GamePopup>()
      .Base<ChatPanel>()
      .Field("titleText", &Self::titleText)
      .Field("friendPicture", &Self::friendPicture)
      .Field("friendLevel", &Self::friendLevel)
      .Field("friendSlogan", &Self::friendSlogan)
      .Field("Loader", &Self::Loader)
      .Field("NoRecordFound", &Self::NoRecordFound)
      .Field("setChatHeight", &Self::setChatHeight)
      .Field("chatMessageContentSetter", &Self::chatMessageContentSetter)
      .Field("infiniteScroll", &Self::infiniteScroll)
      .Field("numberOfSetMessagesPerFrame", &Self::numberOfSetMessagesPerFrame)
      .Call("OnButtonClick_Close", &Self::OnClosePopUp)
      .Call("OnButtonClick_Sticker", &Self::OnButtonClick_Sticker)
      .Call("OnButtonClick_RequestLifeFromGameFriend", &Self::OnButtonClick_RequestLifeFromGameFriend);
}

// ChatPanel gets the same key that RestLeft reads, so both use one stored time.
GameFriendChatPopUpController::GameFriendChatPopUpController() : ChatPanel(kAskTimeKey, ChatWording::kLongestMessage) {}

void GameFriendChatPopUpController::OnCreated() {
  Instance = this;
  inputField->OnSubmitted.Add(this, &GameFriendChatPopUpController::EnterPressed);
  // The cached heights were measured with the old terms. Once the cache is empty, the next load
  // measures the messages again.
  Terms::OnChanged.Add(this, [this] { calculatedMessageShowInformation.clear(); });
}

void GameFriendChatPopUpController::OnEnabled() {
  // Changes and removals share one handler, which tells them apart by looking the friendship up
  // again.
  GameFriendsManager::onGameFriendshipDataChanged.AddWhileEnabled(this,
                                                                  &GameFriendChatPopUpController::OnFriendshipChanged);
  GameFriendsManager::onGameFriendshipDataRemoved.AddWhileEnabled(this,
                                                                  &GameFriendChatPopUpController::OnFriendshipChanged);
}

void GameFriendChatPopUpController::OnOpenPopUp(FriendshipPtr friendship) {
  const std::vector<std::string>& ids = friendship->friendIds;
  const auto other =
      std::ranges::find_if(ids, [](const std::string& id) { return id != GameFriendsManager::UserID(); });
  // Takes the first id that isn't the player's own: for the ids {A, B} and a player B, that is A.
  // Without such an id, or without a record for it, the popup closes with a toast.
  const UserPtr mate = other == ids.end() ? nullptr : AllUsers::GetUserDetail(*other);
  if (!mate) {
    ToastMessageController::Show("Something Went Wrong ! Please Try Again Later !");
    return OnClosePopUp();
  }
  // Otherwise a text that was typed for one friend could be sent to another.
  if (!gameFriendUser || gameFriendUser->ID != mate->ID) ResetText();
  currentChatPopUpGameFriendshipData = std::move(friendship);
  gameFriendUser = mate;
  // Ask for the time now, so that the first message doesn't have to wait for it.
  ServerClockPort::Get().FetchServerTime();
  ShowFriend();
  ResetView();
  // Must come before LoadChat. ShowRow reuses matching data from the list, and data left from
  // another chat would still carry that chat's friendship id.
  Clear();
  isOpening = true;
  LoadChat();
  SetRequestTimerUI();
}

void GameFriendChatPopUpController::OnClose() {
  GamePopup::OnClose();
  // OnFriendshipChanged ignores events from here on.
  currentChatPopUpGameFriendshipData = nullptr;
  // The routine uses the friendship again after its waits, so it must not go on once that is null.
  loading.Stop();
  CloseChatKeyboard();
  if (inputField) inputField->Unfocus();
}

void GameFriendChatPopUpController::ShowFriend() {
  titleText->SetPlain(ChatWording::Name(*gameFriendUser));
  friendPicture->SetData(gameFriendUser);
  friendLevel->SetPlain(KovrinExtensionsMethods::ToFormat(gameFriendUser->ReachLevel));
  friendSlogan->SetPlain(ChatWording::Slogan(*gameFriendUser));
}

void GameFriendChatPopUpController::ResetView() {
  NoRecordFound->SetActive(false);
  Loader->SetActive(false);
  ResetBars();
  setChatHeight->TurnOffButtons();
  // Stays off until LoadChatRoutine has found messages.
  setChatHeight->SetEnabled(false);
}

void GameFriendChatPopUpController::Clear() { infiniteScroll->Clear(); }

void GameFriendChatPopUpController::LoadChat() {
  // Two loads at once would each clear and refill the list.
  loading.Stop();
  loading = Run(LoadChatRoutine());
}

Routine GameFriendChatPopUpController::LoadChatRoutine() {
  Loader->SetActive(true);
  co_await MessageGenerateRoutine(currentChatPopUpGameFriendshipData->gameFriendChatDatas);
  Loader->SetActive(false);
  // Looks at the rows, while the next check looks at the messages. If a chat has only messages
  // that can't be shown, NoRecordFound appears, but the chat is still marked as seen.
  NoRecordFound->SetActive(infiniteScroll->GetDataList().empty());
  if (currentChatPopUpGameFriendshipData->gameFriendChatDatas.empty()) co_return;
  setChatHeight->SetEnabled(true);
  // Scrolls down once for each opening. Later loads don't force the player away from older
  // messages at this point.
  if (std::exchange(isOpening, false)) infiniteScroll->GoToBottom();
  MarkSeen();
}

// Takes the messages by value, because OnFriendshipChanged may replace the friendship while this
// routine waits. It works in two passes: measuring, which may take several frames, and then
// refilling the list in one go, so the old rows stay visible meanwhile.
Routine GameFriendChatPopUpController::MessageGenerateRoutine(std::vector<GameFriendChatData> messages) {
  std::vector<std::pair<GameFriendChatData, float>> rows;
  int measured = 0;
  for (const GameFriendChatData& message : messages) {
    // Messages with the same type and text share one height and are measured once.
    const MessageKey key(message.chatMessageType, message.chatMessage);
    if (!calculatedMessageShowInformation.contains(key)) {
      const auto information = co_await chatMessageContentSetter->GetChatMessageShowInformation(message);
      // A message that can't be shown gets no row. It isn't cached either, so the next load asks
      // about it again.
      if (!information || !information->canShowMessage) continue;
      calculatedMessageShowInformation[key] = *information;
      ++measured;
    }
    rows.emplace_back(message, calculatedMessageShowInformation[key].sizeDelta.y);
    // Only new measurements count towards the limit. With the default of 10, a chat with 25
    // different unmeasured messages waits after the 10th and the 20th, and one whose heights are
    // all cached doesn't wait here.
    if (measured < numberOfSetMessagesPerFrame) continue;
    measured = 0;
    co_await NextFrame();
  }
  // This copy must be made before Clear, so that ShowRow can still find the old data.
  const std::vector<ScrollDataPtr> before = infiniteScroll->GetDataList();
  Clear();
  for (const auto& [message, height] : rows) ShowRow(message, height, before);
}

void GameFriendChatPopUpController::ShowRow(const GameFriendChatData& message, float height,
                                            const std::vector<ScrollDataPtr>& before) {
  using Row = PlayMatesChatInifiniteScrollData;
  // Reuses the data object of a message that was in the list before, updated to its present
  // content. Returning early also skips the scrolling and the notice below, which are for new
  // messages only.
  for (const ScrollDataPtr& data : before) {
    auto& shown = static_cast<Row&>(*data).gameFriendsChatData;
    if (!shown.IsSenderEqual(message)) continue;
    shown = message;
    return infiniteScroll->InsertData(data, height);
  }
  // The player's own new message scrolls the list down. A friend's message is only announced, so
  // that it doesn't interrupt reading.
  message.chatUserID == GameFriendsManager::UserID() ? infiniteScroll->GoToBottom() : infiniteScroll->TellOfNews();
  infiniteScroll->InsertData(std::make_shared<Row>(currentChatPopUpGameFriendshipData->friendshipUniqueID, message),
                             height);
}

void GameFriendChatPopUpController::MarkSeen() {
  // Holds its own reference, because the event raised below can lead to OnFriendshipChanged, which
  // replaces the member or closes the popup.
  const FriendshipPtr friendship = currentChatPopUpGameFriendshipData;
  friendship->OnGameFriendsShipDataChatVisited(GameFriendsManager::UserID());
  GameFriendsManager::Instance->UpdateGameFriendshipDataWithGameFriendshipId(friendship->friendshipUniqueID);
  // This doesn't cause an endless round of loads: OnFriendshipChanged compares only the messages,
  // so a change of the seen state alone starts no new load.
  GameFriendsManager::RaiseOnGameFriendshipDataChaged();
}

// Leaves the bar at the bottom alone, because the player may be typing.
void GameFriendChatPopUpController::OnFriendshipChanged() {
  FriendshipPtr& open = currentChatPopUpGameFriendshipData;
  if (!open) return;
  // The manager may hold a newer object for the same id. Null means that the friendship has ended.
  const FriendshipPtr now =
      GameFriendsManager::Instance->GetGameFriendshipDataWithFriendShipId(open->friendshipUniqueID);
  if (!now) {
    OnClosePopUp();
    TellOfParting();
    return;
  }
  // Stores the new friendship in any case and compares the old messages with the new ones. A
  // fourth message after three starts a load, but a new count in a request for lives doesn't.
  if (!std::ranges::equal(std::exchange(open, now)->gameFriendChatDatas, now->gameFriendChatDatas, FitsSameRow))
    LoadChat();
}

Promise<CloudResult> GameFriendChatPopUpController::GenerateMessage(MessageType kind, std::string text) {
  if (!currentChatPopUpGameFriendshipData) return Promise<CloudResult>::Done(TellOfParting());
  const GameFriendChatData entry{GameFriendsManager::UserID(), 0, int(kind), std::move(text)};
  // Copied because the popup may have closed or moved to another friend when the answer arrives.
  const std::string id = currentChatPopUpGameFriendshipData->friendshipUniqueID;
  return GameFriendsManager::Instance->Post(entry, id).Then(Forever(), [id](CloudResult result) {
    if (result == CloudResult::Done || result == CloudResult::Cancelled) return result;
    const Ref<GameFriendsManager> friends = GameFriendsManager::Instance;
    // A failed post may be due to the friendship having ended meanwhile. The player is then told
    // so, and the result becomes Cancelled instead of the failure.
    const bool isParted = friends && !friends->GetGameFriendshipDataWithFriendShipId(id);
    return isParted ? TellOfParting() : result;
  });
}

void GameFriendChatPopUpController::OnUpdate() {
  // Compares pointers, so the header is drawn again only when AllUsers returns a different record
  // object for the friend.
  const UserPtr now = gameFriendUser ? AllUsers::GetUserDetail(gameFriendUser->ID) : nullptr;
  if (now && now != gameFriendUser) {
    gameFriendUser = now;
    ShowFriend();
  }
  FollowKeyboard();
}

void GameFriendChatPopUpController::OnSend_ChatMessage() {
  if (!ChatChecks::IsOnlineElseSay()) return;
  // Judges the text as it was typed, before CleanAndCheckText works on it. If the text is
  // rejected, only a blank one is emptied here.
  const bool isBlank = PlayerTexts::IsBlank(inputField->GetText());
  if (CleanAndCheckText()) return SendText();
  if (isBlank) inputField->SetText("");
}

void GameFriendChatPopUpController::OnButtonClick_Sticker() {
  // The second check runs only if the first succeeds, so the player isn't given two reasons at
  // once.
  if (!MayWriteElseSay() || !ChatChecks::IsClockRightElseSay()) return;
  // Other chats open this popup through LBPopupManager. That exists only once teams are unlocked, but friends can chat
  // before.
  if (ChooseStickerPopup* const chooser = PopupManager->Show<ChooseStickerPopup>())
    chooser->SetActionForEmojiSelect({this, &GameFriendChatPopUpController::SelectedEmojiSticker});
}

void GameFriendChatPopUpController::OnButtonClick_RequestLifeFromGameFriend() {
  if (ChatChecks::IsOnlineElseSay()) AskForLives(1);
}

TimeSpan GameFriendChatPopUpController::RestLeft() const {
  return RestTime::Left(kAskTimeKey, GameFriendsManager::Instance->gameFriendsManagerData.heartRequestRestTimeInMinutes,
                        CurrentUser::User()->PlaymateLifetime);
}
