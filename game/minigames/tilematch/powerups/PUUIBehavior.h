#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/kit/widgets/SimpleBounce.h"

class GameObject;
class Image;
class Text;

namespace tilematch {

class PUBehavior;
class PUUIPurchasePanel;

// The button of one power-up.
class PUUIBehavior final : public Component {
 public:
  static void Describe(Description<PUUIBehavior>& type);

  void Initialise(PUBehavior& powerUp, PUUIPurchasePanel& panel);
  void Activate();
  void Disable();
  void Redraw();
  PUBehavior& Behavior() const { return *behavior; }

  void OnUpdate() override;

 private:
  void OnButtonClicked();
  void ShowTimer();

  Ref<Image> backgroundImage;
  Ref<Image> iconImage;
  Ref<GameObject> amountContainerObject;
  Ref<Text> amountText;
  Ref<GameObject> amountPurchaseObject;
  Ref<GameObject> busyStateVisualsObject;
  Ref<Text> timerText;
  Ref<Image> timerBackground;
  SimpleBounce bounce;
  Ref<PUBehavior> behavior;
  Ref<PUUIPurchasePanel> purchasePanel;
  TweenPtr appearance;
};

}  // namespace tilematch
