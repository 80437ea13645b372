#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

class Button;
class GameObject;
class Rect;
class StoreButton;

// The objects that belong to the card of one pack.
struct ShopPackObject {
  static void Describe(Description<ShopPackObject>& type);

  std::vector<Ref<GameObject>> shopPack;
};

// A row of cards, one for each pack of a group. At first the shop is folded and shows only one card of each row. The
// row is then at `at` and has the size `scale`.
struct FoldedShelf {
  static void Describe(Description<FoldedShelf>& type);

  Ref<Rect> row;
  Vec2 at;
  float scale = 1;
  Vec2 unfoldedAt;
};

// The shop. At first it shows only one bundle and one coin pack. The button "more" shows all of them.
class Shop_PopUp final : public GamePopup {
 public:
  static void Describe(Description<Shop_PopUp>& type);
  static void OfferPackPurchaseSuccessfullyNextOfferShowIndex(int i);
  static void CoinPackPurchaseSuccessfullyNextOfferShowIndex(int i);

  void Init();
  void PackShowRefreshData();
  void OnMoreButtonClick();
  // Folds the shop again, so that it shows only one bundle and one coin pack.
  void OnForYouButtonClick();
  void SetActiveMoreButton(bool value);
  void CloseButtonClicked();
  void OnSupportButtonClick();
  void NoAdsPurchaseSucess();
  void NoAdsPurchaseFailed();

  void PlayShowAnimation(Callback<> callback) override;
  void PlayHideAnimation(Callback<> callback) override;
  void OnStart() override;
  void OnClose() override;

 private:
  static constexpr float kUnfoldSeconds = 0.3f;

  void HideNoAdsIfBought();
  void ShowGroup(const std::vector<ShopPackObject>& packs, const char* indexKey) const;
  static void Fold(const FoldedShelf& shelf);
  void Unfold(const FoldedShelf& shelf) const;

  Ref<Button> m_closeButton;
  std::vector<ShopPackObject> _shopPackObjects;
  std::vector<ShopPackObject> _coinPackObjects;
  // The row of bundles and the row of coin packs.
  std::vector<FoldedShelf> shelves;
  // Only its width is used: the maximum width of an unfolded row.
  Ref<Rect> shelfRoom;
  Ref<GameObject> _moreButtonGO;
  Ref<GameObject> _noAdsBtn;
  Ref<StoreButton> noAdsBuyButton;
  bool moreBtnClicked = false;
};
