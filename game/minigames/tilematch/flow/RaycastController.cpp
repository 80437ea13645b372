#include "game/minigames/tilematch/flow/RaycastController.h"

#include "engine/input/HitArea.h"
#include "engine/input/Input.h"
#include "engine/input/InputFeed.h"
#include "engine/input/Touch.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/pages/UIPage.h"
#include "game/minigames/tilematch/board/LevelScaler.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/flow/LevelController.h"

namespace tilematch {

namespace {

// Taps are at the same place if they are less than this share of a tile's width apart.
constexpr float kSamePlace = 0.25f;

}  // namespace

void RaycastController::Initialise() {
  instance = this;
  isActive = true;
  UIController::OnPoupWindowStateChanged.Add(this, &RaycastController::OnPopupStateChanged);
}

void RaycastController::Enable() {
  instance->isActive = true;
  OnInputActivated.Raise();
}

void RaycastController::OnUpdate() {
  if (!isActive || isPopupOpened || !LevelController::IsRaycastEnabled() || !LevelController::IsLevelLoaded()) return;
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase != Touch::Phase::Began || Input::IsOverWidget(touch.finger) || IsSecondTap(touch)) continue;
    const HitArea* const hit = Input::Pick(Input::RayAt(touch.position));
    if (IClickableObject* const clickable = hit ? hit->Object().Get<IClickableObject>() : nullptr)
      clickable->OnObjectClicked();
    // The tap has done its work as soon as the finger is down. Treat the finger as lifted, so that the player's other
    // thumb can tap the next tile already.
    InputFeed::LetGo(touch.finger);
    return;
  }
}

bool RaycastController::IsSecondTap(const Touch& touch) {
  const Vec2 place = touch.World();
  if (doubleTap.IsOn() && (place - lastTap).Length() < kSamePlace * LevelScaler::TileSize().x) return true;
  doubleTap.Begin();
  lastTap = place;
  return false;
}

}  // namespace tilematch
