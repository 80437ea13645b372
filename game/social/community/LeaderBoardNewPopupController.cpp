#include "game/social/community/LeaderBoardNewPopupController.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/monetisation/offers/PanelRopePackButtonController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/community/FriendsHooks.h"

REGISTER(LeaderBoardNewPopupController);

namespace {

constexpr int kDefaultBoard = 1;
constexpr int kNoSecondRow = 2;

void SayRankingsAreOffline() {
  ToastMessageController::Show("Please Check Your Internet Connection!");
  InternetChecker::Instance->ShowNoInternetPopup();
}

}  // namespace

void LeaderBoardNewPopupController::Describe(Description<LeaderBoardNewPopupController>& type) {
  using Self = LeaderBoardNewPopupController;
  type.Inject(&Self::_popupManager)
      .Field("Topbar1Btns", &Self::Topbar1Btns)
      .Field("Topbar2Btns", &Self::Topbar2Btns)
      .Field("GlobalTopbar", &Self::GlobalTopbar)
      .Field("panelRopePackButtonController", &Self::panelRopePackButtonController)
      .Call("ClosePopup", &Self::ClosePopup)
      .Call("Topbar1BtnClick", &Self::Topbar1BtnClick)
      .Call("Topbar2BtnClick", &Self::Topbar2BtnClick)
      .Call("OpenRopePanel", &Self::OpenRopePanel)
      .Call("OpenFindTeam", &Self::OpenFindTeam);
}

void LeaderBoardNewPopupController::OnEnabled() {
  instance = this;
  BeginOpening();
}

void LeaderBoardNewPopupController::OnDisabled() {
  instance = nullptr;
  ClosePopup();
}

void LeaderBoardNewPopupController::OpenPopup() {
  FriendsHooks::StartService();
  FriendsHooks::HideRequestNotice();
  if (!InternetChecker::IsConnectedtoInternet()) return SayRankingsAreOffline();
  BeginOpening();
}

void LeaderBoardNewPopupController::BeginOpening() {
  WaitForLeaderBoardRoutine.Stop();
  WaitForLeaderBoardRoutine = Run(ShowDefaultBoard());
}

Routine LeaderBoardNewPopupController::ShowDefaultBoard() {
  constexpr float kPause = 0.1f;
  co_await Seconds(kPause);
  Topbar1BtnClick(kDefaultBoard);
  isActive = true;
}

template <class Tab>
void LeaderBoardNewPopupController::SetGivenTopBarByIndex(const std::vector<Tab>& tabs, int index) {
  for (int i = 0; i < std::ssize(tabs); ++i) {
    tabs[i].Mark(i == index);
    // Hide the panel first, so that its lists load again.
    tabs[i].ShowPanel(false);
    tabs[i].ShowPanel(i == index);
  }
}

void LeaderBoardNewPopupController::Topbar1BtnClick(int index) {
  CurrentActivateBlock = index;
  SetGivenTopBarByIndex(Topbar1Btns, index);
  Topbar2BtnClick(index == 0 ? kNoSecondRow : 0);
}

void LeaderBoardNewPopupController::Topbar2BtnClick(int index) {
  GlobalTopbar->SetActive(index != kNoSecondRow);
  if (index == kNoSecondRow) return;
  SetGivenTopBarByIndex(Topbar2Btns, index);
  if (CurrentActivateBlock < 0 || CurrentActivateBlock >= std::ssize(Topbar1Btns)) return;
  const std::vector<Ref<GameObject>>& blocks = Topbar1Btns[CurrentActivateBlock].ToggleBlocks;
  for (int i = 0; i < std::ssize(blocks); ++i) blocks[i]->SetActive(i == index);
}

void LeaderBoardNewPopupController::OnFocus(bool focused) {
  if (!focused || !isActive || InternetChecker::IsConnectedtoInternet()) return;
  isActive = false;
  SayRankingsAreOffline();
}

void LeaderBoardNewPopupController::OpenRopePanel() {
  if (PanelRopePackButtonController* const offer = panelRopePackButtonController) offer->SetButton();
}

void LeaderBoardNewPopupController::OpenFindTeam() { _popupManager->Show("SearchTeamPopup"); }
