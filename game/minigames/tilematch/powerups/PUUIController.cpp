#include "game/minigames/tilematch/powerups/PUUIController.h"

#include <string>

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/tilematch/powerups/PUBehavior.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tilematch/powerups/PUUIBehavior.h"
#include "game/minigames/tilematch/powerups/PUUIPurchasePanel.h"

namespace tilematch {

REGISTER(PUUIController);

void PUUIController::Describe(Description<PUUIController>& type) {
  using Self = PUUIController;
  type.Field("containerTransform", &Self::containerTransform)
      .Field("itemTemplate", &Self::itemTemplate)
      .Field("floatingText", &Self::floatingText)
      .Field("floatingTextDelay", &Self::floatingTextDelay)
      .Field("floatingTextEasing", &Self::floatingTextEasing)
      .Field("powerUpPurchasePanel", &Self::powerUpPurchasePanel);
}

void PUUIController::Initialise() {
  for (PUBehavior* const behavior : PUController::ActivePowerUps()) {
    PUUIBehavior& button = *itemTemplate->Spawn<PUUIBehavior>(containerTransform);
    button.Initialise(*behavior, *powerUpPurchasePanel);
    uiBehaviors[behavior->Settings().type] = &button;
  }
  defaultFloatingTextPosition = floatingText->GetRect().AnchoredPosition();
  powerUpPurchasePanel->Initialise();
}

void PUUIController::OnLevelStarted(int levelIndex) {
  level = levelIndex;
  HidePanels();
  ShowPanels();
}

void PUUIController::OnPowerUpUsed(PUType type) {
  constexpr Vec2 kRise{0, 50};
  RedrawPanels();
  const std::string message = GetPanel(type).Behavior().GetFloatingMessage();
  if (message.empty()) return;
  KillActive(floatingTextTweenCase);
  floatingText->SetText(message);
  floatingText->Object().SetActive(true);
  floatingText->GetRect().SetAnchoredPosition(defaultFloatingTextPosition);
  floatingTextTweenCase =
      DOAnchoredPosition(floatingText->GetRect(), defaultFloatingTextPosition + kRise, floatingTextDelay);
  floatingTextTweenCase->SetEasing(floatingTextEasing)->OnComplete({this, [this] {
                                                                      floatingText->Object().SetActive(false);
                                                                    }});
}

void PUUIController::RedrawPanels() {
  for (const auto& [type, button] : uiBehaviors) button->Redraw();
}

void PUUIController::HidePanels() {
  for (const auto& [type, button] : uiBehaviors) button->Disable();
}

void PUUIController::ShowPanels() {
  for (const auto& [type, button] : uiBehaviors) {
    if (!button->Object().IsActive() && button->Behavior().Settings().requiredLevel <= level) button->Activate();
  }
}

void PUUIController::HidePanel(PUType type) const { GetPanel(type).Disable(); }

void PUUIController::ShowPanel(PUType type) const { GetPanel(type).Activate(); }

}  // namespace tilematch
