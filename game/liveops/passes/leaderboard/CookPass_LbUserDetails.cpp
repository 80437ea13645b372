#include "game/liveops/passes/leaderboard/CookPass_LbUserDetails.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/time/DurationText.h"
#include "game/liveops/common/RankingRow.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/screen/ViewTeamButtonController.h"

REGISTER(CookPass_LbUserDetails);

void CookPass_LbUserDetails::Describe(Description<CookPass_LbUserDetails>& type) {
  using Self = CookPass_LbUserDetails;
  type.Field("Slogan", &Self::Slogan)
      .Field("TeamBlock", &Self::TeamBlock)
      .Field("Team_icon", &Self::Team_icon)
      .Field("VipTag", &Self::VipTag)
      .Field("CookPassTime", &Self::CookPassTime)
      .Field("GenderObj", &Self::GenderObj)
      .Call("OnClick", &Self::OnClick);
}

std::string CookPass_LbUserDetails::GetPassedTime(DateTime startDate, DateTime endDate) {
  const TimeSpan span = endDate - startDate;
  return span < TimeSpan::FromSeconds(1) ? "" : DurationText::Passed(span);
}

void CookPass_LbUserDetails::SetData(const UserPtr& user, int index) {
  userDetail = user;
  const bool isMine = user->ID == CurrentUser::User()->ID;
  Object().Get<RankingRow>()->Show(user, index, user->SeasonPassCollectedKeyCount, isMine);
  // RankingRow shows no picture for a player without an id, so show it here. Players without an account have no id.
  if (user->ID.empty()) Object().GetFirstBelow<ProfilePictureController>()->SetData(user);
  VipTag->SetActive(user->IsVIP);
  SetGender(user->Gender);
  SetSlogon(user->Slogan);
  SetCookPassTime();
}

void CookPass_LbUserDetails::SetGender(std::string_view gender) {
  GenderObj->Object().SetActive(!PlayerTexts::IsBlank(gender) && gender != "None");
  GenderObj->SetTheme(gender == "Male" ? 0 : 1);
}

void CookPass_LbUserDetails::SetSlogon(std::string_view slogan) {
  const TeamPtr team = AllTeams::GetTeamDetail(userDetail->TeamID);
  const bool hasSlogan = !PlayerTexts::IsBlank(slogan);
  TeamBlock->SetActive(hasSlogan || team);
  TeamBlock->GetAbove<Button>()->SetInteractable(true);
  Team_icon->Object().SetActive(team != nullptr);
  if (team) Team_icon->SetSprite(APIHandler::THIS->teamModuleScriptable->GetTeamIcon(team->TeamIcon));
  Slogan->SetPlain(!hasSlogan && team ? team->TeamName : PlayerTexts::InReadersLanguage(slogan));
}

void CookPass_LbUserDetails::SetCookPassTime() {
  const std::optional<DateTime> start = DateTime::Parse(userDetail->SeasonPassStartTime);
  const std::optional<DateTime> end = DateTime::Parse(userDetail->SeasonPassCompleteTime);
  const bool isComplete = userDetail->SeasonPassCollectedKeyCount > 0 && start && end;
  const std::string time = isComplete ? GetPassedTime(*start, *end) : "";
  CookPassTime->SetPlain(time.empty() ? "" : Terms::Get("Completed in: ", {time}));
}

void CookPass_LbUserDetails::OnClick() {
  if (!GameUtilities::IsLoggedIn()) return ToastMessageController::Show("Please log-In first!");
  if (AllTeams::GetTeamDetail(userDetail->TeamID)) {
    ViewTeamButtonController::Show(userDetail->TeamID, Team_icon->Object());
  }
}
