#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/kit/pages/UIAnimations.h"
#include "game/minigames/kit/pages/UIPage.h"
#include "game/ports/IAdRewardProvider.h"

class GameObject;
class Image;
class Rect;
class Text;

namespace tilematch {

class CurrencyUIPanelSimple;
class PUSettings;

// Sells several pieces of a power-up for coins, or gives one piece for an ad.
class PUUIPurchasePanel final : public Component, public IPopupWindow, public IAdRewardProvider {
 public:
  static void Describe(Description<PUUIPurchasePanel>& type);

  void Initialise();
  void Show(PUSettings& powerUp);
  void Close();
  bool IsOpened() const override { return isOpened; }
  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

 private:
  void OnPurchaseClicked();
  void OnWatchClicked();
  void OnCloseClicked();
  void CloseWithReward(int amount);

  Ref<GameObject> powerUpPurchasePanel;
  Ref<Rect> safeAreaTransform;
  UIScaleAnimation window;
  Ref<Text> titleText;
  Ref<Image> powerUpPurchasePreview;
  Ref<Text> powerUpPurchaseAmountText;
  Ref<Text> powerUpPurchaseDescriptionText;
  Ref<Text> powerUpPurchasePriceText;
  Ref<Image> powerUpPurchaseIcon;
  Ref<GameObject> watchADButton;
  Ref<CurrencyUIPanelSimple> currencyPanel;
  Ref<PUSettings> settings;
  bool isOpened = false;
  // True if the player has watched the ad to the end, but it still covers the game. The piece has been given already.
  bool isEarned = false;
};

}  // namespace tilematch
