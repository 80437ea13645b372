/*
 * Turns one chat message into a visible row and handles the taps on it. UpdateData finds the
 * sender, SetMessage stores the message in the row's fields, and Draw picks the one block that
 * fits its kind. The button handlers build the message again from those fields and pass it to
 * TeamChatActions or Team_Chat_Operations, often after drawing the expected result. Since a row is
 * reused for other messages, each draw has to set whatever an earlier message may have changed.
 */
#include "game/social/chat/rows/MainMessage.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/DurationText.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/chat/rows/ChatMessageContentSetter.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/chat/rows/TeamChatActions.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/community/LBPopupManager.h"

REGISTER(MainMessage);

namespace {

constexpr int kStrangerLevel = 10;

// Without a loaded record, builds a temporary one from the ID and name in the message, so the row
// can be drawn at once. The other values are defaults.
UserPtr SenderOf(const MessageTypesClass& message) {
  if (const UserPtr known = AllUsers::GetUserDetail(message.UserID)) return known;
  return std::make_shared<LBUserDetail>(message.UserID, message.Username, "", false, GameUtilities::GetCurrentCountry(),
                                        kStrangerLevel, /*reachTruck=*/1, "", /*avatarPic=*/1, /*avtarFrame=*/1, 0, 0,
                                        true);
}

}  // namespace

void MainMessage::Describe(Description<MainMessage>& type) {
  type.Field("startnewteamTypeBlock", &MainMessage::startnewteamTypeBlock)
      .Field("joinedteamTypeBlock", &MainMessage::joinedteamTypeBlock)
      .Field("requestInviteToTeamBlock", &MainMessage::requestInviteToTeamBlock)
      .Field("chatTypeBlock", &MainMessage::chatTypeBlock)
      .Field("HeartTypeBlock", &MainMessage::HeartTypeBlock)
      .Field("emojiTypeBlock", &MainMessage::emojiTypeBlock)
      .Field("requestToJoinTeamTypeBlock", &MainMessage::requestToJoinTeamTypeBlock)
      .Field("cookPassTypeBlock", &MainMessage::cookPassTypeBlock)
      .Field("chatDeleteButton", &MainMessage::chatDeleteButton)
      .Call("HelpBtnClick", &MainMessage::HelpBtnClick)
      .Call("RequestToJoinYesClick", &MainMessage::RequestToJoinYesClick)
      .Call("RequestToJoinNoClick", &MainMessage::RequestToJoinNoClick)
      .Call("ClaimCookPassClick", &MainMessage::ClaimCookPassClick)
      .Call("OnButtonClick_ViewTeam", &MainMessage::OnButtonClick_ViewTeam)
      .Call("InboxBtnClick", &MainMessage::InboxBtnClick)
      .Call("OfferDeletion", &MainMessage::OfferDeletion)
      .Call("DeleteThisMessage", &MainMessage::DeleteThisMessage);
}

std::string MainMessage::GetPassedTime(DateTime orignalTime) {
  // Messages are stored with the server's time, so the device's clock doesn't matter here.
  return DurationText::Ago(ServerClockPort::Get().CloudTime() - orignalTime);
}

MessageTypesClass MainMessage::GetMessage() const {
  MessageTypesClass message = MessageTypesClass::From(*msgUser, msgUser->TeamID, selectType, msg);
  message.Messagetime = messageTime;
  return message;
}

void MainMessage::UpdateData(const ScrollDataPtr& data) {
  scrollData = data;
  const auto* const item = dynamic_cast<const ChatInifiniteScrollData*>(data.get());
  const MessagePtr message = item ? item->messageType : nullptr;
  // Data of another type, or without a message, hides the row. The cast gives null for both a
  // wrong type and a null pointer.
  if (!message) return Object().SetActive(false);
  SetMessage(SenderOf(*message), message->Kind(), message->Messagetime, message->Message);
}

void MainMessage::SetMessage(const UserPtr& user, MessageType messageType, int64_t time, std::string text,
                             bool /*IsLastMessage*/) {
  if (!user) {
    DebugClass::DebugMessageWithColor("user is null or removed---------" + EnumName(messageType), "yellow");
    return Object().SetActive(false);
  }
  // The sender's ID and the time together identify a message. If the same message is drawn again,
  // an open delete button stays open. This must come before the fields below are overwritten.
  if (user->ID != msgUser->ID || time != messageTime) chatDeleteButton->Object().SetActive(false);
  msgUser = user;
  isrightSide = user->ID == CurrentUser::User()->ID;
  msg = std::move(text);
  messageTime = time;
  selectType = messageType;
  // Draw and its helpers read the sender, side, time and kind from the fields, so all of them must
  // be set by now.
  Draw(msg);
}

void MainMessage::UpdateMessage(const std::string& text) {
  // If no record is loaded, the row keeps the one it has.
  if (const UserPtr known = AllUsers::GetUserDetail(msgUser->ID)) msgUser = known;
  if (selectType == MessageType::RequestToJoinTeamType && CurrentTeam::Team()->TeamType == "Public")
    return DeleteFromOwnTeam();
  // A blank text would not describe a request, so the stored text is drawn instead.
  Draw(selectType == MessageType::RequestingHeartType && !PlayerTexts::IsBlank(text) ? text : msg);
}

void MainMessage::UpdateLayoutRefreshers() { Layout::SettleNow(*Object().Get<Rect>()); }

// Compares the blocks' addresses. The left and right versions of a kind are separate blocks, so a
// reused row that shows one side hides the other. Children without a block keep their state.
void MainMessage::TurnOffOtherBlocksExceptGivenIDBlock(const msgType* shown) {
  for (GameObject* const child : Object().Children()) {
    if (const msgType* const block = child->Get<msgType>()) child->SetActive(block == shown);
  }
}

template <class Block>
Block& MainMessage::ShowSide(const BothSide<Block>& sides) {
  Block& side = sides.Side(isrightSide);
  TurnOffOtherBlocksExceptGivenIDBlock(&side);
  side.ShowSender(msgUser, isrightSide);
  // A time outside the range of DateTime is moved to its nearest end, one second before the
  // maximum at the top. For example, -5 becomes 0.
  const DateTime sent = DateTime::FromUnix(std::clamp<int64_t>(messageTime, 0, DateTime::Max().Unix() - 1));
  if (side.timeTextbox) side.timeTextbox->SetPlain(GetPassedTime(sent));
  return side;
}

void MainMessage::Draw(const std::string& text) {
  using enum MessageType;
  switch (selectType) {
    case StartNewTeamType:
    case ModifyTeamType:
    case PromoteType:
    case DemoteType:
      TurnOffOtherBlocksExceptGivenIDBlock(startnewteamTypeBlock);
      return startnewteamTypeBlock->Show(*msgUser, selectType);
    case JoinedTeamType:
    case LeaveType:
      TurnOffOtherBlocksExceptGivenIDBlock(joinedteamTypeBlock);
      // Leaving and being removed share one kind of message. The ending of the text tells them
      // apart.
      return joinedteamTypeBlock->Show(*msgUser, selectType == JoinedTeamType, text.ends_with(kRemovedFromTeam));
    case ChatType: return ShowSide(chatTypeBlock).textbox->SetPlain(ChatWording::Message(text));
    case EmojiType:
      return ShowSide(emojiTypeBlock)
          .emojiImg->SetSprite(
              APIHandler::THIS->teamModuleScriptable->GetEmoji(KovrinExtensionsMethods::ParseOrDefault(text)));
    case RequestInviteToJoinTeam: {
      // For an invitation the text is the key of the team, not words to show. If no team is found
      // for it, the row says that it has been removed.
      const TeamPtr team = AllTeams::GetTeamDetail(text);
      return ShowSide(requestInviteToTeamBlock)
          .textbox->SetPlain(team ? ChatWording::Invitation(*team) : Terms::Get("Team has been removed!"));
    }
    case CookPassType:
      TurnOffOtherBlocksExceptGivenIDBlock(cookPassTypeBlock);
      return cookPassTypeBlock->Show(*msgUser, ChatHandler::GetCookPassClaimMsg(text));
    case RequestingHeartType: return DrawLifeRequest(text);
    case RequestToJoinTeamType: return DrawJoinRequest();
    case HelpType: return DestroyMsg();
    case Typing: return;
  }
}

// The order matters: a request whose sender has left, or one that is full, is deleted before any
// block is shown.
void MainMessage::DrawLifeRequest(const std::string& text) {
  if (CheckForDeleteUserIfLeft()) return;
  const LifeRequest request = ChatHandler::GetHeartCountFromStringFormat(text);
  // Rows that can't delete their message go on and draw the full request. Under another player's
  // request the button then says "Full".
  if (request.IsFull() && CanDeleteMessage()) return DeleteFromOwnTeam();
  RequestingHeartTypeBlock& side = ShowSide(HeartTypeBlock);
  side.ShowCount(request.count, request.total);
  // The button under the player's own request has another purpose, so its label and state are not
  // touched.
  if (!isrightSide) side.ShowHelpButton(request);
}

void MainMessage::DrawJoinRequest() {
  if (!ChatMessageContentSetter::CanShow(GetMessage())) {
    // Keep the message in the list: the player may lead the team later.
    Object().SetActive(false);
    return CurrentTeam_ChatManager::RaiseOnTeamsPanelChatModified();
  }
  TurnOffOtherBlocksExceptGivenIDBlock(requestToJoinTeamTypeBlock);
  requestToJoinTeamTypeBlock->Show(msgUser);
}

// Looks the sender up again, because `msgUser` may be the temporary record from SenderOf. If no
// record is loaded, nothing proves that the sender has left, so the request stays.
bool MainMessage::CheckForDeleteUserIfLeft() {
  const UserPtr sender = AllUsers::GetUserDetail(msgUser->ID);
  if (!sender || sender->TeamID == CurrentUser::User()->TeamID) return false;
  DeleteFromOwnTeam();
  return true;
}

// Deletes from the player's team and not from the sender's, because a sender who has left has
// another TeamID in their record.
void MainMessage::DeleteFromOwnTeam() {
  Team_Chat_Operations::DeleteMessage(CurrentUser::User()->TeamID, GetMessage());
  DestroyMsg();
}

void MainMessage::DestroyMsg() {
  Object().SetActive(false);
  CurrentTeam_ChatManager::RemoveMessage(msgUser->ID, messageTime);
  CurrentTeam_ChatManager::RaiseOnTeamsPanelChatModified();
}

// All checks come before ShowOwnHelp, so a refused tap leaves the row as it was. The help is drawn
// before it is sent, so the player sees the effect without waiting for the server.
void MainMessage::HelpBtnClick() {
  if (!ChatChecks::MayTakePartElseSay()) return;
  if (MyDB::GetIntData(DBKeys::LifeStorage) <= 0) return ToastMessageController::Show("Your Lfie is Empty!");
  ShowOwnHelp();
  Run(SendHelpAndRequestMessage());
}

// Unlike HelpBtnClick, this doesn't look at the player's stored lives.
bool MainMessage::BeginFreeHelp() {
  if (!ChatChecks::MayTakePartElseSay()) return false;
  ShowOwnHelp();
  return true;
}

// Static, and given the asker, because the row may show another message by the time the answer
// arrives. Both counters change only after success, and a cancelled call ends without a toast.
void MainMessage::EndFreeHelp(const UserPtr& asker, CloudResult result) {
  if (result != CloudResult::Done) return result == CloudResult::Cancelled ? void() : CloudErrors::ShowToast(result);
  GameDelegates::Raise_SendHeartHelp();
  ++CurrentUser::User()->Help;
  ++asker->Request;
}

// Uses the left block, since lives are given to other players' requests. The giver is added with
// the server's time, the same clock that ShowHelpButton uses to decide whether the player has
// helped today.
void MainMessage::ShowOwnHelp() {
  LifeRequest request = ChatHandler::GetHeartCountFromStringFormat(msg);
  request.AddGiver(CurrentUser::User()->ID, ServerClockPort::Get().CloudTime());
  HeartTypeBlock.LeftSide->ShowCount(request.count, request.total);
  HeartTypeBlock.LeftSide->ShowHelpButton(request);
}

// Doesn't wait for the result. The work is handed over with a copy of the message, so it doesn't
// depend on this routine, which ends when the row is reused.
Routine MainMessage::SendHelpAndRequestMessage() {
  TeamChatActions::Help(GetMessage());
  co_return;
}

void MainMessage::RequestToJoinYesClick() {
  if (!ChatChecks::IsOnlineElseSay()) return;
  // Blocks a second tap while the request is being accepted. The block's Show enables the button
  // again on the next draw.
  requestToJoinTeamTypeBlock->YesBtn->SetInteractable(false);
  TeamChatActions::Accept(GetMessage());
}

// Offline, the request just leaves this list. Online, it is deleted from the team's chat as well.
void MainMessage::RequestToJoinNoClick() { ChatChecks::IsOnlineElseSay() ? DeleteFromOwnTeam() : DestroyMsg(); }

void MainMessage::ClaimCookPassClick() {
  if (!ChatChecks::IsOnlineElseSay()) return;
  if (cookPassTypeBlock->isClaimed) return ToastMessageController::Show("Already Claimed");
  // Set before the claim is sent, so a second tap ends at the check above. The next draw takes the
  // state from the gift again.
  cookPassTypeBlock->ShowClaimed(true);
  TeamChatActions::Claim(GetMessage());
}

void MainMessage::OnButtonClick_ViewTeam() {
  DebugClass::DebugMessageWithColor("OnButtonClick_ViewTeam: " + msg, "yellow");
  // This button belongs to invitations, where `msg` is the key of the team.
  TeamChatActions::ViewTeam(msg);
}

void MainMessage::InboxBtnClick() {
  if (LBPopupManager::THIS) LBPopupManager::THIS->WhichPopupOn(SelectPopup::InboxPopup, false);
}

void MainMessage::OfferDeletion() {
  GameObject& button = chatDeleteButton->Object();
  // If the row can't delete its message, the button ends up hidden whatever its state was.
  button.SetActive(CanDeleteMessage() && !button.IsActive());
}

void MainMessage::DeleteThisMessage() {
  // The ID is blank as long as the row has its empty default sender. That test comes first, so
  // such a row shows no toast either.
  if (!PlayerTexts::IsBlank(msgUser->ID) && ChatChecks::IsOnlineElseSay()) DeleteFromOwnTeam();
}
