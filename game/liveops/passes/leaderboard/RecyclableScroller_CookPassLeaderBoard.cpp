#include "game/liveops/passes/leaderboard/RecyclableScroller_CookPassLeaderBoard.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/List.h"
#include "engine/ui/Terms.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/passes/leaderboard/CookPass_LbUserDetails.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/screens/StoredProfile.h"

REGISTER(RecyclableScroller_CookPassLeaderBoard);

namespace {

using CookPassRows = RecyclableScroller_CookPassLeaderBoard;

constexpr int kFewRows = 9;
constexpr int kNeighboursAdded = 20;

bool HoldsPassKeys(const UserPtr& user) { return user && user->SeasonPassCollectedKeyCount > 0; }

// Returns the player's own row, with the keys from the local store. The public record may be older than the last won
// level, and players without an account have none.
UserPtr OwnPassRow() {
  const UserPtr own = std::make_shared<LBUserDetail>(*CurrentUser::User());
  if (own->ID.empty()) {
    own->DisplayName = StoredProfile::Name().empty() ? Terms::Get("You") : StoredProfile::Name();
    own->AvtarPic = StoredProfile::Avatar();
    own->AvtarFrame = StoredProfile::Frame();
  }
  own->SeasonPassCollectedKeyCount = SPrefs::GetInt(DBKeys::SeasonPassCollectedKeysCount);
  own->SeasonPassStartTime = SPrefs::GetString(DBKeys::SeasonPassStartTime);
  own->SeasonPassCompleteTime = SPrefs::GetString(DBKeys::SeasonPassCompleteTime);
  return own;
}

}  // namespace

void CookPassRows::Describe(Description<CookPassRows>& type) {
  type.Field("_recyclableScrollRect", &CookPassRows::_recyclableScrollRect)
      .Field("Loading", &CookPassRows::Loading)
      .Field("empty", &CookPassRows::empty)
      .Field("MaxCount", &CookPassRows::MaxCount);
}

bool CookPassRows::IsLastOrCurrentMonth(const std::string& date) {
  constexpr int kMonthsBack = 2;
  const std::optional<DateTime> start = DateTime::Parse(date);
  const auto months = [](DateTime day) { return 12 * day.Year() + day.Month(); };
  return start && months(*start) >= months(GameUtilities::Now()) - kMonthsBack;
}

std::vector<std::string> CookPassRows::GetNearerUsers(int reachLevel, int MaxUsers) {
  if (!APIHandler::IsLoadedUsersAndTeams()) return {};
  AllUsers::SortList();
  std::vector<UserPtr> others;
  for (const auto& [id, user] : AllUsers::Users()) others.push_back(user);
  const int wanted = std::min(MaxUsers, int(others.size()));
  const bool needsKeys = std::ranges::count_if(others, HoldsPassKeys) >= wanted;
  std::erase_if(others, [&](const UserPtr& user) {
    return !user || user->ID == CurrentUser::User()->ID || (needsKeys && !HoldsPassKeys(user));
  });
  // Sorts the players by how far their level is from `reachLevel`, in groups of two: a distance of 1 counts like 2, and
  // 3 like 4.
  std::ranges::stable_sort(
      others, {}, [&](const UserPtr& user) { return (std::abs(int64_t(user->ReachLevel) - reachLevel) + 1) / 2; });
  std::vector<std::string> ids;
  for (int i = 0; i < std::min(wanted, int(others.size())); ++i) ids.push_back(others[i]->ID);
  return ids;
}

bool CookPassRows::IsNearer(int CurrentLevel, int OpponentLevel, int Range) {
  return CurrentLevel == OpponentLevel || std::abs(int64_t(CurrentLevel) - OpponentLevel) < Range;
}

void CookPassRows::IsActive(bool active) {
  if (!active) return OnDeActive();
  isInitilized ? OnActive() : InitData();
}

void CookPassRows::InitData() {
  if (!isInitilized) ShowRows(MaxCount);
}

void CookPassRows::OnActive() { ShowRows(MaxCount + 1); }

void CookPassRows::OnDeActive() {
  _contactList.clear();
  if (isInitilized && _recyclableScrollRect) _recyclableScrollRect->Reload();
}

void CookPassRows::SortList() {
  std::ranges::stable_sort(_contactList, std::greater(), &LBUserDetail::SeasonPassCollectedKeyCount);
}

void CookPassRows::ShowRows(int most) {
  if (APIHandler::IsSwitchedOff() || InternetChecker::IsInternetOff() || !APIHandler::IsLoadedUsersAndTeams()) return;
  BuildRows(most);
  SortList();
  isInitilized = true;
  List::Source source;
  source.count = [this] { return GetItemCount(); };
  source.fill = [this](GameObject& cell, int index) { SetCell(cell, index); };
  _recyclableScrollRect->SetSource(std::move(source));
}

void CookPassRows::LoadingOff() {
  Loading->SetActive(false);
  empty->SetActive(_contactList.empty());
}

void CookPassRows::Add(const UserPtr& user) {
  if (user && std::ranges::count(_contactList, user->ID, &LBUserDetail::ID) == 0) _contactList.push_back(user);
}

void CookPassRows::BuildRows(int most) {
  _contactList = {OwnPassRow()};
  for (const auto& [id, user] : AllUsers::Users()) {
    if (GetItemCount() >= most) break;
    if (!id.empty() && HoldsPassKeys(user) && IsLastOrCurrentMonth(user->SeasonPassStartTime)) Add(user);
  }
  if (GetItemCount() > kFewRows) return;
  for (const std::string& id : GetNearerUsers(SPrefs::GetInt(DBKeys::Level), kNeighboursAdded)) {
    Add(AllUsers::GetUserDetail(id));
  }
}

void CookPassRows::SetCell(GameObject& cell, int index) const {
  cell.Get<CookPass_LbUserDetails>()->SetData(_contactList[index], index);
}
