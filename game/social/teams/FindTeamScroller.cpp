#include "game/social/teams/FindTeamScroller.h"

#include <charconv>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "game/core/guards/ImmidiateClickDetect.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamManager.h"

REGISTER(FindTeamScroller);

namespace {

constexpr size_t kMaxSuggestions = 100;
constexpr float kClickGateSeconds = 2;

// Searches the database. A number is taken as a team's id, and leading zeros are ignored. Anything else must be the
// whole name of a team.
Promise<std::vector<TeamPtr>> AskCloudFor(std::string_view keyword) {
  const std::string_view bare = Strings::Trim(keyword);
  int64_t id = 0;
  const auto [end, error] = std::from_chars(bare.data(), bare.data() + bare.size(), id);
  if (error == std::errc() && end == bare.data() + bare.size()) {
    return TeamManager::GetTeamFromServerByTeamID(Concat(id)).Then(Forever(), [](const TeamPtr& team) {
      return std::vector<TeamPtr>(team ? 1 : 0, team);
    });
  }
  return TeamManager::GetTeamsFromServerByTeamName(std::string(bare));
}

bool IsNumber(std::string_view keyword) {
  return Strings::Trim(keyword).find_first_not_of("0123456789") == std::string_view::npos;
}

}  // namespace

void FindTeamScroller::Describe(Description<FindTeamScroller>& type) {
  using Self = FindTeamScroller;
  type.Base<TeamRows>()
      .Field("inpField", &Self::inpField)
      .Field("SearchImage", &Self::SearchImage)
      .Field("SearchText", &Self::SearchText)
      .Field("graySearch", &Self::graySearch)
      .Field("blueSearch", &Self::blueSearch)
      .Field("blueTextmaterial", &Self::blueTextmaterial)
      .Field("grayTextmaterial", &Self::grayTextmaterial)
      .Field("SearchIcon", &Self::SearchIcon)
      .Field("ClearIcon", &Self::ClearIcon)
      .Field("SuggestText", &Self::SuggestText)
      .Call("OnActive", &Self::OnActive)
      .Call("SearchClick", &Self::SearchClick)
      .Call("SearchTeam", &Self::SearchTeam)
      .Call("OnValueChange", &Self::OnValueChange)
      .Call("Clear", &Self::Clear);
}

bool FindTeamScroller::CheckConditions() { return !TeamActions::AreListsLive(); }

bool FindTeamScroller::IsSubStringExist(std::string_view fullName, std::string_view substr) {
  return AboutJoinTeamPopup::IsSubStringExist(fullName, substr);
}

void FindTeamScroller::OnEnabled() {
  THIS = this;
  Clear();
  OnActive(true);
}

void FindTeamScroller::OnActive(bool isInnerCall) {
  if (!isInnerCall || CheckConditions()) return;
  _contactList.clear();
  for (const auto& [id, team] : AllTeams::Teams()) {
    if (CurrentUser::User()->ReachLevel >= team->RequiredLevel && team->Member < APIHandler::MaxPlayersCountForTeam_New)
      _contactList.push_back(team);
    if (_contactList.size() == kMaxSuggestions) break;
  }
  SortList();
  SetUsers();
  // If there is nothing to suggest, show only the hint how to search, and not "no record found".
  NoRecordFoundText->SetActive(false);
  SuggestText->SetActive(_contactList.empty());
}

void FindTeamScroller::SearchClick() { SearchTeam(std::string(inpField->GetText())); }

void FindTeamScroller::SearchTeam(const std::string& teamNameKeyWord) {
  ImmidiateClickDetect::IsImmidiateClick(kClickGateSeconds);
  searching.Stop();
  SearchTeamKeyWord = teamNameKeyWord.substr(0, teamNameKeyWord.find_last_not_of(" \n") + 1);
  const bool isOdd = TeamViews::HasSurrogates(SearchTeamKeyWord);
  if (isOdd || PlayerTexts::IsBlank(SearchTeamKeyWord)) {
    ToastMessageController::Show(isOdd ? "Invalid Characters!" : "Please Enter TeamName or TeamID!");
    return Clear();
  }
  searching = Run(Search());
}

Routine FindTeamScroller::Search() {
  const std::string keyword = SearchTeamKeyWord;
  std::vector<TeamPtr> found;
  for (const auto& [id, team] : AllTeams::Teams()) {
    if (IsSubStringExist(team->TeamName, keyword) || IsSubStringExist(team->TeamID, keyword)) found.push_back(team);
  }
  if (std::ranges::count(found, keyword, &TeamDetail::TeamName) == 0) {
    const Promise<std::vector<TeamPtr>> question = AskCloudFor(keyword);
    const std::optional<std::vector<TeamPtr>> answer = co_await question;
    if (!answer) co_return;
    if (answer->empty() && !IsNumber(keyword)) ToastMessageController::Show("Please Enter TeamID if not getting Team!");
    for (const TeamPtr& team : *answer) {
      if (std::ranges::count(found, team->TeamID, &TeamDetail::TeamID) == 0) found.push_back(team);
    }
  }
  // Put the teams with exactly this name first, because many names can contain it.
  std::ranges::stable_partition(found, [&](const TeamPtr& team) {
    return IsSubStringExist(team->TeamName, keyword) && IsSubStringExist(keyword, team->TeamName);
  });
  _contactList = std::move(found);
  SetUsers();
  ShowSearched(true);
}

void FindTeamScroller::OnValueChange(const std::string& value) {
  const bool isEmpty = PlayerTexts::IsBlank(value);
  SearchImage->SetSprite(isEmpty ? graySearch : blueSearch);
  SearchText->SetStyle((isEmpty ? grayTextmaterial : blueTextmaterial).name);
}

void FindTeamScroller::Clear() {
  searching.Stop();
  _contactList.clear();
  inpField->SetQuietly("");
  OnValueChange("");
  SetUsers();
  NoRecordFoundText->SetActive(false);
  ShowSearched(false);
}

void FindTeamScroller::SetUsers() {
  Recount();
  Reload();
}

void FindTeamScroller::ShowSearched(bool searched) {
  SearchTeamKeyWord.clear();
  SuggestText->SetActive(!searched);
  SearchIcon->SetActive(!searched);
  ClearIcon->SetActive(searched);
}
