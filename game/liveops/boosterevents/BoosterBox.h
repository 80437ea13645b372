#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/core/items/Match3BoosterType.h"

class Button;
class Text;

// One pocket of the backpack.
class BoosterBox final : public Component {
 public:
  static void Describe(Description<BoosterBox>& type);

  void Initialize(Match3BoosterType boosterType, const Callback<>& buttonCallback);

 private:
  Ref<Button> m_infoShow;
  // Either may be missing.
  Ref<Text> m_amount;
  Ref<Text> m_amount2;
};
