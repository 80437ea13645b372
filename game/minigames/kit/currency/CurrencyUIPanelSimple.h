#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/kit/currency/Currency.h"

class GameObject;
class Image;
class Text;

namespace tilematch {

// Shows how much the player has of one currency.
class CurrencyUIPanelSimple final : public Component {
 public:
  static void Describe(Description<CurrencyUIPanelSimple>& type);

  void Initialise();
  // After Activate, the number follows every change, until Disable is called.
  void Activate();
  void Disable();
  void Redraw();
  void SetAmount(int amount, bool format = false);
  // Returns the icon. Coins fly to it.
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
