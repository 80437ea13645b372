#include "game/social/leaderboards/LeaderBoardList.h"

#include <ranges>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/List.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamViews.h"

namespace {

constexpr float kDropHeight = 120;
constexpr float kDropSeconds = 0.4f;
constexpr float kSecondsBetweenDrops = 0.15f;

bool AreListsThere() { return InternetChecker::IsConnectedtoInternet() && APIHandler::IsLoadedUsersAndTeams(); }

}  // namespace

void RankBlock::Describe(Description<RankBlock>& type) {
  type.Field("rankText", &RankBlock::rankText)
      .Field("rankParent", &RankBlock::rankParent)
      .Field("highestRankBlock", &RankBlock::highestRankBlock);
}

void RankBlock::Show(int index) {
  rank = index + 1;
  TeamViews::ShowText(rankText, index < 0 ? Concat(APIHandler::GlobalLeaderBoardUsersCount, "+") : Concat(rank));
  const std::vector<SpritePtr>& medals = APIHandler::THIS->teamModuleScriptable->RankSpriteList;
  const bool hasMedal = index >= 0 && index < std::ssize(medals);
  if (hasMedal) highestRankBlock->SetSprite(medals[index]);
  TeamViews::SetShown(highestRankBlock, hasMedal);
  TeamViews::SetShown(rankParent, !hasMedal);
}

void LeaderBoardList::Describe(Description<LeaderBoardList>& type) {
  type.Field("_recyclableScrollRect", &LeaderBoardList::_recyclableScrollRect)
      .Field("IsLocal", &LeaderBoardList::IsLocal)
      .Field("NoRecordFoundText", &LeaderBoardList::NoRecordFoundText)
      .Field("podium", &LeaderBoardList::podium)
      .Field("ownRow", &LeaderBoardList::ownRow);
}

std::string LeaderBoardList::GetCurrentCountry() { return GameUtilities::GetCurrentCountry(); }

void LeaderBoardList::IsActive(bool isenable) {
  isActive = isenable;
  UnregisterEvents();
  if (!isenable) return OnDeActive(true);
  isInitilized ? OnActive(true) : InitData();
  RegisterEvents();
  ShowFromStart();
  for (Running* const routine : {&waiting, &loading}) routine->Stop();
  if (AreListsThere()) return;
  waiting = Run(WaitForPlayersAndTeams());
  loading = Run(APIHandler::THIS->LoadUntilThere());
}

Routine LeaderBoardList::WaitForPlayersAndTeams() {
  constexpr float kPatience = 3;
  Text& note = *NoRecordFoundText->GetFirstBelow<Text>(true);
  NoRecordFoundText->SetActive(false);
  const double begin = Clock::SinceStart();
  while (!AreListsThere()) {
    const bool online = InternetChecker::IsConnectedtoInternet();
    if (!online || Clock::SinceStart() - begin > kPatience) {
      note.SetTerm(online ? "cloud.away" : "Please Check Your Internet Connection!");
      NoRecordFoundText->SetActive(true);
      LoadingOff();
    }
    co_await NextFrame();
  }
  note.SetTerm("teams.nothing");
  NoRecordFoundText->SetActive(false);
  IsActive(true);
}

bool LeaderBoardList::CheckConditions() const { return !IsRunning() || !TeamActions::AreListsLive(); }

void LeaderBoardList::OnInitalizeData() {
  const bool wasActive = std::exchange(isActive, true);
  InitData();
  isActive = wasActive;
}

List* LeaderBoardList::GetRecyclableScrollRect() const { return _recyclableScrollRect; }

void LeaderBoardList::MovePlayerToCurrentCountry() {
  if (!MyLoginManager::IsLoggedIn() || !CurrentUser::IsCurrentUserLoaded()) return;
  CurrentUser::User()->Country = GetCurrentCountry();
  AllUsers::AddOrUpdateUserToAllUser(CurrentUser::User());
}

void LeaderBoardList::Recount() {
  _dataLength = GetItemCount();
  NoRecordFoundText->SetActive(_dataLength == 0);
}

void LeaderBoardList::ShowFromStart() {
  _recyclableScrollRect->SetSource({.count = [this] { return GetItemCount(); },
                                    .fill = [this](GameObject& cell, int index) { SetCell(cell, index); }});
  // The list also contains the first three, who stand on the podium. Scrolls past them.
  if (GetItemCount() > kMaxRowsReloaded) _recyclableScrollRect->ShowItem(int(podium.size()), 0);
  ShowPodiumAndOwnRow();
  DropOnPodium();
}

void LeaderBoardList::ShowChange() {
  // A list that has become shorter is always reloaded. Otherwise the view would ask for rows that no longer exist.
  if (_dataLength <= kMaxRowsReloaded || _dataLength < _recyclableScrollRect->Count())
    _recyclableScrollRect->Reload(List::KeepPlace);
  ShowPodiumAndOwnRow();
}

void LeaderBoardList::ShowPodiumAndOwnRow() {
  for (int place = 0; place < std::ssize(podium); ++place) {
    podium[place]->SetActive(place < GetItemCount());
    if (place < GetItemCount()) SetCell(*podium[place], place);
  }
  ownPlace = ownRow && GetItemCount() > 0 ? SetOwnCell(*ownRow) : std::nullopt;
  ShowOwnRowIfNeeded();
}

void LeaderBoardList::ShowOwnRowIfNeeded() {
  if (ownRow) ownRow->SetActive(ownPlace && !IsInSight(*ownPlace));
}

bool LeaderBoardList::IsInSight(int place) const {
  if (place >= 0 && place < std::ssize(podium)) return true;
  const GameObject* const row = place < 0 ? nullptr : _recyclableScrollRect->CellAt(place);
  if (!row) return false;
  const Box view = _recyclableScrollRect->Object().Get<Rect>()->LocalBox();
  const Box seen = row->Get<Rect>()->BoxIn(_recyclableScrollRect->Object());
  return seen.min.y >= view.min.y && seen.max.y <= view.max.y;
}

void LeaderBoardList::DropOnPodium() {
  float delay = 0;
  for (const Ref<GameObject>& place : podium | std::views::reverse) {
    GameObject* const figure = place->Find("figure");
    delay += kSecondsBetweenDrops;
    Tween::KillAll(figure);
    Tween::MoveAnchoredY(figure, 0, kDropSeconds)
        .From(kDropHeight)
        .SetEase(Ease::OutBounce)
        .SetDelay(delay)
        .SetUnscaled();
    Tween::Fade(figure, 1, kSecondsBetweenDrops).From(0.f).SetDelay(delay).SetUnscaled();
  }
}
