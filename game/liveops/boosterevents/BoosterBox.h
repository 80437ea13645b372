#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Button;
class Text;
enum class Match3BoosterType;

// The place of one booster in the backpack.
class BoosterBox final : public Component {
 public:
  static void Describe(Description<BoosterBox>& type);

  void Initialize(Match3BoosterType boosterType, const Callback<>& buttonCallback);

 private:
  Ref<Button> m_infoShow;
  // These two show the same number. Either may be null.
  Ref<Text> m_amount;
  Ref<Text> m_amount2;
};
