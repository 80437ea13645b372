#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Button;
class Text;
enum class Match3BoosterType;

// One pocket of the backpack.
class BoosterBox final : public Component {
 public:
  static void Describe(Description<BoosterBox>& type);

  void Initialize(Match3BoosterType boosterType, const Callback<>& buttonCallback);

 private:
  Ref<Button> m_infoShow;
  // Either text may be missing.
  Ref<Text> m_amount;
  Ref<Text> m_amount2;
};
