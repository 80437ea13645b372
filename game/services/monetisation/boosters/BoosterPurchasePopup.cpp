#include "game/services/monetisation/boosters/BoosterPurchasePopup.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/offers/CoinOffers.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/services/monetisation/boosters/BoosterShop_HudScript.h"
#include "game/services/monetisation/shop/Shop_PopUp.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterPurchasePopup);

void BoosterPurchasePopup::Describe(Description<BoosterPurchasePopup>& type) {
  using Self = BoosterPurchasePopup;
  type.Base<GamePopup>()
      .Field("boosterShopHudTemplate", &Self::boosterShopHudTemplate)
      .Field("amountText", &Self::amountText)
      .Field("titleText", &Self::titleText)
      .Field("infoText", &Self::infoText)
      .Field("priceText", &Self::priceText)
      .Field("m_boosterImage", &Self::m_boosterImage)
      .Call("BuyButtonClicked", &Self::BuyButtonClicked)
      .Call("ClosePopup", &Self::ClosePopup);
}

BoosterPurchasePopup* BoosterPurchasePopup::Open(Match3BoosterType booster) {
  if (BoosterPurchasePopup* const open = ::PopupManager::Instance->GetActivePopup<BoosterPurchasePopup>()) return open;
  BoosterPurchasePopup* const popup = ::PopupManager::Instance->Show<BoosterPurchasePopup>();
  if (popup) popup->Init(booster);
  return popup;
}

void BoosterPurchasePopup::OnStart() {
  const BoosterInfo info = BoosterInfoData::Get().Of(boosterType);
  m_buyAmount = info.buyableAmount;
  m_price = info.price;
  BoosterInfoData::Explain(boosterType, *titleText, *infoText);
  m_boosterImage->SetSprite(info.regularImage);
  amountText->SetPlain(Concat("x", m_buyAmount));
  priceText->SetPlain(KovrinExtensionsMethods::ToFormat(m_price));
  // The coin counter is a child of this window. So the shop covers it, and it disappears together with the window.
  boosterShopHud = boosterShopHudTemplate->Spawn<BoosterShop_HudScript>(&Object());
  boosterShopHud->Init();
  boosterShopHud->Show();
}

void BoosterPurchasePopup::BuyButtonClicked() {
  if (popupClosed || IsClosing()) return;
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < m_price) return void(PopupManager->Show<Shop_PopUp>());
  BoughtItems::RunCoinPurchase([this] {
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -m_price);
    GameDelegates::Raise_OnCoinsUsed(m_price);
    DataStoreManager::SetAmount(boosterType, m_buyAmount);
  });
  CoinOffers::SaveToCloud();
  ClosePopup();
  if (LevelEnterPopup* const door = PopupManager->GetActivePopup<LevelEnterPopup>()) door->RefreshViewsAfterBuy();
  if (MyMatch3BoosterManager::Instance) MyMatch3BoosterManager::Instance->RefreshScreenViewsAfterBuy();
}

void BoosterPurchasePopup::ClosePopup() {
  if (std::exchange(popupClosed, true)) return;
  if (!boosterShopHud) return Close();
  boosterShopHud->Hide({this, [this] {
                          std::exchange(boosterShopHud, {})->Object().Destroy();
                          Close();
                        }});
}

void BoosterPurchasePopup::OnClose() {
  GamePopup::OnClose();
  if (Match3GameplayStateManager::Instance) Match3GameplayStateManager::Instance->UnlockUserInterActions(kBoardLock);
}
