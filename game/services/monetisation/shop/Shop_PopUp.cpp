/*
 * Runs the shop popup: which cards are visible, how the rows fold and unfold, and what happens on
 * closing or on buying "no ads". OnStart collects the cards from the rows, folds the rows and
 * calls Init. The flag moreBtnClicked decides between one card and all cards of a group, so it has
 * to change before PackShowRefreshData runs. Which single card is shown comes from a stored index
 * for each group, which the two static methods write.
 */
#include "game/services/monetisation/shop/Shop_PopUp.h"

#include "engine/device/StoreButton.h"
#include "engine/device/System.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Rect.h"
#include "game/core/app/SceneNames.h"
#include "game/core/globals/Links.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/panels/SceneButtonsUIController.h"
#include "game/level/ads/WatchAdPopUp.h"
#include "game/services/analytics/playdata/TestDocEntryLevelDoc.h"
#include "game/services/monetisation/purchases/IAP_PurchaseCallbacks.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/shell/audio/AudioEnums.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

namespace {

constexpr float kNoAdsCardHideSeconds = 1;

std::vector<ShopPackObject> CardsOf(const Rect& row) {
  std::vector<ShopPackObject> packs;
  // Each child of the row becomes a pack with a single part. The order of the children is
  // therefore the order that the stored index counts in.
  for (GameObject* const card : row.Object().Children()) packs.push_back({{card}});
  return packs;
}

}  // namespace

void ShopPackObject::Describe(Description<ShopPackObject>& type) { type.Field("shopPack", &ShopPackObject::shopPack); }

void FoldedShelf::Describe(Description<FoldedShelf>& type) {
  using Self = FoldedShelf;
  type.Field("row", &Self::row).Field("at", &Self::at).Field("scale", &Self::scale);
}

REGISTER(Shop_PopUp);

void Shop_PopUp::Describe(Description<Shop_PopUp>& type) {
  using Self = Shop_PopUp;
  type.Base<GamePopup>()
      .Field("m_closeButton", &Self::m_closeButton)
      .Field("shelves", &Self::shelves)
      .Field("shelfRoom", &Self::shelfRoom)
      .Field("_moreButtonGO", &Self::_moreButtonGO)
      .Field("_noAdsBtn", &Self::_noAdsBtn)
      .Field("noAdsBuyButton", &Self::noAdsBuyButton)
      .Call("OnMoreButtonClick", &Self::OnMoreButtonClick)
      .Call("OnForYouButtonClick", &Self::OnForYouButtonClick)
      .Call("OnSupportButtonClick", &Self::OnSupportButtonClick)
      .Call("NoAdsPurchaseSucess", &Self::NoAdsPurchaseSucess)
      .Call("NoAdsPurchaseFailed", &Self::NoAdsPurchaseFailed);
}

// Only stores the index. An open shop shows the new card when PackShowRefreshData runs again.
void Shop_PopUp::OfferPackPurchaseSuccessfullyNextOfferShowIndex(int i) {
  SPrefs::SetInt(DBKeys::ShopOfferBundleViewIndex, i);
}

void Shop_PopUp::CoinPackPurchaseSuccessfullyNextOfferShowIndex(int i) {
  SPrefs::SetInt(DBKeys::ShopCoinBundleViewIndex, i);
}

void Shop_PopUp::PlayShowAnimation(Callback<> callback) {
  AudioManager::Play(UIAudioClipEnum::ShopOpeningPopUp);
  GamePopup::PlayShowAnimation(std::move(callback));
}

void Shop_PopUp::PlayHideAnimation(Callback<> callback) {
  AudioManager::Play(UIAudioClipEnum::ShopClosingPopUp);
  GamePopup::PlayHideAnimation(std::move(callback));
}

void Shop_PopUp::OnStart() {
  if (SceneButtonsUIController::Instance) SceneButtonsUIController::Instance->SetCovered(true);
  m_closeButton->OnClick.Add(this, &Shop_PopUp::CloseButtonClicked);
  for (FoldedShelf& shelf : shelves) {
    // The place must be saved before Fold moves the row, or Unfold would send the row to its
    // folded place.
    shelf.unfoldedAt = shelf.row->AnchoredPosition();
    Fold(shelf);
  }
  // The order of the shelves is fixed: bundles first, coin packs second. Both lists must be filled
  // before Init, which shows and hides their cards.
  _shopPackObjects = CardsOf(*shelves.at(0).row);
  _coinPackObjects = CardsOf(*shelves.at(1).row);
  Init();
  HideNoAdsIfBought();
  // The player may have removed the ads by a purchase on another device.
  GameDelegates::onUserDataChaged.Add(this, &Shop_PopUp::HideNoAdsIfBought);
  // Every purchase that raises this event also removes the ads, so the shop must stop selling "no ads".
  GameDelegates::onAnyPurchase.Add(
      this, [this] { Tween::After(this, kNoAdsCardHideSeconds, [this] { _noAdsBtn->SetActive(false); }); });
}

void Shop_PopUp::HideNoAdsIfBought() {
  // This only ever hides the card, so it can run again after each change of the user data.
  if (SPrefs::GetInt(DBKeys::NoAds_PurchasedKey) == 1) _noAdsBtn->SetActive(false);
}

void Shop_PopUp::OnClose() {
  GamePopup::OnClose();
  if (SceneButtonsUIController::Instance) SceneButtonsUIController::Instance->SetCovered(false);
}

void Shop_PopUp::Init() {
  PackShowRefreshData();
  SetActiveMoreButton(true);
}

void Shop_PopUp::PackShowRefreshData() {
  ShowGroup(_shopPackObjects, DBKeys::ShopOfferBundleViewIndex);
  ShowGroup(_coinPackObjects, DBKeys::ShopCoinBundleViewIndex);
}

// Shows one card while the shop is folded and all cards after "more". With three packs and a
// stored 5, the index becomes clamp(5, 0, 2) = 2, so the last card is shown.
void Shop_PopUp::ShowGroup(const std::vector<ShopPackObject>& packs, const char* indexKey) const {
  // The stored number may be too high, if a pack was taken out of the shop.
  const int shown = std::clamp(SPrefs::GetInt(indexKey), 0, int(packs.size()) - 1);
  for (int i = 0; i < std::ssize(packs); ++i) {
    for (const Ref<GameObject>& part : packs[i].shopPack) part->SetActive(moreBtnClicked || i == shown);
  }
}

void Shop_PopUp::OnMoreButtonClick() {
  // Sets the flag and leaves if it was already set, so a second click does not start the unfolding
  // again.
  if (std::exchange(moreBtnClicked, true)) return;
  SetActiveMoreButton(false);
  PackShowRefreshData();
  // The cards were turned on just before, so Unfold measures rows that already have all their
  // cards.
  for (const FoldedShelf& shelf : shelves) Unfold(shelf);
}

void Shop_PopUp::OnForYouButtonClick() {
  // The flag is cleared before Init, because ShowGroup reads it. If the shop is already folded,
  // nothing needs to change.
  if (!std::exchange(moreBtnClicked, false)) return;
  Init();
  for (const FoldedShelf& shelf : shelves) Fold(shelf);
}

void Shop_PopUp::Fold(const FoldedShelf& shelf) {
  // An unfolding that is still running would go on moving and scaling the row after it was put
  // back, so it is stopped first.
  Tween::KillAll(shelf.row);
  shelf.row->SetAnchoredPosition(shelf.at);
  shelf.row->Object().SetLocalScale(shelf.scale);
}

// Moves the row to its place. If all its cards together are wider than the shop, makes them smaller.
void Shop_PopUp::Unfold(const FoldedShelf& shelf) const {
  const float wanted = Layout::WantedWidth(*shelf.row, LayoutElement::kUnbounded);
  // In a room 900 wide, a row that wants 1200 gets the scale 0.75. A row that wants 600 would get
  // 1.5, but the limit of 1 keeps cards from growing.
  const float scale = std::min(shelfRoom->Width() / wanted, 1.f);
  Tween::MoveAnchored(shelf.row, shelf.unfoldedAt, kUnfoldSeconds).SetUnscaled();
  Tween::Scale(shelf.row, scale, kUnfoldSeconds).SetUnscaled();
}

void Shop_PopUp::SetActiveMoreButton(bool value) { _moreButtonGO->SetActive(value); }

void Shop_PopUp::CloseButtonClicked() {
  // Another tap while the popup is closing must not close it twice or offer a second ad.
  if (IsClosing()) return;
  // Worked out before Close, while the shop is still open. A shop opened with a callback makes no
  // offer, and the level must be above the limit: with a limit of 10, level 10 gets none and level
  // 11 can.
  const bool offersAd = !Data.Callback && Scenes::Active().Name() == SceneNames::kMain &&
                        SPrefs::GetInt(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel &&
                        GameUtilities::HasAdProvider();
  Close();
  if (WatchAdPopUp* const offer = offersAd ? PopupManager->Show<WatchAdPopUp>() : nullptr) offer->Show();
}

void Shop_PopUp::OnSupportButtonClick() { System::Current().OpenAddress(Links::DiscordLink()); }

void Shop_PopUp::NoAdsPurchaseSucess() {
  GameDelegates::Raise_OnAnyPurchaseSuccess();
  if (Scenes::Active().Name() == SceneNames::kLevel)
    TestDocEntryLevelDoc::AddEntryForInAppBuyInGameplay(_noAdsBtn->Name());
  PurchaseDesk::Deliver(noAdsBuyButton->LastPurchase());
}

// The failure is handled by a component on the buy button's own object, so that object must have
// one.
void Shop_PopUp::NoAdsPurchaseFailed() { noAdsBuyButton->Object().Get<IAP_PurchaseCallbacks>()->PurchaseFail(); }
