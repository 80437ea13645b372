/*
 * Fills a ranked row for a friend from the social network, and handles taps on the profile and the
 * chat button. SetData turns the network id into a game record, lets the base class draw it, and
 * then sets rank and name. The chat button first tries to open the chat, and if that fails starts
 * a routine that asks for the friendship. The tap handlers use the stored record, so SetData must
 * have found one before.
 */
#include "game/social/friends/rows/FriendsPlayerDetails.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/FBUserData.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"

REGISTER(FriendsPlayerDetails);

void FriendsPlayerDetails::Describe(Description<FriendsPlayerDetails>& type) {
  using Self = FriendsPlayerDetails;
  type.Base<FriendRow>()
      .Field("mainUIParent", &Self::mainUIParent)
      .Field("rankText", &Self::rankText)
      .Field("highestRankBlock", &Self::highestRankBlock)
      .Field("rankSprites", &Self::rankSprites)
      .Field("DisplayName", &Self::DisplayName)
      .Field("GoldenName", &Self::GoldenName)
      .Call("AboutUserClick", &Self::AboutUserClick)
      .Call("OnButtonClick_ChatWithUser", &Self::OnButtonClick_ChatWithUser);
}

void FriendsPlayerDetails::SetData(const FBFriendData& entry, int position, SelectPopup selectPopup) {
  index = position;
  // An entry with a blank id keeps its row but hides the content. An id without a game record
  // switches off the whole row below, and SetData doesn't switch it on again.
  mainUIParent->SetActive(!PlayerTexts::IsBlank(entry.id));
  if (!mainUIParent->IsActive()) return;
  const UserPtr own = CurrentUser::User();
  const UserPtr record = entry.id == own->FBUserID ? own : UserManager::GetUserFromFBUserId(entry.id);
  if (!record) return Object().SetActive(false);

  currentPopup = selectPopup;
  ShowPlayer(record);
  SetRank(position + 1);
  for (const Ref<Text>& name : {DisplayName, GoldenName}) {
    name->SetPlain(ChatWording::Name(*record));
    // Shows exactly one of the two texts. With the pass, GoldenName compares true with true and is
    // shown, while DisplayName compares false with true and is hidden. Without the pass it is the
    // other way round.
    name->Object().SetActive((name == GoldenName) == record->IsPurchasedCookPass);
  }
  MsgBtn->SetActive(record->ID != own->ID);
}

// Ranks start at 1, and a smaller one would read before the first sprite. With three sprites,
// ranks 1 to 3 show sprites 0 to 2, while rank 4 has index 3 and shows its number.
void FriendsPlayerDetails::SetRank(int rank) {
  index = rank - 1;
  const bool hasBadge = index < std::ssize(rankSprites);
  rankText->SetPlain(Concat(rank));
  rankText->Object().SetActive(!hasBadge);
  highestRankBlock->Object().SetActive(hasBadge);
  if (hasBadge) highestRankBlock->SetSprite(rankSprites[index]);
  Object().SetSibling(index);
}

bool FriendsPlayerDetails::IsOwnElseSay() const {
  const bool isOwn = MyLoginManager::IsLoggedIn() && userDetail->ID == GameFriendsManager::UserID();
  if (isOwn) ToastMessageController::Show("This is You!");
  return isOwn;
}

void FriendsPlayerDetails::AboutUserClick() {
  // The popup is checked first, so in AboutJoinTeamPopup a tap does nothing, and the player's own
  // row shows no toast there.
  if (currentPopup != SelectPopup::AboutJoinTeamPopup && !IsOwnElseSay()) FriendsScreens::ShowAboutUser(userDetail);
}

void FriendsPlayerDetails::OnButtonClick_ChatWithUser() {
  // The order matters: OpenChat already opens the chat if it can, so the routine starts only when
  // it couldn't. A press while the routine runs is ignored.
  if (IsOwnElseSay() || OpenChat() || newGameFriendAddRoutine) return;
  newGameFriendAddRoutine = Run(WaitForGameFriendShipDataToCreate());
}

Routine FriendsPlayerDetails::WaitForGameFriendShipDataToCreate() {
  constexpr int kSecondsOfLoader = 12;
  ProcessInputBlocker::Instance->OpenProcessLoader();
  GameFriendsManager& friends = *GameFriendsManager::Instance;
  const DeedAnswer answer = (co_await friends.AddNewGameFriend(userDetail->ID)).value_or(DeedAnswer());
  // The chat may not open at once after the friendship exists, so this tries up to 12 times, a
  // second apart. If only a request was sent, the two aren't friends and the loop is skipped. Both
  // ways out of the routine close the loader.
  for (int second = 0; friends.IsUserFriend(userDetail->ID) && second < kSecondsOfLoader; ++second) {
    if (OpenChat()) co_return ProcessInputBlocker::Instance->CloseProcessLoader();
    co_await UnscaledSeconds(1);
  }
  ProcessInputBlocker::Instance->CloseProcessLoader();
  // A friend whose chat never opened also ends up here. That is why the failure text is passed
  // where other callers pass their success text.
  ToastMessageController::Show(friends.IsAlreadyRequestSent(userDetail->ID)
                                   ? "Request sent"
                                   : FriendsScreens::ToastFor(answer, FriendsScreens::kFailed));
}
