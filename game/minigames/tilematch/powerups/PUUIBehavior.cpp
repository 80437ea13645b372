#include "game/minigames/tilematch/powerups/PUUIBehavior.h"

#include <cmath>
#include <optional>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/tilematch/powerups/PUBehavior.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tilematch/powerups/PUUIPurchasePanel.h"

namespace tilematch {

REGISTER(PUUIBehavior);

void PUUIBehavior::Describe(Description<PUUIBehavior>& type) {
  using Self = PUUIBehavior;
  type.Field("backgroundImage", &Self::backgroundImage)
      .Field("iconImage", &Self::iconImage)
      .Field("amountContainerObject", &Self::amountContainerObject)
      .Field("amountText", &Self::amountText)
      .Field("amountPurchaseObject", &Self::amountPurchaseObject)
      .Field("busyStateVisualsObject", &Self::busyStateVisualsObject)
      .Field("timerText", &Self::timerText)
      .Field("timerBackground", &Self::timerBackground)
      .Field("bounce", &Self::bounce)
      .Call("OnButtonClicked", &Self::OnButtonClicked);
}

void PUUIBehavior::Initialise(PUBehavior& powerUp, PUUIPurchasePanel& panel) {
  behavior = &powerUp;
  purchasePanel = &panel;
  Object().SetName(EnumName(powerUp.Settings().type));
  iconImage->SetSprite(powerUp.Settings().icon);
  backgroundImage->SetColor(powerUp.Settings().backgroundColor);
  Redraw();
  Disable();
}

void PUUIBehavior::Activate() {
  KillActive(appearance);
  Object().SetActive(true);
  Object().SetLocalScale(0);
  appearance = DOScale(Object(), 1.0f, 0.3f)->SetEasing(Ease::Type::BackOut);
  Redraw();
}

void PUUIBehavior::Disable() { Object().SetActive(false); }

void PUUIBehavior::Redraw() {
  const int amount = behavior->Settings().Amount();
  amountContainerObject->SetActive(amount > 0);
  amountPurchaseObject->SetActive(amount <= 0);
  amountText->SetText(Concat(amount));
  busyStateVisualsObject->SetActive(behavior->Settings().visualiseActiveState && behavior->IsBusy());
  behavior->OnRedrawn();
}

void PUUIBehavior::OnUpdate() {
  if (behavior->IsDirty()) Redraw();
  ShowTimer();
}

void PUUIBehavior::OnButtonClicked() {
  if (behavior->Settings().Amount() < 1) {
    AudioController::PlayButtonSound();
    return purchasePanel->Show(behavior->Settings());
  }
  if (!PUController::UsePowerUp(behavior->Settings().type)) return;
  AudioController::PlayButtonSound();
  bounce.Bounce();
}

void PUUIBehavior::ShowTimer() {
  const std::optional<PUTimer> timer = behavior->GetTimer();
  const float left = timer ? float(timer->startTime + timer->duration - Clock::Now()) : 0;
  timerBackground->Object().SetActive(left > 0);
  if (left <= 0) return;
  timerBackground->SetFill(left / timer->duration);
  timerText->SetText(Concat(int(std::ceil(left))));
}

}  // namespace tilematch
