/*
 * Fills in a card that sells a pack for money and follows its purchase through to the rewards. The
 * store button's product comes from the card's data, and the purchase events report back here.
 * While a purchase runs, the parent popup is told that moves are awaited. After a success the
 * rewards fly across the screen first, and only then does the popup receive the pack.
 */
#include "game/level/offers/OutOfMoveIAPHandler.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/level/offers/CoinOffers.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/RewardPort.h"
#include "game/ports/ShopPort.h"
#include "game/shell/helpers/UnusedPayment.h"

REGISTER(OutOfMoveIAPHandler);

namespace {

// Clicks and purchases are reported as gameplay events only while the level scene is active.
bool IsOnBoard() { return Scenes::Active().Name() == SceneNames::kLevel; }

}  // namespace

void OutOfMoveIAPDatas::Describe(Description<OutOfMoveIAPDatas>& type) {
  using Self = OutOfMoveIAPDatas;
  type.Field("BundleName", &Self::BundleName)
      .Field("IAP_ID_Android", &Self::IAP_ID_Android)
      .Field("IAP_ID_IOS", &Self::IAP_ID_IOS)
      .Field("HowManyMoves", &Self::HowManyMoves)
      .Field("CoinsForMoves", &Self::CoinsForMoves)
      .Field("Rewards", &Self::Rewards);
}

// Contains all rewards of the pack, including those for which the card has no holder.
std::vector<ItemAmountPair> OutOfMoveIAPDatas::ItemCollection() const {
  std::vector<ItemAmountPair> items;
  for (const RewardDataType& reward : Rewards) items.emplace_back(reward.rewardType, reward.Amount);
  return items;
}

void RewardHolders::Describe(Description<RewardHolders>& type) {
  type.Field("Icon", &RewardHolders::Icon).Field("Amount", &RewardHolders::Amount);
}

void RewardHolders::Init(const SpritePtr& sprite, std::string_view amount) const {
  if (sprite) Icon->SetSprite(sprite);
  Amount->SetPlain(amount);
}

void OutOfMoveIAPHandler::Describe(Description<OutOfMoveIAPHandler>& type) {
  using Self = OutOfMoveIAPHandler;
  type.Field("Datas", &Self::Datas)
      .Field("headingText", &Self::headingText)
      .Field("movesTxt", &Self::movesTxt)
      .Field("descTxt", &Self::descTxt)
      .Field("rewardHolders", &Self::rewardHolders)
      .Field("storeButton", &Self::storeButton)
      .Field("movesTxtStructure", &Self::movesTxtStructure)
      .Field("descTxtStructure", &Self::descTxtStructure)
      .Call("PurchaseInitialized", &Self::PurchaseInitialized)
      .Call("BuySuccess", &Self::BuySuccess)
      .Call("BuyFailed", &Self::BuyFailed);
}

void OutOfMoveIAPHandler::SetDatas() {
  parent = Object().GetAbove<OutOfMovePopUp>();
  // The loop below reads a reward for each holder, so 3 holders with 2 rewards would read past the
  // end. More rewards than holders are allowed, and the surplus is just not shown on the card.
  if (!parent || !headingText || !movesTxt || !descTxt || !storeButton || rewardHolders.size() > Datas.Rewards.size()) {
    return DebugClass::DebugErrorMessage(
        "|=>| Missing Refference check [Reff] section in script! error is : ", Object().Path(), " is incomplete");
  }
  headingText->SetTerm(Datas.BundleName);
  movesTxt->SetTerm(movesTxtStructure, Datas.HowManyMoves);
  descTxt->SetTerm(descTxtStructure, Datas.HowManyMoves);
  for (size_t index = 0; index < rewardHolders.size(); ++index) {
    const RewardDataType& reward = Datas.Rewards[index];
    rewardHolders[index].Init(RewardPort::Get().GetRewardSprite(reward.rewardType), reward.GetAmountString());
  }
  storeButton->SetProduct(Datas.IAP_ID_Android, Datas.IAP_ID_IOS);
}

// Starts the waiting state. BuyFailed ends it, while BuySuccess keeps it up until the moves are
// handed over.
void OutOfMoveIAPHandler::PurchaseInitialized() {
  parent->SetAwaitingMoves(true);
  ShopPort::Get().SetShopLoadingShown(true);
  if (IsOnBoard()) LevelReportPort::Get().AddEntryForInAppClickInGameplay(Object().Name());
}

void OutOfMoveIAPHandler::BuySuccess() {
  parent->SetAwaitingMoves(true);
  ShopPort::Get().SetShopLoadingShown(false);
  // Noted before the animation starts, because the moves arrive only after it. If the game ends in
  // between, the player is owed these coins in place of the moves.
  UnusedPayment::Note({{RewardableItemEnum::Coin, Datas.CoinsForMoves}}, CoinOffers::kExtraMovesTerm);
  // The popup gets the pack through AfterAnimation, so the moves depend on this callback being
  // run.
  RewardPort::Get().MoveItemInScreen(Datas.ItemCollection(), {this, &OutOfMoveIAPHandler::AfterAnimation},
                                     Datas.BundleName, false);
  CoinOffers::SaveToCloud();
  if (IsOnBoard()) LevelReportPort::Get().AddEntryForInAppBuyInGameplay(Object().Name());
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

// Undoes both steps of PurchaseInitialized, the waiting state and the loading display, before the
// failure is shown.
void OutOfMoveIAPHandler::BuyFailed() {
  parent->SetAwaitingMoves(false);
  ShopPort::Get().SetShopLoadingShown(false);
  ShopPort::Get().ShowPurchaseFailed();
}

// Passes on the whole pack, so the parent popup is what grants the moves.
void OutOfMoveIAPHandler::AfterAnimation() { parent->InAppPurchaseReward(Datas); }
