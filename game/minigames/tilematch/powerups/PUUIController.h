#pragma once

#include <map>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "game/core/items/PUType.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenCase.h"

class GameObject;
class Text;

namespace tilematch {

class PUUIBehavior;
class PUUIPurchasePanel;

// The bar with the power-ups' buttons.
class PUUIController final : public Component {
 public:
  static void Describe(Description<PUUIController>& type);

  void Initialise();
  void OnLevelStarted(int levelIndex);
  void OnPowerUpUsed(PUType type);
  void RedrawPanels();
  void HidePanels();
  // Shows the buttons of the power-ups that are unlocked in this level.
  void ShowPanels();
  void HidePanel(PUType type) const;
  void ShowPanel(PUType type) const;
  PUUIBehavior& GetPanel(PUType type) const { return *uiBehaviors.at(type); }
  PUUIPurchasePanel& PowerUpPurchasePanel() const { return *powerUpPurchasePanel; }

 private:
  Ref<GameObject> containerTransform;
  TemplatePtr itemTemplate;
  Ref<Text> floatingText;
  float floatingTextDelay = 1;
  Ease::Type floatingTextEasing = Ease::Type::Linear;
  Ref<PUUIPurchasePanel> powerUpPurchasePanel;
  std::map<PUType, Ref<PUUIBehavior>> uiBehaviors;
  Vec2 defaultFloatingTextPosition;
  TweenPtr floatingTextTweenCase;
  int level = 0;
};

}  // namespace tilematch
