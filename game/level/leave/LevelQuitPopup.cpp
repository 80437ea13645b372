/*
 * Runs the choice between staying in a level and leaving it. Opening the popup hands CompleteQuit
 * to the confirmation, which calls it after the last warning, and the quit button calls it
 * directly. Continuing just closes the popup, and OnClose undoes the pause on both paths.
 */
#include "game/level/leave/LevelQuitPopup.h"

#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/leave/LevelLeaveConfirmation.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/progress/LevelResults.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(LevelQuitPopup);

namespace {

constexpr float kBeforeRetry = 0.1f;

void ReportQuit(bool isTip) {
  const Ref<Match3LogManager> log = Match3LogManager::Instance;
  if (!log) return;
  // A tip level sends its own entry and skips the two for normal levels.
  if (isTip) return log->SendTipLevelQuitDebug();
  log->SendLevelQuitDebug();
  log->SendLevelDebugs();
}

}  // namespace

void LevelQuitPopup::Describe(Description<LevelQuitPopup>& type) {
  type.Base<GamePopup>()
      .Field("levelLeaveConfirmation", &LevelQuitPopup::levelLeaveConfirmation)
      .Call("CloseButtonClick", &LevelQuitPopup::CloseButtonClick)
      .Call("ContinueButtonClick", &LevelQuitPopup::ContinueButtonClick)
      .Call("QuitButtonClick", &LevelQuitPopup::QuitButtonClick);
}

void LevelQuitPopup::Init() { levelLeaveConfirmation->DecidePanelView({this, &LevelQuitPopup::CompleteQuit}); }

void LevelQuitPopup::ContinueButtonClick() {
  if (IsClosing()) return;
  Close();
}

void LevelQuitPopup::OnClose() {
  GamePopup::OnClose();
  // Time has to run again on quitting too, as the scene or popup that follows would otherwise
  // start with the clock stopped.
  Clock::SetScale(1);
  inputLock.Release();
}

void LevelQuitPopup::PauseLevel() {
  Clock::SetScale(0);
  // Needs a running level, since the play state is used directly. The lock is kept in a field so
  // that OnClose can release it.
  inputLock = PlayState()->HoldInput("Quit", this);
}

void LevelQuitPopup::CompleteQuit() {
  // A second press during the closing animation would otherwise count the loss twice.
  if (IsClosing()) return;
  // Comes before ReturnToEditor, which clears the level master that CountLoss reads the level
  // from.
  LevelExit::CountLoss(LevelResultType::Quit);
  LevelReportPort::Get().AddEntryForQuit();
  PopUpAutoOpenManager::IsLevelExited = true;
  Close();
  LevelExit::EndLevel();
  // The editor gets no quit log, retry or main screen.
  if (LevelExit::ReturnToEditor()) return;

  const bool isTip = UnlockPort::Get().IsCurrentLevelTip();
  ReportQuit(isTip);
  // A retry needs a life and a level that can be played again. Without either, the player goes
  // home.
  if (isTip || !LifeManager::Instance->HasLife()) {
    LevelEventsPort::Get().ReportStuckPlayer();
    return LevelExit::GoHome();
  }
  // PopupManager owns this delay, because this popup is gone when it ends.
  Tween::After(PopupManager, kBeforeRetry, [] {
    LevelEventsPort::Get().ReportStuckPlayer();
    LevelExit::OfferRetry();
    AudioManager::Instance->StopMusicSmoothly();
  });
}
