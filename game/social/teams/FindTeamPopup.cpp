#include "game/social/teams/FindTeamPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/List.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/HelperFunctions.h"
#include "game/shell/localisation/TextSearch.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/leaderboards/TopTeam_LBTeamDetail.h"
#include "game/social/teams/JoinTeam_LBTeamDetail.h"
#include "game/social/teams/TeamViews.h"

REGISTER(FindTeamPopup);

void FindTeamPopup::Describe(Description<FindTeamPopup>& type) {
  type.Base<PopupView>()
      .Field("scrollView", &FindTeamPopup::scrollView)
      .Field("topTeamTemplate", &FindTeamPopup::topTeamTemplate)
      .Field("jointeamPlayerTemplate", &FindTeamPopup::jointeamPlayerTemplate)
      .Field("SearchBtn", &FindTeamPopup::SearchBtn)
      .Field("FindNameInputField", &FindTeamPopup::FindNameInputField)
      .Field("NoRecordFound", &FindTeamPopup::NoRecordFound)
      .Call("SearchClick", &FindTeamPopup::SearchClick);
}

bool FindTeamPopup::IsSubStringExist(std::string_view fullName, std::string_view substr) {
  return IsFoundIn(fullName, substr);
}

void FindTeamPopup::OnCreated() {
  THIS = this;
  scrollView->SetSource({.count = [this] { return int(shown.size()); },
                         .fill = [this](GameObject& cell, int index) { SetCell(cell, index); },
                         .kind = [this](int) { return isChooseTopTeams ? topTeamTemplate : jointeamPlayerTemplate; }});
}

void FindTeamPopup::Show() {
  PopupView::Show();
  FindNameInputField->SetText("");
  NoRecordFound->SetActive(false);
  Tween::After(this, animationduration, &FindTeamPopup::SearchClick);
}

void FindTeamPopup::SetData(const std::vector<TeamPtr>& teamList, bool chooseTopTeams) {
  isChooseTopTeams = chooseTopTeams;
  teams = HelperFunctions::SortingccordingToReachLevel(teamList);
  std::erase_if(teams, [this](const TeamPtr& team) {
    return !isChooseTopTeams && (team->RequiredLevel > CurrentUser::User()->ReachLevel || team->Member == 0);
  });
  Filter();
}

void FindTeamPopup::Filter() {
  shown.clear();
  const std::string_view wanted = Strings::Trim(FindNameInputField->GetText());
  for (int place = 0; place < std::ssize(teams); ++place) {
    if (IsSubStringExist(teams[place]->TeamName, wanted)) shown.push_back(place);
  }
  scrollView->Reload(List::KeepPlace);
}

void FindTeamPopup::SearchClick() {
  Filter();
  NoRecordFound->SetActive(shown.empty());
  if (shown.empty()) return ToastMessageController::Show("Please Enter Valid Name!");
  SetScroll();
}

void FindTeamPopup::SetScroll() { scrollView->ShowItem(0, 0, animationduration); }

void FindTeamPopup::FlusData() {
  teams.clear();
  shown.clear();
  if (scrollView) scrollView->Reload();
}

void FindTeamPopup::SetCell(GameObject& cell, int index) {
  const int place = shown[index];
  if (isChooseTopTeams) return cell.Get<TopTeam_LBTeamDetail>()->SetData(teams[place], place);
  cell.Get<JoinTeam_LBTeamDetail>()->SetData(teams[place], place);
}
