/*
 * Hands out the contents of store items, for a watched video or a purchase. Both paths grant the
 * power-ups first, then close the store and play the reward effect. A purchase also adds coins and
 * leaves a receipt, which counts as told only when the effect reports back.
 */
#include "game/minigames/tilematch/pages/StoreItems.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/minigames/kit/currency/CurrenciesController.h"
#include "game/minigames/kit/currency/FloatingCloud.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tilematch/pages/UIIAPStore.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/ToastMessageController.h"

namespace tilematch {

REGISTER(ItemShop_VideoCoin);
REGISTER(ItemShopIAP);

void StoreItem::Describe(Description<StoreItem>& type) {
  type.Field("powerUps", &StoreItem::powerUps)
      .Field("powerUpsAmount", &StoreItem::powerUpsAmount)
      .Field("tileMatchRewards", &StoreItem::tileMatchRewards);
}

void StoreItem::GrantPowerUps(bool isUpdate) const {
  for (const PUType kind : powerUps) {
    // Skips kinds that aren't valid values of the enum. Each of the others gets the full
    // `powerUpsAmount`; it isn't shared out.
    if (EnumUtils::IsEnumValid(kind)) PUController::AddPowerUp(kind, powerUpsAmount, isUpdate);
  }
}

void StoreItem::CloseStoreWithReward(Callback<> onArrived) const {
  UIController::HidePage<UIIAPStore>();
  RewardClaimEffectTileMatch_Controller::instance->RewardEffectScreenAppearUI(tileMatchRewards, {},
                                                                              std::move(onArrived));
}

void ItemShop_VideoCoin::Describe(Description<ItemShop_VideoCoin>& type) {
  type.Base<StoreItem>().Call("TouchBuy", &ItemShop_VideoCoin::TouchBuy);
}

void ItemShop_VideoCoin::TouchBuy() { TileGames::OfferAd(*this); }

void ItemShop_VideoCoin::WatchAds() { TileGames::RequestAd(this, WatchAdTypes::TileMatchShopBooster); }

void ItemShop_VideoCoin::NoteEarned() {
  // The exchange sets the flag and returns its old value, so repeated calls for one ad grant the
  // power-ups only once.
  if (!std::exchange(isEarned, true)) GrantPowerUps(true);
}

void ItemShop_VideoCoin::CompleteMethod(bool completed) {
  if (!completed) return ToastMessageController::Show("Claim Reward Fail!");
  // Grants the power-ups if NoteEarned hasn't run for this ad yet, and otherwise does nothing.
  // Clearing the flag afterwards lets the next ad grant them again.
  NoteEarned();
  isEarned = false;
  CloseStoreWithReward();
}

void ItemShopIAP::Describe(Description<ItemShopIAP>& type) {
  type.Base<StoreItem>()
      .Field("coinsAmount", &ItemShopIAP::coinsAmount)
      .Field("coinsText", &ItemShopIAP::coinsText)
      .Field("buy", &ItemShopIAP::buy)
      .Call("SucessFullyPurchase", &ItemShopIAP::SucessFullyPurchase);
}

void ItemShopIAP::OnStart() {
  // The label is made from the same `coinsAmount` that a purchase pays out, so the two can't
  // differ.
  coinsText->SetPlain(KovrinExtensionsMethods::ToFormat(coinsAmount));
  coinsText->Object().Parent()->SetActive(true);
}

void ItemShopIAP::SucessFullyPurchase() {
  // Passes false because the booster counts are updated later, in `tell`.
  GrantPowerUps(false);
  // If the player doesn't see the payment here, the main screen shows it later. It can't show power-ups, so it shows
  // the coins and the name of the pack.
  const auto pack = ShopProduct::Find(buy->ProductId());
  // If no product has this ID, the receipt gets an empty title.
  const Payouts::Receipt receipt =
      Payouts::AddReceipt({{RewardableItemEnum::Coin, coinsAmount}}, pack ? pack->title : "");
  // The coins are added now, not when the effect ends, so the balance doesn't depend on the player
  // watching it.
  CurrenciesController::Add(CurrencyType::Coins, coinsAmount);
  // Holds its own copy of the receipt, because it can run after this method has returned.
  const auto tell = [receipt] {
    PUController::UpdateBoosterCount();
    receipt.MarkTold();
  };
  CloseStoreWithReward({this, tell});
  // Comes last, so that listeners find the coins and power-ups already granted.
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

void ItemShopIAP::SpawnCurrencyCloud(GameObject& spawnRectTransform, CurrencyType currencyType, int amount,
                                     SimpleCallback completeCallback) {
  // The currency is passed by its enum name, so renaming a value of CurrencyType changes what is
  // asked for here.
  FloatingCloud::SpawnCurrency(EnumName(currencyType), spawnRectTransform, Object(), amount, {},
                               std::move(completeCallback));
}

}  // namespace tilematch
