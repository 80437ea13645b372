#include "game/shell/guards/OutOfMemoryChecker.h"

#include "engine/motion/Tween.h"
#include "game/core/services/GameDelegates.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/guards/OutOfMemoryPopup.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(OutOfMemoryChecker);

namespace {

constexpr float kListeningDelay = 1;

}  // namespace

void OutOfMemoryChecker::Describe(Description<OutOfMemoryChecker>& type) {
  type.Inject(&OutOfMemoryChecker::_popupManager);
}

void OutOfMemoryChecker::OnEnabled() {
  if (!hasHeard) GameDelegates::OnLowMemory.AddWhileEnabled(this, &OutOfMemoryChecker::OnMemoryLow);
}

void OutOfMemoryChecker::OnMemoryLow() {
  hasHeard = true;
  GameDelegates::OnLowMemory.RemoveAll(this);
  Tween::After(this, kListeningDelay,
               [this] { CutscenePort::Get().ListenToCutscenes({this, &OutOfMemoryChecker::OnCutscene}); });
}

void OutOfMemoryChecker::OnCutscene(bool isStarted) {
  if (isStarted || TutorialPort::Get().IsTutorialRunning() || std::exchange(isShowedOnce, true)) return;
  _popupManager->Show<OutOfMemoryPopup>();
}
