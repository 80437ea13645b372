#include "game/services/accounts/AccountWait.h"

#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Routine.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/startup/loading/QuitHelper.h"

namespace {

constexpr float kReopenLoaderSeconds = 10;

Routine KeepLoaderOpen() {
  while (true) {
    if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->OpenProcessLoader(1);
    co_await UnscaledSeconds(kReopenLoaderSeconds);
  }
}

Routine RestartForAccount(float seconds, bool& isDue) {
  const Lock input = Input::Block(Forever());
  isDue = true;
  co_await UnscaledSeconds(seconds);
  co_await While(&Scenes::IsLoading);
  isDue = false;
  // Otherwise the main screen would open the next level's window, as it does after a level. A player who has just
  // signed in, perhaps to join a team, doesn't expect that.
  SceneButtonsUI::IsSceneLoadedFirstTime = false;
  QuitHelper::RestartGame("Account");
}

}  // namespace

AccountWait::AccountWait() : input(Input::Block(this)) {
  ++living;
  RunFor(this, KeepLoaderOpen());
}

AccountWait::~AccountWait() {
  if (--living == 0 && ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->CloseProcessLoader();
}

void AccountWait::RestartAfter(float seconds) {
  if (!isRestartDue) RunFor(Forever(), RestartForAccount(seconds, isRestartDue));
}
