/*
 * Pauses the overlap checks of hit areas when a panel opens and resumes them shortly after one
 * closes. The pause is one switch for all hit areas, so creating, disabling or destroying this
 * component switches the checks back on.
 */
#include "game/shell/guards/TurnOnOffPhysics.h"

#include "engine/input/HitArea.h"
#include "engine/motion/Tween.h"
#include "game/core/services/GameDelegates.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(TurnOnOffPhysics);

namespace {

constexpr float kResumeDelay = 0.2f;

}  // namespace

void TurnOnOffPhysics::Describe(Description<TurnOnOffPhysics>& type) {
  type.InjectOptional(&TurnOnOffPhysics::_popupManager);
}

void TurnOnOffPhysics::TurnOnphysics() { HitArea::PauseOverlaps(false); }

void TurnOnOffPhysics::TurnOffPhysics() { HitArea::PauseOverlaps(true); }

void TurnOnOffPhysics::OnCreated() {
  TurnOnphysics();
  GameDelegates::onUIPanelOpen.Add(this, &TurnOnOffPhysics::TurnOffPhysics);
  GameDelegates::onUIPanelClose.Add(this, &TurnOnOffPhysics::OnPanelClosed);
}

void TurnOnOffPhysics::OnPanelClosed() {
  // The popup manager is asked after the delay, not before, so a popup that opens within these 0.2
  // seconds keeps the checks paused. Without a manager they resume regardless.
  Tween::After(this, kResumeDelay, [this] {
    if (!_popupManager || !_popupManager->IsAnyPopupOpen()) TurnOnphysics();
  });
}
