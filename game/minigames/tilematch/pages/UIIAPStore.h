#pragma once

#include "game/minigames/kit/currency/Currency.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/pages/UIAnimations.h"
#include "game/minigames/kit/pages/UIPage.h"

class GameObject;
class Rect;

namespace tilematch {

class CurrencyUIPanelSimple;

// The store page. Each offer on it is a StoreItem, which also gives the player the goods.
class UIIAPStore final : public UIPage {
 public:
  static void Describe(Description<UIIAPStore>& type);

  void Initialise() override;
  void PlayShowAnimation() override;
  void PlayHideAnimation() override;

  void OnCloseButtonClicked();
  void Hide();
  void SpawnCurrencyCloud(GameObject& spawnRectTransform, CurrencyType currencyType, int amount,
                          SimpleCallback completeCallback = {});

 private:
  Ref<CurrencyUIPanelSimple> coinsUI;
  Ref<Rect> safeAreaTransform;
  UIScaleAnimation window;
  // Hidden if the game has no ads.
  Ref<GameObject> videoOffer;
};

}  // namespace tilematch
