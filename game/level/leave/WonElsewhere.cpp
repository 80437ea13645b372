#include "game/level/leave/WonElsewhere.h"

#include <algorithm>

#include "engine/time/Routine.h"
#include "engine/ui/Terms.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/leave/LevelQuitPopup.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/level/record/OpenLevel.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/ports/AccountPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/messages/ConfirmationPopUp.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/startup/loading/QuitHelper.h"

REGISTER(WonElsewhere);

namespace {

MyCandyLevelMaster& Master() { return *MyCandyLevelMaster::Instance; }

bool IsOnTheRoad() {
  return !UnlockPort::Get().IsCurrentLevelTip() && !Master().IsLevelRandom() && !Master().IsEditorMode();
}

// A move, or what is being bought or read, comes to its end first. The two that ask whether he gives up need no answer
// any more.
bool IsBusy() {
  const auto holdsTheBoard = [](const GamePopup* popup) {
    if (const auto* const offer = dynamic_cast<const OutOfMovePopUp*>(popup)) return offer->IsBusy();
    return !dynamic_cast<const LevelQuitPopup*>(popup);
  };
  const auto popups = PopupManager::Instance->OpenPopups();
  return LoadingManager::Instance->IsLoading() ||
         (popups.empty() ? BoardRest::IsBusy() : std::ranges::any_of(popups, holdsTheBoard));
}

}  // namespace

void WonElsewhere::Describe(Description<WonElsewhere>& /*type*/) {}

void WonElsewhere::Look() {
  AccountPort::Get().TakeOthersPurse().Then(this, [this](std::optional<int> level) { Hear(level.value_or(0)); });
}

// A won board has looked already, and by now the copy may hold its own win.
void WonElsewhere::HearOthersSave(int levelElsewhere) {
  if (!Match3GameplayStateManager::Instance->IsComplete()) Hear(levelElsewhere);
}

void WonElsewhere::Hear(int levelElsewhere) {
  if (levelElsewhere <= Master().currentLevelNo || IsKnown() || !IsOnTheRoad()) return;
  if (Match3GameplayStateManager::Instance->IsLeft()) return;
  knownLevel = Master().currentLevelNo;
  RunAlways(EndBoard());
}

bool WonElsewhere::IsKnown() const { return knownLevel == Master().currentLevelNo; }

Routine WonElsewhere::EndBoard() {
  co_await While(&IsBusy);
  const auto& state = *Match3GameplayStateManager::Instance;
  // A won one plays its show first. One that he has left meanwhile is lost, and its retry takes the other device's
  // work.
  if (state.IsComplete() || state.IsLeft()) co_return;
  OpenLevel::Settle(OpenLevel::End::WonElsewhere);
  co_await TellAndBeginAnew();
}

void WonElsewhere::EndWonBoard() {
  OpenLevel::Settle(OpenLevel::End::WonElsewhere);
  RunAlways(TellAndBeginAnew());
}

// The start screen takes the other device's work, and gives back what was paid here and not used.
Routine WonElsewhere::TellAndBeginAnew() {
  LevelExit::EndLevel();
  LevelExit::HideHud();
  if (Match3TutorialController::Instance) Match3TutorialController::Instance->Clear();
  PopupManager& popups = *PopupManager::Instance;
  for (GamePopup* const popup : popups.OpenPopups()) popup->Close();
  if (ConfirmationPopUp* const notice = popups.Show<ConfirmationPopUp>())
    notice->Init(Terms::Get("Well done!"), Terms::Get("level.wonElsewhere"), {}, true);
  co_await While([] { return PopupManager::Instance->FindOpen(TypeName<ConfirmationPopUp>()); });
  QuitHelper::RestartGame("WonElsewhere");
}
