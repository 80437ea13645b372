/*
 * Finds new friend requests by comparing the manager's list with a static list of seen ones, and
 * shows a notice for one of them. The start, each change of the friends data and each load of
 * players lead to AnnounceNewRequest, which updates the seen list and passes the first new request
 * to OnShowPopUp. From then on a routine pops the notice in and out until OnHidePopUp stops it.
 * The buttons send the player's answer to the manager, and the next change of the data removes the
 * letter of an answered request.
 */
#include "game/social/friends/requests/PlaymateFriendsNotificationPopUp.h"

#include "engine/draw/text/Markup.h"
#include "engine/motion/Tween.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Device.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/hud/panels/SceneButtonsUIController.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/turns/Turns.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/friends/requests/FriendsRequestPopupController.h"
#include "game/social/inbox/InboxHandler.h"

REGISTER(PlaymateFriendsNotificationPopUp);

namespace {

// The maximum number of notices a day. Otherwise many strangers could keep covering the main screen. The badge still
// counts all requests.
constexpr int kMaxNoticesOfADay = 10;

struct Notices {
  int64_t day = 0;
  int count = 0;
};
PerApp<Notices> notices;

bool TakeNotice() {
  // The integer division drops the time of day, so all moments of one day give the same number. On
  // another day the whole struct is replaced, which also sets the count back to 0.
  const int64_t day = GameFriendsManager::Now().Ticks() / TimeSpan::kTicksPerDay;
  if (notices->day != day) *notices = {day};
  // Every call uses up one notice, even when the answer is no. The tenth call of a day still
  // returns true, the eleventh returns false.
  return ++notices->count <= kMaxNoticesOfADay;
}

}  // namespace

void PlaymateFriendsNotificationPopUp::Describe(Description<PlaymateFriendsNotificationPopUp>& type) {
  using Self = PlaymateFriendsNotificationPopUp;
  type.Inject(&Self::popupManager)
      .Field("popUpTargetUIObject", &Self::popUpTargetUIObject)
      .Field("genderSet", &Self::genderSet)
      .Field("userNameText", &Self::userNameText)
      .Field("profilePictureController", &Self::profilePictureController)
      .Call("OnHidePopUp", &Self::OnHidePopUp)
      .Call("OnButtonClick_Accept", &Self::OnButtonClick_Accept)
      .Call("OnButtonClick_Reject", &Self::OnButtonClick_Reject)
      .Call("OnButtonClick_TapOnUserProfile", &Self::OnButtonClick_TapOnUserProfile)
      .Call("OnButtonClick_OnRequestPopupOpen", &Self::OnButtonClick_OnRequestPopupOpen);
}

void PlaymateFriendsNotificationPopUp::OnEnabled() {
  GameFriendsManager::onGameFriendsDataChanged.AddWhileEnabled(this,
                                                               &PlaymateFriendsNotificationPopUp::OnFriendsChanged);
  GameFriendsManager::onPlayersLoaded.AddWhileEnabled(this, [this] { AnnounceNewRequest(); });
  // Empties the list but leaves the optional set. EnsureSeenList therefore fills it again only
  // when the user id differs from `seenBy`.
  GameDelegates::onLogout.AddWhileEnabled(this, [] {
    if (gameFriendRequests) gameFriendRequests->clear();
  });
}

void PlaymateFriendsNotificationPopUp::OnStart() { RunAlways(BeginWithManager()); }

// Fills the list of seen requests as soon as the manager is ready. Players without a friends document get no change
// event at the start. Without this, the list would be filled when their first request arrives. That request would then
// count as seen, and never be announced.
Routine PlaymateFriendsNotificationPopUp::BeginWithManager() {
  co_await Until([] { return GameFriendsManager::Instance && GameFriendsManager::Instance->isInitialized; });
  AnnounceNewRequest();
}

bool PlaymateFriendsNotificationPopUp::EnsureSeenList() {
  // The manager must exist when this is called; only its initialisation is checked here.
  const GameFriendsManager& friends = *GameFriendsManager::Instance;
  if (!friends.isInitialized) return false;
  // If player B signs in after player A, `seenBy` still holds A's id. The list is then replaced by
  // B's present requests, and none of those is announced.
  if (!gameFriendRequests || seenBy != GameFriendsManager::UserID()) {
    gameFriendRequests = friends.userGameFriendsData.gameFriendRequests;
    seenBy = GameFriendsManager::UserID();
  }
  return true;
}

bool PlaymateFriendsNotificationPopUp::HasPendingRequest() {
  // EnsureSeenList comes last because it may fill the list, which should happen only for a
  // signed-in player. Its success also guarantees that the optional dereferenced below has a
  // value.
  if (!APIHandler::IsLoadedUsersAndTeams() || !MyLoginManager::IsLoggedIn() || !EnsureSeenList()) return false;
  // The list can also hold requests that the player sent. Those don't wait for the player's
  // answer, so they are left out.
  return std::ranges::any_of(*gameFriendRequests, [](const auto& request) { return request.sentFromUser != seenBy; });
}

void PlaymateFriendsNotificationPopUp::OnFriendsChanged() {
  DropAnsweredMail();
  // This change may only have deleted a request whose sender's account is gone. That must not close the notice about
  // another request.
  const bool mayBeTidying = hasUnknownSender;
  // This call overwrites `hasUnknownSender`, which is why the old value was copied first. After
  // true nothing is hidden: either the new request has replaced the notice, or the limit of the
  // day was reached and the old notice stays.
  if (AnnounceNewRequest()) return;
  const bool isOpen =
      popUpGameFriendRequest && GameFriendsManager::Instance->IsUserRequested(popUpGameFriendRequest->sentFromUser);
  // The notice stays only if an unknown sender was waiting before and the shown request is still
  // open. Suppose A's notice is up and the request of the unknown B disappears: A's notice stays.
  // Had no sender been unknown, any change without a new request would hide it.
  if (!mayBeTidying || !isOpen) OnHidePopUp();
}

// Builds the seen list anew from the present requests, so those that are gone drop out of it. Take
// A as seen, B as new with a loaded record, and C as new without one. The list becomes A and B, B
// is announced, and C is tried again at the next call. The result tells whether a new request was
// found, not whether a notice appeared.
bool PlaymateFriendsNotificationPopUp::AnnounceNewRequest() {
  if (!EnsureSeenList()) return false;
  std::vector<GameFriendRequest> seen;
  std::optional<GameFriendRequest> first;
  for (const GameFriendRequest& request : GameFriendsManager::Instance->userGameFriendsData.gameFriendRequests) {
    const bool isNew = request.sentFromUser != seenBy &&
                       !GameFriendsUtilities::DoesGameFriendRequestExist(*gameFriendRequests, request);
    // The sender's record is still being loaded. The request stays new until then; `onPlayersLoaded` announces it.
    if (isNew && !AllUsers::GetUserDetail(request.sentFromUser)) continue;
    if (isNew && !first) first = request;
    seen.push_back(request);
  }
  // In the example above 2 is less than 3, so a sender is still unknown. Only skipped requests can
  // make the new list shorter.
  hasUnknownSender = seen.size() < GameFriendsManager::Instance->userGameFriendsData.gameFriendRequests.size();
  // Replaced after the loop, because the loop compares each request with the old list.
  gameFriendRequests = std::move(seen);
  // `first` is tested before TakeNotice, so that a call without a new request doesn't use up a
  // notice. Beyond the limit the request still counts as seen, and gets no letter either.
  if (first && TakeNotice()) OnShowPopUp(*first);
  return first.has_value();
}

void PlaymateFriendsNotificationPopUp::OnShowPopUp(const GameFriendRequest& request) {
  // Stored first, because SetUI and AddInboxMail read the request from this field.
  popUpGameFriendRequest = request;
  isAnswered = false;
  // Answer may have scheduled a hide for the previous notice. If it stayed pending, it would take
  // the new one away within a fraction of a second.
  Tween::KillAll(this);
  SetUI();
  AddInboxMail();
  standing.Stop();
  standing = Run(StandWithHud());
}

// Shows the notice until it is answered. Hides it while the main screen's buttons are hidden, as in story scenes, and
// while something else has its turn on the main screen (Turns).
Routine PlaymateFriendsNotificationPopUp::StandWithHud() {
  // If there is no button controller, the buttons count as visible.
  const auto mustWait = [] {
    const SceneButtonsUIController* const hud = SceneButtonsUIController::Instance;
    return (hud && hud->IsAllUIButtonHidden()) || Turns::HasAnyTurn();
  };
  // The loop has no exit of its own. It ends when `standing` is stopped, and since that can happen
  // while the notice is visible, OnHidePopUp pops it out itself.
  while (true) {
    co_await While(mustWait);
    FriendsScreens::PopIn(*popUpTargetUIObject);
    co_await Until(mustWait);
    FriendsScreens::PopOut(*popUpTargetUIObject);
  }
}

void PlaymateFriendsNotificationPopUp::OnHidePopUp() {
  standing.Stop();
  if (popUpTargetUIObject->IsActive()) FriendsScreens::PopOut(*popUpTargetUIObject);
}

void PlaymateFriendsNotificationPopUp::SetUI() {
  const UserPtr sender = AllUsers::GetUserDetail(popUpGameFriendRequest->sentFromUser);
  // AnnounceNewRequest passes only senders whose record is loaded. For any other caller a missing
  // record leaves the previous name and picture in place.
  if (!sender) return;
  if (genderSet) genderSet->SetTheme(sender->Gender == "Male" ? 0 : 1);
  if (userNameText) userNameText->SetPlain(ChatWording::Name(*sender));
  profilePictureController->SetData(sender);
}

void PlaymateFriendsNotificationPopUp::AddInboxMail() const {
  const UserPtr sender = AllUsers::GetUserDetail(popUpGameFriendRequest->sentFromUser);
  if (!sender || !InboxHandler::instance) return;
  InboxMessage note;
  note.messageSendTime = GameFriendsManager::Now().Ticks();
  note.messageText = Terms::Get("friends.request.mail", {Markup::Literal(ChatWording::Name(*sender))});
  note.version = Device::Current().appVersion;
  note.sendTo = {InboxHandler::patchNoteIdAndroidKey};
  InboxHandler::instance->AddMessage(note);
  // The exact text is kept because DropNote gets the text to identify the letter. Building it
  // again later could give another text if the sender's name had changed.
  mail[sender->ID] = note.messageText;
}

void PlaymateFriendsNotificationPopUp::DropAnsweredMail() {
  std::erase_if(mail, [](const auto& entry) {
    // Goes by the manager's data and not by the buttons of this notice, so a request answered
    // elsewhere loses its letter too. Returning false keeps the entry.
    if (GameFriendsManager::Instance->IsUserRequested(entry.first)) return false;
    if (InboxHandler::instance) InboxHandler::instance->DropNote(entry.second);
    return true;
  });
}

void PlaymateFriendsNotificationPopUp::OnButtonClick_Accept() {
  // The lambda can't capture anything, because Answer takes a plain function pointer. The sender's
  // id therefore comes in as an argument.
  Answer([](const std::string& id) { return GameFriendsManager::Instance->AcceptGameFriendRequest(id); },
         "Friend Request Accepted!");
}

void PlaymateFriendsNotificationPopUp::OnButtonClick_Reject() {
  Answer([](const std::string& id) { return GameFriendsManager::Instance->DeleteGameFriendRequest(id); },
         "Friend Request Rejected!");
}

void PlaymateFriendsNotificationPopUp::Answer(Promise<DeedAnswer> (*change)(const std::string&), std::string toast) {
  constexpr float kSecondsToHide = 0.2f;
  // The connection is checked before `isAnswered` is set, so a press while offline can be
  // repeated. After an accepted press, further ones do nothing until OnShowPopUp clears the flag.
  if (isAnswered || !ChatChecks::IsOnlineElseSay()) return;
  isAnswered = true;
  // The notice hides after 0.2 seconds without waiting for the result, which the player learns
  // from the toast.
  Tween::After(this, kSecondsToHide, &PlaymateFriendsNotificationPopUp::OnHidePopUp);
  if (!popUpGameFriendRequest) return ToastMessageController::Show(FriendsScreens::kFailed);
  change(popUpGameFriendRequest->sentFromUser).Then(this, [toast](const DeedAnswer& answer) {
    ToastMessageController::Show(FriendsScreens::ToastFor(answer, toast));
  });
}

void PlaymateFriendsNotificationPopUp::OnButtonClick_TapOnUserProfile() {
  if (!popUpGameFriendRequest) return;
  if (const UserPtr sender = AllUsers::GetUserDetail(popUpGameFriendRequest->sentFromUser))
    FriendsScreens::ShowAboutUser(sender);
}

void PlaymateFriendsNotificationPopUp::OnButtonClick_OnRequestPopupOpen() {
  OnHidePopUp();
  FriendsRequestPopupController::ShowOn(*popupManager);
}
