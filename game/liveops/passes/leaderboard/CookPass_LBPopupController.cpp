#include "game/liveops/passes/leaderboard/CookPass_LBPopupController.h"

#include "engine/objects/Description.h"
#include "engine/time/Routine.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/leaderboard/RecyclableScroller_CookPassLeaderBoard.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(CookPass_LBPopupController);

void CookPass_LBPopupController::Describe(Description<CookPass_LBPopupController>& type) {
  using Self = CookPass_LBPopupController;
  type.Base<GamePopup>().Field("rows", &Self::rows).Call("ClosePopup", &Self::Close);
}

void CookPass_LBPopupController::OpenPopup() {
  if (SeasonPassController::GetSeasonPassCollectedKeyCount(SeasonPassType::Cafe) >= 1) return void(Run(WaitForOn()));
  ToastMessageController::Show("Collect cook pass star by playing levels");
  Close();
}

Routine CookPass_LBPopupController::WaitForOn() {
  co_await APIHandler::THIS->LoadUserAndTeamsIfNotLoaded(false);
  if (InternetChecker::IsInternetOff()) ToastMessageController::Show("Please Check Your Internet Connection!");
  rows->InitData();
  rows->LoadingOff();
}
