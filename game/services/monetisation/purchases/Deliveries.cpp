#include "game/services/monetisation/purchases/Deliveries.h"

#include <algorithm>
#include <map>

#include "engine/device/Purchases.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/screens/ChestBoxColor.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/services/monetisation/offers/NoAds_Inapp_Opener.h"
#include "game/services/monetisation/offers/PiggyBank.h"
#include "game/services/monetisation/offers/StarterPackOpen.h"
#include "game/services/monetisation/purchases/ProductExtension.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/services/monetisation/shop/Shop_PopUp.h"
#include "game/services/monetisation/vip/SingleVipRecord.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

std::map<std::string, Callback<const DeliveryWishes&>> eventDeliveries;

struct SoldOnce {
  std::function<bool()> isBought;
  std::function<int()> reached;
};
std::map<std::string, SoldOnce> soldOnce;

void DeliverPack(const ShopProduct& product, const Callback<>& shown) {
  GameDelegates::Raise_OnAnyPurchaseSuccess();
  if (product.family == ProductFamily::CoinPack) {
    Shop_PopUp::CoinPackPurchaseSuccessfullyNextOfferShowIndex(product.nextOfferShowIndex);
  } else if (product.family == ProductFamily::OfferPack) {
    Shop_PopUp::OfferPackPurchaseSuccessfullyNextOfferShowIndex(product.nextOfferShowIndex);
  }
  GameDelegates::RaiseonShopIapRewardAnimationStart();
  const auto end = [shown] {
    GameDelegates::RaiseonShopIapRewardAnimationEnd();
    shown();
  };
  SidePanelPopUp::MoveItemInScreen(product.m_packData, {Forever(), end}, product.title);
}

void DeliverNoAds(const Callback<>& shown) {
  SPrefs::SetInt(DBKeys::NoAds_PurchasedKey, 1);
  ThankForPurchase();
  if (NoAds_Inapp_Opener::Instance) NoAds_Inapp_Opener::Instance->TurnOnOffAdButton();
  shown();
}

void DeliverStarterOffer(const ShopProduct& product, const DeliveryWishes& wishes) {
  std::vector<ItemAmountPair> items = product.m_packData;
  for (ItemAmountPair& item : items) item.amount = ProductExtension::Multiply(item.amount, wishes.quantity.value_or(1));
  StarterPackOpen::UpdateCurentSelected();
  StarterPackOpen::SetLevelReachVal();
  SidePanelPopUp::MoveItemsInCart(items, wishes.shown);
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

void DeliverPiggyBank(const ShopProduct& product, const DeliveryWishes& wishes) {
  PiggyBank bank;
  // Pay at least what the player saw when they went to pay: the bank may have been emptied before the purchase arrived.
  // It is never sold with fewer coins than the checkpoint.
  const int coins = std::max({bank.GetCurrentGoldPot(), bank.m_checkPoint, wishes.order ? wishes.order->reached : 0});
  bank.ResetPiggyBankPot();
  SidePanelPopUp::MoveItemInChest({{RewardableItemEnum::Coin, coins}}, wishes.shown, product.title,
                                  ChestBoxColor::RedWood);
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

}  // namespace

void ThankForPurchase() { ToastMessageController::Show("Purchase Successfully Completed!"); }

ShopProduct CoinsFor(std::string_view product) {
  const auto priceOf = [](std::string_view id) {
    const std::optional<StoreProduct> sold = Purchases::Current().Product(id);
    return sold ? sold->price : 0;
  };
  std::vector<ShopProduct> packs = ShopProduct::All();
  std::erase_if(packs, [](const ShopProduct& pack) { return pack.family != ProductFamily::CoinPack; });
  std::ranges::sort(packs, {}, [&](const ShopProduct& pack) { return priceOf(pack.id); });
  const auto isWorthIt = [&](const ShopProduct& pack) { return priceOf(pack.id) >= priceOf(product); };
  const auto found = std::ranges::find_if(packs, isWorthIt);
  return found == packs.end() ? packs.back() : *found;
}

void DeliverInCoins(std::string_view product, const Callback<>& shown) {
  const ShopProduct pack = CoinsFor(product);
  SidePanelPopUp::MoveItemInScreen(pack.m_packData, shown, pack.title);
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

void DeliverProduct(const ShopProduct& product, const DeliveryWishes& wishes) {
  switch (product.family) {
    case ProductFamily::Plain:
    case ProductFamily::CoinPack:
    case ProductFamily::OfferPack: return DeliverPack(product, wishes.shown);
    case ProductFamily::Bundle: GameDelegates::Raise_OnAnyPurchaseSuccess(); [[fallthrough]];
    case ProductFamily::Welcome: return SidePanelPopUp::MoveItemsInCart(product.m_packData, wishes.shown);
    case ProductFamily::NoAds: return DeliverNoAds(wishes.shown);
    case ProductFamily::Starter: return DeliverStarterOffer(product, wishes);
    case ProductFamily::PiggyBank: return DeliverPiggyBank(product, wishes);
    case ProductFamily::Vip: return VIPOfferManager::Instance->DeliverPass(product.id, wishes);
    case ProductFamily::SingleVip:
      return SingleVipRecord::IsStoredPassRunning() ? DeliverInCoins(product.id, wishes.shown)
                                                    : SingleVipRecord().DeliverPass(wishes);
    case ProductFamily::Event: return eventDeliveries[product.id](wishes);
  }
}

std::optional<bool> IsBought(const ShopProduct& product) {
  // A pass that has ended does not count: the player can buy the next one.
  if (product.family == ProductFamily::Vip)
    return VIPOfferManager::Instance && VIPOfferManager::Instance->IsVIPOfferPurchased();
  if (product.family == ProductFamily::SingleVip) return SingleVipRecord::IsStoredPassRunning();
  // Most other purchases remove the ads too, so the player may have this without having bought the product.
  if (product.family == ProductFamily::NoAds) return SPrefs::GetInt(DBKeys::NoAds_PurchasedKey) == 1;
  const auto known = soldOnce.find(product.id);
  return known == soldOnce.end() ? std::nullopt : std::optional(known->second.isBought());
}

void RegisterSoldOnce(const std::string& product, std::function<bool()> isBought, std::function<int()> reached) {
  soldOnce[product] = {std::move(isBought), std::move(reached)};
}

void NoteSold(std::string_view product, const std::string& transaction, const Payouts::Round& round) {
  Payouts::NoteClaimed(Concat(kSold, " ", product, " ", transaction), round, {});
}

void NoteOrder(const ShopProduct& product) {
  if (product.family == ProductFamily::PiggyBank)
    return PendingOrder::Note(product.id, PiggyBank().GetCurrentGoldPot());
  const auto known = soldOnce.find(product.id);
  if (known != soldOnce.end() && known->second.reached) PendingOrder::Note(product.id, known->second.reached());
}

void RegisterDelivery(const std::string& product, Callback<const DeliveryWishes&> deliver) {
  eventDeliveries[product] = std::move(deliver);
}
