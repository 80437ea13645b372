#include "game/services/accounts/profile/NewAboutProfilePopup.h"

#include "engine/cloud/Documents.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/LocalDate.h"
#include "game/deeds/PlayerDeeds.h"
#include "game/ports/CommunityPort.h"
#include "game/ports/FriendsPort.h"
#include "game/ports/TeamsPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/HelperFunctions.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/PopupEffector.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/messages/ConfirmationPopUp.h"

REGISTER(NewAboutProfilePopup);

namespace {

constexpr float kProfileOpenDelay = 0.1f;
constexpr char kNoNetworkTerm[] = "Please Check Your Internet Connection!";

bool IsOnlineAndSignedInElseSay() {
  const bool online = InternetChecker::IsConnectedtoInternet();
  if (online && MyLoginManager::IsLoggedIn()) return true;
  ToastMessageController::Show(online ? "Please log-In first!" : kNoNetworkTerm);
  return false;
}

bool IsNobody(const UserPtr& user) { return !user || PlayerTexts::IsBlank(user->ID); }

std::string NumberOrDashes(int value, int least, int less = 0) {
  return value >= least ? KovrinExtensionsMethods::ToFormat(value - less) : "---";
}

}  // namespace

void NewAboutProfilePopup::Describe(Description<NewAboutProfilePopup>& type) {
  using Self = NewAboutProfilePopup;
  type.Base<GamePopup>()
      .Field("ProfilePic", &Self::ProfilePic)
      .Field("Frame", &Self::Frame)
      .Field("genderImage", &Self::genderImage)
      .Field("zodiacImage", &Self::zodiacImage)
      .Field("TeamIcon", &Self::TeamIcon)
      .Field("newProfile", &Self::newProfile)
      .Field("ProfileNameThemeChanger", &Self::ProfileNameThemeChanger)
      .Field("ProfileName", &Self::ProfileName)
      .Field("UserID", &Self::UserID)
      .Field("LogInDate", &Self::LogInDate)
      .Field("SinceLoginText", &Self::SinceLoginText)
      .Field("LevelText", &Self::LevelText)
      .Field("HelpsMade", &Self::HelpsMade)
      .Field("HelpsReceived", &Self::HelpsReceived)
      .Field("TruckCompleted", &Self::TruckCompleted)
      .Field("SetCompleted", &Self::SetCompleted)
      .Field("CardFound", &Self::CardFound)
      .Field("WinStreak", &Self::WinStreak)
      .Field("Country", &Self::Country)
      .Field("ViewsText", &Self::ViewsText)
      .Field("TeamName", &Self::TeamName)
      .Field("TeamDescription", &Self::TeamDescription)
      .Field("TeamBlock", &Self::TeamBlock)
      .Field("EditBtn", &Self::EditBtn)
      .Field("RemoveBtn", &Self::RemoveBtn)
      .Field("AddBtn", &Self::AddBtn)
      .Field("ChatBtn", &Self::ChatBtn)
      .Field("RequestSentBtn", &Self::RequestSentBtn)
      .Field("Views", &Self::Views)
      .Field("SinceLoginPop", &Self::SinceLoginPop)
      .Field("ViewUsersPop", &Self::ViewUsersPop)
      .Field("DropBtn", &Self::DropBtn)
      .Field("profilePictures", &Self::profilePictures)
      .Field("viewerFaces", &Self::viewerFaces)
      .Call("ClosePopup", &Self::ClosePopup)
      .Call("OnCopyButtonCLick", &Self::OnCopyButtonCLick)
      .Call("EditProfileClick", &Self::EditProfileClick)
      .Call("AddFriendClick", &Self::AddFriendClick)
      .Call("RemoveFriendClick", &Self::RemoveFriendClick)
      .Call("ChatClick", &Self::ChatClick)
      .Call("DropInClick", &Self::DropInClick)
      .Call("ViewsClick", &Self::ViewsClick)
      .Call("ViewClick", &Self::ViewClick)
      .Call("LoginDateClick", &Self::LoginDateClick)
      .Call("TeamIconClick", &Self::TeamIconClick);
}

void NewAboutProfilePopup::OpenPopup(UserPtr record) {
  if (!APIHandler::THIS) return ToastMessageController::Show("It will unlock at level-11");
  if (!IsOnlineAndSignedInElseSay() || IsNobody(record)) return;
  CollapseBubbles();
  user = std::move(record);
  GameDelegates::onUserDataChaged.RemoveAll(this);
  GameDelegates::onUserDataChaged.Add(this, &NewAboutProfilePopup::RefreshProfile);
  Reload();
  onOpen();
}

void NewAboutProfilePopup::OnClose() {
  GamePopup::OnClose();
  changingPlayer.Stop();
  user = nullptr;
  ViewedUserList.clear();
  initalIndex = 0;
  GameDelegates::onUserDataChaged.RemoveAll(this);
  onClose();
}

void NewAboutProfilePopup::Set(Callback<> open, Callback<> close) {
  onOpen = std::move(open);
  onClose = std::move(close);
}

bool NewAboutProfilePopup::CheckCommonConditions() const { return !IsOnlineAndSignedInElseSay() || IsNobody(user); }

void NewAboutProfilePopup::SetUserDetail() {
  if (IsNobody(user)) user = CurrentUser::User();
}

void NewAboutProfilePopup::Reload() {
  SetUserDetail();
  if (!APIHandler::IsLoadedUsersAndTeams()) return;
  if (const UserPtr newest = AllUsers::GetUserDetail(user->ID)) user = newest;
  SetData();
}

void NewAboutProfilePopup::SetData() {
  if (!APIHandler::IsLoadedUsersAndTeams() || !user) return;
  ProfileName->SetPlain(user->DisplayName);
  ProfilePictureController::ShowAvatarAndFrame(*user, ProfilePic.Get(), Frame.Get());
  ProfileNameThemeChanger->SetTheme(user->IsPurchasedCookPass);
  RefreshProfile();

  const DateTime since = user->SinceLoginDate == 0 ? GameUtilities::Now() : DateTime::FromTicks(user->SinceLoginDate);
  for (Text* const label : {LogInDate.Get(), SinceLoginText.Get()})
    label->SetTerm("Playing since", LocalDate::Day(since));
  ShowStatistics();
  const bool isOwn = SPrefs::GetString(DBKeys::Login_UserID) == user->ID;
  Country->SetPlain(Terms::Get(isOwn ? GameUtilities::GetCurrentCountry() : user->Country));
  UserID->SetPlain(Terms::Get("UserID : {0}", {user->ID}));

  const TeamModuleScriptable& pictures = *APIHandler::THIS->teamModuleScriptable;
  genderImage->SetSprite(pictures.GetGenderSprite(user->Gender == "Male" ? 1 : user->Gender == "Female" ? 2 : 0));
  zodiacImage->SetSprite(pictures.GetZodiacSprite(user->ZodiacSigns));
  for (Image* const sign : {genderImage.Get(), zodiacImage.Get()})
    sign->Object().SetActive(sign->GetSprite() != nullptr);
  ShowTeam();
}

// The record holds the level, episode and set that the player is working on. The profile shows how many are finished,
// which is one less.
void NewAboutProfilePopup::ShowStatistics() {
  LevelText->SetPlain(NumberOrDashes(user->ReachLevel, 1, 1));
  HelpsMade->SetPlain(KovrinExtensionsMethods::ToFormat(user->Help));
  HelpsReceived->SetPlain(KovrinExtensionsMethods::ToFormat(user->Request));
  TruckCompleted->SetPlain(NumberOrDashes(user->EpisodeCompleted, 2, 1));
  SetCompleted->SetPlain(NumberOrDashes(user->SetCompleted, 1, 1));
  CardFound->SetPlain(NumberOrDashes(user->CardFound, 1));
  WinStreak->SetPlain(NumberOrDashes(user->MaxWinStreak, SPrefs::GetInt(DBKeys::StreakCount)));
}

void NewAboutProfilePopup::ShowTeam() {
  // Null if the player has no team. Also null if the team isn't loaded: only the best teams are.
  const TeamPtr team = AllTeams::GetTeamDetail(user->TeamID);
  TeamBlock->SetActive(team != nullptr);
  if (!team) return;
  TeamIcon->SetSprite(APIHandler::THIS->teamModuleScriptable->GetTeamIcon(team->TeamIcon));
  TeamName->SetPlain(team->TeamName);
  TeamDescription->SetPlain(PlayerTexts::InReadersLanguage(team->TeamDESC));
}

void NewAboutProfilePopup::RefreshProfile() {
  if (CheckCommonConditions()) return;
  ViewedUserList.clear();
  initalIndex = 0;
  const bool isOwn = user->ID == CurrentUser::User()->ID;
  EditBtn->SetActive(isOwn);
  Views->SetActive(isOwn);
  ShowFriendButtons(isOwn);
  if (isOwn) {
    user = CurrentUser::User();
    UpdateProfileViewUI();
  } else {
    RecordView();
  }
  newProfile->Object().SetActive(user->AvtarPic == 0);
  newProfile->LoadImageUsingTask(ProfilePictureController::PhotoOf(*user));
  ProfileNameThemeChanger->SetTheme(user->IsPurchasedCookPass);
  if (DropBtn) DropBtn->SetActive(false);
}

void NewAboutProfilePopup::ShowFriendButtons(bool isOwn) {
  const bool offered = !isOwn && FriendsPort::Get().isInitialized();
  const bool social = IsFacebookFriends(user->ID);
  const bool friends = social || IsUserFriend();
  ChatBtn->SetActive(offered && friends);
  RemoveBtn->SetActive(offered && friends && !social);
  RequestSentBtn->SetActive(offered && !friends && IsAlreadyRequestSent());
  AddBtn->SetActive(offered && !friends && !IsAlreadyRequestSent());
}

bool NewAboutProfilePopup::IsUserFriend() const { return FriendsPort::Get().IsFriend(user->ID); }

bool NewAboutProfilePopup::IsAlreadyRequestSent() const { return FriendsPort::Get().HasRequestTo(user->ID); }

bool NewAboutProfilePopup::IsFacebookFriends(const std::string& userId) {
  return userId != SPrefs::GetString(DBKeys::Login_UserID) && HelperFunctions::IsSocialFriend(userId);
}

std::vector<std::string> NewAboutProfilePopup::GetViewsUserList(std::string_view idString, std::string_view ownerId) {
  OrderedSet<std::string> ids;
  for (const std::string& id : PlayerTexts::SplitIds(idString)) {
    if (!id.empty() && id != ownerId) ids.insert(id);
  }
  return {ids.begin(), ids.end()};
}

std::string NewAboutProfilePopup::AddViewedUser(const std::string& OldString, const std::string& ViewedUserID) {
  if (OldString.empty()) return ViewedUserID;
  const bool known = std::ranges::count(PlayerTexts::SplitIds(OldString), ViewedUserID) > 0;
  return known ? OldString : Concat(OldString, ",", ViewedUserID);
}

void NewAboutProfilePopup::RecordView() {
  if (!CurrentUser::IsCurrentUserLoaded() || APIHandler::IsSwitchedOff()) return;
  const std::string viewers = AddViewedUser(user->ViewedUsers, CurrentUser::User()->ID);
  if (std::exchange(user->ViewedUsers, viewers) != viewers)
    CloudErrors::LogIfFailed(Documents::Do(PlayerDeeds::RecordProfileView(user->ID)), "a profile's visitor");
}

void NewAboutProfilePopup::UpdateProfileViewUI() {
  const size_t views = GetViewsUserList(user->ViewedUsers, user->ID).size();
  ViewsText->SetPlain(views > 0 ? KovrinExtensionsMethods::ToFormat(views) : "-");
  FindViewers();
  if (!ViewedUserList.empty()) initalIndex = Random::Range(0, int(ViewedUserList.size()));
  ShowViewers(viewerFaces);
}

void NewAboutProfilePopup::FindViewers() {
  ViewedUserList.clear();
  for (const std::string& id : GetViewsUserList(user->ViewedUsers, user->ID)) {
    if (const UserPtr viewer = AllUsers::GetUserDetail(id)) ViewedUserList.push_back(viewer);
  }
}

void NewAboutProfilePopup::ShowViewers(const std::vector<Ref<ProfilePictureController>>& slots) {
  for (size_t i = 0; i < slots.size(); ++i) {
    slots[i]->Object().SetActive(i < ViewedUserList.size());
    if (i < ViewedUserList.size()) slots[i]->SetData(ViewedUserList[GetViewIndex(i)]);
  }
}

void NewAboutProfilePopup::ViewsClick() {
  if (CheckCommonConditions()) return;
  FindViewers();
  if (ViewedUserList.empty()) return;
  ShowViewers(profilePictures);
  OpenViewPopup();
}

void NewAboutProfilePopup::ViewClick(int index) {
  if (ViewedUserList.empty() || index < 0 || changingPlayer) return;
  changingPlayer = Run(WaitForOpen(ViewedUserList[GetViewIndex(index)]));
}

Routine NewAboutProfilePopup::WaitForOpen(UserPtr record) {
  OpenCloseEffector->PlayPopCloseEffect();
  co_await UnscaledSeconds(kProfileOpenDelay);
  OpenCloseEffector->PlayPopOpenEffect();
  OpenPopup(record);
}

void NewAboutProfilePopup::OpenViewPopup() {
  ViewUsersPop->SetActive(true);
  PlayBubble(*ViewUsersPop);
}

void NewAboutProfilePopup::PlayBubble(GameObject& bubble) {
  constexpr float kDelay = 0.12f;
  constexpr float kHold = 1;
  CollapseBubbles();
  const auto scale = [&](float to, float seconds) { return Tween::Scale(bubble, to, seconds).SetEase(Ease::Linear); };
  s = Tween::Sequence(this).SetUnscaled().Interval(kDelay);
  s.Append(scale(1.3f, 0.15f)).Append(scale(1, 0.1f)).Interval(kHold).Append(scale(0, 0.12f));
}

void NewAboutProfilePopup::CollapseBubbles() {
  s.Kill();
  SinceLoginPop->SetLocalScale(0);
  ViewUsersPop->SetLocalScale(0);
}

void NewAboutProfilePopup::OnCopyButtonCLick() {
  if (!user) return;
  GameUtilities::CopyToClipboard(user->ID);
  ToastMessageController::Show("User ID copied");
}

void NewAboutProfilePopup::EditProfileClick() {
  if (CheckCommonConditions()) return;
  isActive = true;
  ClosePopup();
  CommunityPort::Get().EditProfileOn(*PopupManager);
}

void NewAboutProfilePopup::OnIfProfileActive() {
  if (!std::exchange(isActive, false)) return;
  SetUserDetail();
  RefreshProfile();
}

void NewAboutProfilePopup::AddFriendClick() {
  if (CheckCommonConditions()) return;
  if (FriendsPort::Get().HasRequestFrom(user->ID))
    return ToastMessageController::Show("Request Already Exist! Please Respond To Request!");
  FollowFriendChange(FriendsPort::Get().SendFriendRequest(user->ID), Terms::Get("Request sent"));
}

// Asks for confirmation first, because this also deletes the chat with the friend, for both players.
void NewAboutProfilePopup::RemoveFriendClick() {
  if (CheckCommonConditions()) return;
  ConfirmationPopUp::Ask(Terms::Get("profile.remove.ask"), {this, [this, id = user->ID] {
                                                              if (user && user->ID == id) RemoveFriend();
                                                            }});
}

void NewAboutProfilePopup::RemoveFriend() {
  if (CheckCommonConditions()) return;
  FollowFriendChange(FriendsPort::Get().RemoveFriend(user->ID),
                     Terms::Get("{0} has been removed", {user->DisplayName}));
}

// Updates the buttons at once, and again when the database has answered. If the change has failed, the list of friends
// is as before, and so are the buttons.
void NewAboutProfilePopup::FollowFriendChange(const Promise<bool>& change, std::string toast) {
  ShowFriendButtons(false);
  change.Then(Forever(), [popup = Ref<NewAboutProfilePopup>(this), id = user->ID, toast](bool isWritten) {
    isWritten ? ToastMessageController::Show(toast, false) : CloudErrors::ShowToast(CloudResult::Failed);
    if (popup && popup->user && popup->user->ID == id) popup->ShowFriendButtons(false);
  });
}

void NewAboutProfilePopup::ChatClick() {
  if (CheckCommonConditions()) return;
  FriendsPort::Get().ShowChat(std::string(user->ID));
  ClosePopup();
}

void NewAboutProfilePopup::TeamIconClick() {
  if (user) TeamsPort::Get().ShowTeam(std::string(user->TeamID));
}
