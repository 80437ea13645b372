#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/kit/currency/Currency.h"

class GameObject;
class Image;
class Text;

namespace tilematch {

// The counter of one currency.
class CurrencyUIPanelSimple final : public Component {
 public:
  static void Describe(Description<CurrencyUIPanelSimple>& type);

  void Initialise();
  // Between these two it follows every change.
  void Activate();
  void Disable();
  void Redraw();
  void SetAmount(int amount, bool format = false);
  // Where coins fly to.
  GameObject& RectTransform() const;

  void OnCreated() override;

 private:
  CurrencyType currencyType = CurrencyType::Coins;
  bool initialiseOnStart = false;
  bool updateOnChange = true;
  bool useFormattedAmount = false;
  Ref<Text> text;
  Ref<Image> icon;
};

}  // namespace tilematch
