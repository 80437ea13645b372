#include "game/social/teams/AboutUserPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/teams/AboutJoinTeamPopup.h"

REGISTER(AboutUserPopup);

namespace {

std::string Masked(const std::string& id) {
  constexpr int kShownOfId = 5;
  return Utf16Length(id) > kShownOfId ? CutToUtf16Length(id, kShownOfId) + "*******" : id;
}

}  // namespace

void AboutUserPopup::FieldAboutUserData::Describe(Description<FieldAboutUserData>& type) {
  using Self = FieldAboutUserData;
  type.Field("ID", &Self::ID)
      .Field("DisplayName", &Self::DisplayName)
      .Field("Country", &Self::Country)
      .Field("ReachLevel", &Self::ReachLevel)
      .Field("TeamID", &Self::TeamID)
      .Field("Help", &Self::Help)
      .Field("AvtarPic", &Self::AvtarPic)
      .Field("AvtarFrame", &Self::AvtarFrame)
      .Field("photo", &Self::photo)
      .Field("RequestHeart", &Self::RequestHeart);
}

void AboutUserPopup::AboutTeamTab::Describe(Description<AboutTeamTab>& type) {
  type.Base<TeamTabClass>()
      .Field("descriptiontextbox", &AboutTeamTab::descriptiontextbox)
      .Field("IsShow", &AboutTeamTab::IsShow)
      .Field("Parent", &AboutTeamTab::Parent)
      .Field("ViewBtn", &AboutTeamTab::ViewBtn);
}

void AboutUserPopup::Describe(Description<AboutUserPopup>& type) {
  type.Base<PopupView>()
      .Field("userData", &AboutUserPopup::userData)
      .Field("teamTab", &AboutUserPopup::teamTab)
      .Call("ShowTeamDetail", &AboutUserPopup::ShowTeamDetail);
}

void AboutUserPopup::SetData(const UserPtr& user) {
  using namespace TeamViews;
  if (MyLoginManager::IsLoggedIn() && CurrentUser::IsCurrentUserLoaded() && user->ID == CurrentUser::User()->ID) {
    user->Country = GameUtilities::GetCurrentCountry();
    AllUsers::AddOrUpdateUserToAllUser(user);
  }
  userDetail = user;
  ShowText(userData.ID, Masked(user->ID));
  ShowNumber(userData.ReachLevel, user->ReachLevel);
  ShowText(userData.Country, Terms::Get(user->Country));
  ShowText(userData.DisplayName, user->DisplayName);
  ShowNumber(userData.Help, user->Help);
  ShowNumber(userData.RequestHeart, user->Request);
  const TeamModuleScriptable& pictures = *APIHandler::THIS->teamModuleScriptable;
  userData.AvtarPic->SetSprite(pictures.GetAvatarSprite(user->AvtarPic));
  userData.AvtarFrame->SetSprite(pictures.GetFrameSprite(TeamModuleScriptable::FrameOf(*user)));
  const std::string photo = ProfilePictureController::PhotoOf(*user);
  userData.photo->Object().SetActive(!photo.empty());
  userData.photo->LoadImageUsingTask(photo);
  ShowTeam();
}

void AboutUserPopup::ShowTeam() {
  using namespace TeamViews;
  getTeamdetail = AllTeams::GetTeamDetail(userDetail->TeamID);
  ShowText(userData.TeamID, getTeamdetail ? userDetail->TeamID : "---");
  SetShown(teamTab.Parent, getTeamdetail && teamTab.IsShow);
  SetShown(teamTab.ViewBtn, getTeamdetail != nullptr);
  if (!getTeamdetail) return;
  ShowText(teamTab.nametextbox, getTeamdetail->TeamName);
  ShowText(teamTab.descriptiontextbox, PlayerTexts::InReadersLanguage(getTeamdetail->TeamDESC));
  ShowBadge(teamTab.img, getTeamdetail->TeamIcon);
}

void AboutUserPopup::ShowTeamDetail() {
  if (!getTeamdetail) return;
  if (getTeamdetail->TeamID == CurrentUser::User()->TeamID) return ToastMessageController::Show("It's Your Team!");
  // Close this popup first. The team's popup may already be open below it, and would stay hidden there.
  Close();
  AboutJoinTeamPopup::OpenFor(getTeamdetail);
}
