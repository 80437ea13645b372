#include "game/liveops/contests/league/StarLeagueInfoPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/league/StarLeagueEventStartCheck.h"
#include "game/liveops/contests/league/StarLeaguePlayAreaPopup.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(StarLeagueInfoPopup);
REGISTER(StarLeagueHintPopup);

namespace {

const ItemAmountPair kLeagueStartGift{RewardableItemEnum::Unlimited_Life, 30};
constexpr float kSecondsOfGiftFlight = 0.3f;

}  // namespace

void StarLeagueInfoPopup::Describe(Description<StarLeagueInfoPopup>& type) {
  type.Base<EventStartPopup>().Field("RankText", &StarLeagueInfoPopup::RankText);
}

void StarLeagueInfoPopup::OnPopupOpen() {
  EventStartPopup::OnPopupOpen();
  if (!IsEventOver()) StarLeagueController::instance->DeleteEndedGroup();
  OpenInfoPopup(!IsEventOver());
}

void StarLeagueInfoPopup::OpenInfoPopup(bool isPlay) {
  const bool hasGroup = StarLeagueController::instance->HasDataKey();
  // Mark the league as seen only if the player has joined it. Players who leave this window without joining will be
  // invited again, and still get the start gift.
  if (hasGroup) CheckEventActivateDeActivate::SetIsOpenOnce(EventName);
  ShowState(isPlay, hasGroup, kLeagueStartGift);
  const int rank = CheckEventActivateDeActivate::GetRank(EventName);
  RankText->Object().SetActive(hasGroup && rank > 0);
  RankText->SetTerm("contest.yourPlace", rank);
}

void StarLeagueInfoPopup::StartButtonClick() {
  if (InternetChecker::IsInternetOff()) return ToastMessageController::Show("Please Check Your Internet Connection!");
  if (TakePress()) isPlayMode ? Join(true) : CloseInfoPopup();
}

void StarLeagueInfoPopup::ClosePopupClickTimeEventStart() {
  if (!TakePress()) return;
  if (InternetChecker::IsInternetOff()) return Close();
  isPlayMode ? Join(!APIHandler::IsLoadedUsersAndTeams()) : CloseInfoPopup();
}

void StarLeagueInfoPopup::OnEscapePressed() {
  InternetChecker::IsInternetOff() ? ClosePopupClickTimeEventStart() : StartButtonClick();
}

void StarLeagueInfoPopup::CloseInfoPopup() {
  // The league may have ended while this window was open. Keep the group if it has won a prize.
  StarLeagueController& league = *StarLeagueController::instance;
  if (league.eventState() != OnlineEventState::Win) league.ClearDataKey();
  Close();
}

// Joins the league. The start gift is only for players without a group, so the new group also proves that the gift was
// given.
void StarLeagueInfoPopup::Join(bool opensMainPopup) {
  const bool hasGift = std::exchange(isInfiniteHeartLifeAvailble, false);
  if (hasGift) {
    StarLeagueEventStartCheck::DeleteOpenOnce();
    GiveStartGift(EventName, kLeagueStartGift, *HeartIcon);
  }
  // The group of a lost league is usually deleted when the ranking is closed. The ranking will not open now, so delete
  // the group here. Otherwise the player could not join the new league.
  if (!opensMainPopup && StarLeagueController::instance->eventState() == OnlineEventState::Loss) {
    StarLeagueController::instance->ClearDataKey();
  }
  StarLeagueController::instance->ActivateKeyLeague();
  if (StarLeagueEventStartCheck::instance) StarLeagueEventStartCheck::instance->SetRankOnLevelScreen();
  Run(WaitPlay(hasGift, opensMainPopup));
}

Routine StarLeagueInfoPopup::WaitPlay(bool isheartMoving, bool IsMainPopupOPen) {
  StarLeagueController::StartEvent();
  if (isheartMoving) co_await UnscaledSeconds(kSecondsOfGiftFlight);
  if (IsMainPopupOPen) PopupManager->Show<StarLeaguePlayAreaPopup>({.callback = std::exchange(Data.Callback, {})});
  Close();
}
