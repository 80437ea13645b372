#include "game/minigames/tilematch/powerups/PUUIPurchasePanel.h"

#include <utility>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/currency/CurrenciesController.h"
#include "game/minigames/kit/currency/CurrencyUIPanelSimple.h"
#include "game/minigames/kit/pages/NotchSaveArea.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/shared/RewardClaimEffectTileMatch_Controller.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tilematch/pages/PageAds.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tilematch/powerups/PUSettings.h"

namespace tilematch {

REGISTER(PUUIPurchasePanel);

void PUUIPurchasePanel::Describe(Description<PUUIPurchasePanel>& type) {
  using Self = PUUIPurchasePanel;
  type.Field("powerUpPurchasePanel", &Self::powerUpPurchasePanel)
      .Field("safeAreaTransform", &Self::safeAreaTransform)
      .Field("window", &Self::window)
      .Field("titleText", &Self::titleText)
      .Field("powerUpPurchasePreview", &Self::powerUpPurchasePreview)
      .Field("powerUpPurchaseAmountText", &Self::powerUpPurchaseAmountText)
      .Field("powerUpPurchaseDescriptionText", &Self::powerUpPurchaseDescriptionText)
      .Field("powerUpPurchasePriceText", &Self::powerUpPurchasePriceText)
      .Field("powerUpPurchaseIcon", &Self::powerUpPurchaseIcon)
      .Field("watchADButton", &Self::watchADButton)
      .Field("currencyPanel", &Self::currencyPanel)
      .Call("OnPurchaseClicked", &Self::OnPurchaseClicked)
      .Call("OnWatchClicked", &Self::OnWatchClicked)
      .Call("OnCloseClicked", &Self::OnCloseClicked);
}

void PUUIPurchasePanel::Initialise() {
  NotchSaveArea::RegisterRectTransform(*safeAreaTransform);
  currencyPanel->Initialise();
  powerUpPurchasePanel->SetActive(false);
}

void PUUIPurchasePanel::Show(PUSettings& powerUp) {
  settings = &powerUp;
  isOpened = true;
  currencyPanel->Redraw();
  titleText->SetText(powerUp.title);
  powerUpPurchasePreview->SetSprite(powerUp.icon);
  powerUpPurchaseDescriptionText->SetText(powerUp.description);
  powerUpPurchasePriceText->SetText(KovrinExtensionsMethods::ToFormat(powerUp.price));
  powerUpPurchaseAmountText->SetText(Concat("x", powerUp.purchaseAmount));
  powerUpPurchaseIcon->SetSprite(CurrenciesController::GetCurrency(powerUp.currencyType).icon);
  PrepareAdOffer(*watchADButton, WatchAdTypes::PurchasePanelWatchAd);
  powerUpPurchasePanel->SetActive(true);
  window.Show(1.05f, 0.3f);
  UIController::OnPopupWindowOpened(*this);
}

void PUUIPurchasePanel::Close() {
  if (!std::exchange(isOpened, false)) return;
  powerUpPurchasePanel->SetActive(false);
  UIController::OnPopupWindowClosed(*this);
}

void PUUIPurchasePanel::WatchAds() { TileGames::RequestAd(this, WatchAdTypes::PurchasePanelWatchAd); }

void PUUIPurchasePanel::NoteEarned() {
  if (!std::exchange(isEarned, true)) PUController::AddPowerUp(settings->type, 1);
}

void PUUIPurchasePanel::GiveAdWatchReward() {
  NoteEarned();
  isEarned = false;
  CloseWithReward(1);
}

void PUUIPurchasePanel::OnPurchaseClicked() {
  AudioController::PlayButtonSound();
  if (isOpened && PUController::PurchasePowerUp(settings->type)) CloseWithReward(settings->purchaseAmount);
}

void PUUIPurchasePanel::OnWatchClicked() {
  AudioController::PlayButtonSound();
  TileGames::OfferAd(*this);
}

void PUUIPurchasePanel::OnCloseClicked() {
  AudioController::PlayButtonSound();
  Close();
}

void PUUIPurchasePanel::CloseWithReward(int amount) {
  RewardClaimEffectTileMatch_Controller::instance->RewardEffectScreenAppearUI(
      {{TileMatchRewardType(int(settings->type) + 1), amount}});
  Close();
}

}  // namespace tilematch
