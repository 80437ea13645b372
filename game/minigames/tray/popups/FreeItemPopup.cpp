#include "game/minigames/tray/popups/FreeItemPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/popups/RewardItem.h"
#include "game/minigames/tray/screen/GameDataManager.h"
#include "game/minigames/tray/screen/GamePlayManager.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"

REGISTER(FreeItemPopup);

void FreeItemPopup::Describe(Description<FreeItemPopup>& type) {
  type.Base<AdOfferingPanel>()
      .Field("popup", &FreeItemPopup::popup)
      .Field("controls", &FreeItemPopup::controls)
      .Field("icon", &FreeItemPopup::icon)
      .Field("txtTitle", &FreeItemPopup::txtTitle)
      .Field("txtAbout", &FreeItemPopup::txtAbout)
      .Field("txtCount", &FreeItemPopup::txtCount)
      .Field("coinAmount", &FreeItemPopup::coinAmount)
      .Field("coinSource", &FreeItemPopup::coinSource)
      .Call("TouchClose", &FreeItemPopup::TouchClose)
      .Call("TouchContinue_Coin", &FreeItemPopup::TouchContinue_Coin);
}

FreeItemPopup::FreeItemPopup() : AdOfferingPanel(WatchAdTypes::TileMatchBoosterPopup) {}

void FreeItemPopup::OpenFreeItemPopup(ITEMHELP_TYPE itemHelpType) {
  configItemShop = {Config::ConvertItemHelpTypeToShopItem(itemHelpType), 1};
  popup->SetActive(true);
  controls->SetInteractable(true);
  coinAmount->SetText(KovrinExtensionsMethods::ToFormat(GameDataManager::Instance->BoosterPurchaseValue()));
  icon->SetSprite(RewardItem::PictureOf(configItemShop.shopItemType));
  txtTitle->SetTerm(Concat("tiles.", EnumName(itemHelpType)));
  txtAbout->SetTerm(Concat("tiles.", EnumName(itemHelpType), ".about"));
  txtCount->SetText(Concat(configItemShop.countItem));
  PrepareAd();
}

void FreeItemPopup::Hide() { popup->SetActive(false); }

bool FreeItemPopup::IsShown() const { return popup->IsActive(); }

void FreeItemPopup::TouchClose() {
  if (!controls->IsInteractable()) return;
  Hide();
  GamePlayManager::instance->SetUnPause();
}

void FreeItemPopup::NoteEarned() {
  if (!std::exchange(isEarned, true)) Config::BuySucces_ItemShop(configItemShop);
}

void FreeItemPopup::WatchAds_Finished() {
  NoteEarned();
  isEarned = false;
  TileGames::Sound("reward");
  if (IsShown()) TouchClose();
}

void FreeItemPopup::TouchContinue_Coin() {
  const int price = GameDataManager::Instance->BoosterPurchaseValue();
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < price) return GamePlayManager::instance->OpenShopPopup();
  controls->SetInteractable(false);
  const auto onPaid = [this] {
    GamePlayManager::instance->OpenRewardPopup({configItemShop});
    Hide();
  };
  // The coins fly from the coin counter of this scene, not from the side panel.
  SidePanelPopUp::SetDataForAnimation(true, false, false, false, false, false, true, coinSource);
  BoughtItems::RunCoinPurchase([&] {
    SidePanelPopUp::MoveItemOutSidePanel({RewardableItemEnum::Coin, -price}, icon->Object().Position(), 1,
                                         {this, onPaid});
    Config::BuySucces_ItemShop(configItemShop);
  });
  GameDelegates::Raise_OnCoinsUsed(price);
}
