/*
 * Fills a row in a list of players and offers the buttons that fit the state between the two
 * players. A press arrives in BtnClick as the number of a FriendRequestType, and after some checks
 * becomes a request, an answer or a team invitation. Act shows the expected result at once and
 * takes it back if the change fails. Rows are reused, so a late answer has to compare the player's
 * id before it touches the row.
 */
#include "game/social/friends/rows/FriendsRequest_LbUserDetails.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/friends/requests/FriendsRequestPopupController.h"

REGISTER(FriendsRequest_LbUserDetails);

namespace {

constexpr double kSecondsOfDoubleTap = 0.5;

struct LastPress {
  std::string id;
  // A negative time means that nothing has been pressed yet.
  double time = -1;
};
// Shared by all rows, because the second tap of a slip lands on a different row than the first.
PerApp<LastPress> lastPress;

// Whether this press is the second one of a double tap, but on another player. After the first press the row may
// disappear, and the next one moves under the finger.
bool IsSlip(const std::string& id) {
  // Stores this press and takes the previous one in a single step, so a slip also becomes the last
  // press. Tap A at 10.0 and B at 10.3: the ids differ and 0.3 is less than 0.5, so B is ignored.
  // Another tap on B at 10.5 follows a press on B and counts.
  const LastPress before = std::exchange(*lastPress, LastPress{id, Clock::SinceStart()});
  return before.time >= 0 && before.id != id && Clock::SinceStart() - before.time < kSecondsOfDoubleTap;
}

}  // namespace

void FriendsRequest_LbUserDetails::Describe(Description<FriendsRequest_LbUserDetails>& type) {
  using Self = FriendsRequest_LbUserDetails;
  type.Field("profilePicture", &Self::profilePicture)
      .Field("UserName", &Self::UserName)
      .Field("SloganText", &Self::SloganText)
      .Field("GenderObject", &Self::GenderObject)
      .Field("Online", &Self::Online)
      .Field("Level", &Self::Level)
      .Field("RequestBtn", &Self::RequestBtn)
      .Field("AcceptBtn", &Self::AcceptBtn)
      .Field("RejectBtn", &Self::RejectBtn)
      .Field("RequestSentBtn", &Self::RequestSentBtn)
      .Field("InviteBtn", &Self::InviteBtn)
      .Field("InvitedBtn", &Self::InvitedBtn)
      .Call("BtnClick", &Self::BtnClick)
      .Call("AboutClick", &Self::AboutClick);
}

void FriendsRequest_LbUserDetails::SetData(const UserPtr& record, int index, FriendRequestType type) {
  // The row keeps its former player, so the caller has to hide it, as PlayerListPopup::ShowRow
  // does.
  if (!record) return;
  userDetail = record;
  UserName->SetPlain(ChatWording::Name(*record));
  Level->SetPlain(KovrinExtensionsMethods::ToFormat(record->ReachLevel));
  profilePicture->SetData(record);
  const std::string slogan = ChatWording::Slogan(*record);
  SloganText->SetPlain(slogan);
  // Without a slogan the name moves to the middle of the row.
  SloganText->Object().SetActive(!slogan.empty());
  SetRank(index);
  IsOnline(AllUsers::IsUserOnline(record->ID));
  SetGender(record->Gender);
  // Stays last, because it may hide the row. It never shows a hidden one; the caller activates the
  // row beforehand.
  SetRequestBtns(type);
}

void FriendsRequest_LbUserDetails::SetGender(std::string_view gender) {
  // Without a known gender the sign is hidden, so the theme chosen below doesn't matter then.
  GenderObject->Object().SetActive(!PlayerTexts::IsBlank(gender) && gender != "None");
  GenderObject->SetTheme(gender == "Male" ? 0 : 1);
}

void FriendsRequest_LbUserDetails::IsOnline(bool online) { Online->SetActive(online); }

void FriendsRequest_LbUserDetails::SetRequestBtns(FriendRequestType type) {
  using enum FriendRequestType;
  requestType = type;
  // Relies on the order of the enum. A type after Invited is remembered, but leaves the buttons as
  // they were.
  if (type > Invited) return;
  // An answered request needs no row any more.
  if (type == Accept || type == Reject) return Object().SetActive(false);
  RequestBtn->SetActive(type == Add);
  // AskToAdd is the one state with two buttons, since the player can accept or reject.
  AcceptBtn->SetActive(type == AskToAdd);
  RejectBtn->SetActive(type == AskToAdd);
  RequestSentBtn->SetActive(type == RequestSent);
  InviteBtn->SetActive(type == InviteFBFriend);
  InvitedBtn->SetActive(type == Invited);
}

void FriendsRequest_LbUserDetails::BtnClick(int index) {
  // Comes before the other checks so that every press is recorded, even one that is refused
  // because the player is offline.
  if (IsSlip(GetUserID())) return;
  if (!ChatChecks::IsOnlineElseSay() || !ChatChecks::IsSignedInElseSay()) return;
  GameFriendsManager& friends = *GameFriendsManager::Instance;
  // The number set on each button must match the enum. Values that aren't listed, such as
  // RequestSent, do nothing.
  switch (const auto button = FriendRequestType(index)) {
    case FriendRequestType::Add: return SendRequest();
    case FriendRequestType::Accept:
      return Act(button, "User added", [&](const std::string& id) { return friends.AcceptGameFriendRequest(id); });
    case FriendRequestType::Reject:
      return Act(button, "User removed", [&](const std::string& id) { return friends.DeleteGameFriendRequest(id); });
    case FriendRequestType::InviteFBFriend: return OnButtonClick_Invite();
    default: return;
  }
}

void FriendsRequest_LbUserDetails::SendRequest() {
  GameFriendsManager& friends = *GameFriendsManager::Instance;
  if (GetUserID() == GameFriendsManager::UserID()) return ToastMessageController::Show("It's You!");
  if (friends.IsUserFriend(GetUserID())) return ToastMessageController::Show("friends.already");
  if (friends.IsUserRequested(GetUserID()))
    return ToastMessageController::Show("Request Already Exist! Please Respond To Request!");
  // The row was out of date. It is corrected without sending a second request.
  if (friends.IsAlreadyRequestSent(GetUserID())) return SetRequestBtns(FriendRequestType::RequestSent);
  Act(FriendRequestType::RequestSent, "Request sent",
      [&](const std::string& id) { return friends.SendFriendRequest(id); });
}

void FriendsRequest_LbUserDetails::Act(FriendRequestType outcome, std::string toast, const Change& change) {
  // Both values are copied now: the id because the row may soon show another player, and the type
  // because SetRequestBtns overwrites it.
  const std::string id = GetUserID();
  const FriendRequestType before = requestType;
  // Update the row before the change. `change` may refill the list, and then this row shows another player.
  SetRequestBtns(outcome);
  if (const auto popup = FriendsRequestPopupController::instance) popup->SetRequestType(id, outcome);
  // The answer isn't tied to the life of the row, so the toast appears even if the row is gone.
  // The lambda therefore holds a reference that it tests before use.
  change(id).Then(
      Forever(), [row = Ref<FriendsRequest_LbUserDetails>(this), id, before, outcome, toast](const DeedAnswer& answer) {
        ToastMessageController::Show(FriendsScreens::ToastFor(answer, toast));
        // The row is restored only if the change failed and the row still shows the same player in
        // the state set above. If rejecting A fails after the row has passed to B, B's buttons
        // stay as they are.
        if (answer.IsDone() || !row || row->GetUserID() != id || row->requestType != outcome) return;
        // Accept and Reject have hidden the row, and SetRequestBtns wouldn't show it again.
        row->Object().SetActive(true);
        row->SetRequestBtns(before);
      });
}

void FriendsRequest_LbUserDetails::OnButtonClick_Invite() {
  if (isInviting || !ChatChecks::IsOnlineElseSay() || !ChatChecks::IsSignedInElseSay()) return;
  const UserPtr own = CurrentUser::User();
  if (GetUserID() == own->ID) return ToastMessageController::Show("It's You!");
  // Must come before the comparison of teams. Two players without a team could otherwise count as
  // members of the same one.
  if (PlayerTexts::IsBlank(own->TeamID)) return ToastMessageController::Show("Please create or join the team!");
  if (userDetail->TeamID == own->TeamID) return ToastMessageController::Show("Already In Team!");
  // Blocks further invitations from this row until the answer arrives, even if it shows another
  // player by then.
  isInviting = true;
  GameFriendsManager::Instance->SendTeamInviteToFriend(GetUserID()).Then(this, [this, id = GetUserID()](bool isSent) {
    isInviting = false;
    // The id was captured when the invitation was sent. If the row has changed hands since, its
    // buttons stay, but the toast still reports the result.
    if (isSent && GetUserID() == id) SetRequestBtns(FriendRequestType::Invited);
    ToastMessageController::Show(isSent ? "Friend Invited" : FriendsScreens::kFailed);
  });
}

void FriendsRequest_LbUserDetails::AboutClick() { LBPopupManager::GetOrCreate().OpenAboutProfilePopup(userDetail); }
