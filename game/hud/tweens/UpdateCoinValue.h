#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Text;

// A label with the player's coins. It counts up or down when they change.
class UpdateCoinValue final : public Component {
 public:
  static void Describe(Description<UpdateCoinValue>& type);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Show(int coins);

  Ref<Text> m_coinText;
  Tween _activeTween;
};
