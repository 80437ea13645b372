#include "game/services/monetisation/shop/BuyPowerUp.h"

#include "engine/inject/Container.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/level/offers/NotEnoughCoinPopUp.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/services/monetisation/boosters/BoosterInfoPopUp.h"
#include "game/services/monetisation/shop/ShopScreenTabHandler.h"
#include "game/services/monetisation/shop/Shop_PopUp.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/settings/UnlockLevels.h"

REGISTER(BuyPowerUp);

void BuyPowerUp::Describe(Description<BuyPowerUp>& type) {
  using Self = BuyPowerUp;
  type.Field("m_boosterType", &Self::m_boosterType)
      .Field("priceText", &Self::priceText)
      .Field("amountText", &Self::amountText)
      .Field("ownedText", &Self::ownedText)
      .Field("buyButton", &Self::buyButton)
      .Field("lockedButton", &Self::lockedButton)
      .Field("m_boosterImage", &Self::m_boosterImage)
      .Call("BuyThisBooster", &Self::BuyThisBooster)
      .Call("ClikedOnlockedBooster", &Self::ClikedOnlockedBooster)
      .Call("OpenInfoPanel", &Self::OpenInfoPanel);
}

void BuyPowerUp::OnStart() {
  const BoosterInfoData& table = BoosterInfoData::Get();
  m_shopPopUp = Object().GetAbove<Shop_PopUp>();
  m_price = table.BoosterPrice(m_boosterType);
  m_BuyAmount = table.BuyableAmount(m_boosterType);
  m_boosterImage->SetSprite(table.GetSprite_Regular(m_boosterType));
  amountText->SetPlain(Concat("+", m_BuyAmount));
  isUnlocked = Container::Process().Get<UnlockManager>()->IsUnlocked(UnlockType::Booster, int(m_boosterType));
  unlockLevel = UnlockLevels::Of(m_boosterType);
  DataStoreManager::BoosterTypeAmountChange.Add(this, &BuyPowerUp::DecideView);
  DecideView();
}

void BuyPowerUp::DecideView() {
  priceText->SetPlain(KovrinExtensionsMethods::ToFormat(m_price));
  isUnlocked ? ownedText->SetTerm("shop.YouHave", DataStoreManager::GetAmount(m_boosterType))
             : ownedText->SetTerm("shop.unlockat", unlockLevel);
  buyButton->SetActive(isUnlocked);
  lockedButton->SetActive(!isUnlocked);
}

void BuyPowerUp::BuyThisBooster() {
  if (!isUnlocked || doubleTap.IsOn()) return;
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < m_price) {
    const auto showCoins = [this] {
      m_shopPopUp->Object().Get<ShopScreenTabHandler>()->ChangeScreen(ShopScreenTabHandler::TabType::Bundles);
      m_shopPopUp->OnMoreButtonClick();
    };
    m_shopPopUp->PopupManager->Show<NotEnoughCoinPopUp>()->InitPopUp(Terms::Get("shop.notCoin"), {this, showCoins});
    return;
  }
  doubleTap.Begin();
  BoughtItems::RunCoinPurchase([this] {
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -m_price);
    GameDelegates::Raise_OnCoinsUsed(m_price);
    SidePanelPopUp::MoveItemInSidePanel({GameExtensions::ConvertToRewardableItem(m_boosterType), m_BuyAmount},
                                        m_boosterImage->Object().Position(), 1);
  });
  DecideView();
}

void BuyPowerUp::ClikedOnlockedBooster() {
  ToastMessageController::Show(Terms::Get("Booster Unlock at level", {unlockLevel}), false);
}

void BuyPowerUp::OpenInfoPanel() {
  m_shopPopUp->Object().Get<BoosterInfoPopUp>()->SetBoosterDataAndOpen(m_boosterType);
}
