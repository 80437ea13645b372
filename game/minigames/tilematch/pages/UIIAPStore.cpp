#include "game/minigames/tilematch/pages/UIIAPStore.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/currency/CurrencyUIPanelSimple.h"
#include "game/minigames/kit/currency/FloatingCloud.h"
#include "game/minigames/kit/pages/NotchSaveArea.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/tilematch/pages/PageAds.h"

namespace tilematch {

REGISTER(UIIAPStore);

void UIIAPStore::Describe(Description<UIIAPStore>& type) {
  type.Field("coinsUI", &UIIAPStore::coinsUI)
      .Field("safeAreaTransform", &UIIAPStore::safeAreaTransform)
      .Field("window", &UIIAPStore::window)
      .Field("videoOffer", &UIIAPStore::videoOffer)
      .Call("OnCloseButtonClicked", &UIIAPStore::OnCloseButtonClicked);
}

void UIIAPStore::Initialise() {
  coinsUI->Initialise();
  NotchSaveArea::RegisterRectTransform(*safeAreaTransform);
}

void UIIAPStore::PlayShowAnimation() {
  coinsUI->Redraw();
  PrepareAdOffer(*videoOffer, WatchAdTypes::TileMatchShopBooster);
  window.Show(1.05f, 0.3f);
  UIController::OnPageOpened(*this);
}

void UIIAPStore::PlayHideAnimation() { UIController::OnPageClosed(*this); }

void UIIAPStore::OnCloseButtonClicked() {
  AudioController::PlayButtonSound();
  Hide();
}

void UIIAPStore::Hide() { UIController::HidePage<UIIAPStore>(); }

void UIIAPStore::SpawnCurrencyCloud(GameObject& spawnRectTransform, CurrencyType currencyType, int amount,
                                    SimpleCallback completeCallback) {
  FloatingCloud::SpawnCurrency(EnumName(currencyType), spawnRectTransform, coinsUI->RectTransform(), amount, {},
                               std::move(completeCallback));
}

}  // namespace tilematch
