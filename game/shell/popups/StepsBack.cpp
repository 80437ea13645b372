#include "game/shell/popups/StepsBack.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(StepsBack);

void StepsBack::OnUpdate() {
  constexpr float kSeconds = 0.15f;
  // There may be no PopupManager::Instance yet, because the start screen has popups too.
  const GamePopup* const top = PopupManager::Instance ? PopupManager::Instance->CurrentPopup() : nullptr;
  const bool isCovered = top && !top->IsClosing() && &top->Object() != &Object();
  if (std::exchange(isBack, isCovered) == isCovered) return;
  Tween::Fade(Object(), isCovered ? 0 : 1, kSeconds).SetUnscaled();
}
