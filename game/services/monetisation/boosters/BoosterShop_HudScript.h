#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Rect;
class Text;
struct ExchangeDataBase;

// Shows the player's coins above a window that sells something for coins. Slides in from the top.
class BoosterShop_HudScript final : public Component {
 public:
  static void Describe(Description<BoosterShop_HudScript>& type);

  void Init();
  void Show();
  void Hide(Callback<> onComplete);
  void UpdateInventoryProcess(const ExchangeDataBase& exchange);
  void CoinButtonClick();

  void OnCreated() override;

 private:
  static constexpr float kHiddenY = 150;
  static constexpr float kSlideSeconds = 0.1f;

  Tween Slide(float from, float to);
  void ShowCoins();

  Ref<Rect> rectTransform;
  Ref<Text> Coin;
};
