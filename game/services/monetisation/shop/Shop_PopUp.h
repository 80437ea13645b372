#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

class Button;
class GameObject;
class Rect;
class StoreButton;

// The objects of one pack's card.
struct ShopPackObject {
  static void Describe(Description<ShopPackObject>& type);

  std::vector<Ref<GameObject>> shopPack;
};

// A row with a card for each pack of a group, and where it stands while the shop shows only one of them.
struct FoldedShelf {
  static void Describe(Description<FoldedShelf>& type);

  Ref<Rect> row;
  Vec2 at;
  float scale = 1;
  Vec2 unfoldedAt;
};

class Shop_PopUp final : public GamePopup {
 public:
  static void Describe(Description<Shop_PopUp>& type);
  static void OfferPackPurchaseSuccessfullyNextOfferShowIndex(int i);
  static void CoinPackPurchaseSuccessfullyNextOfferShowIndex(int i);

  void Init();
  void PackShowRefreshData();
  void OnMoreButtonClick();
  // Back to the one bundle and the one coin pack.
  void OnForYouButtonClick();
  void SetActiveMoreButton(bool value);
  void CloseButtonClicked();
  void OnSupportButtonClick();
  void NoAdsPurchaseSucess();
  void NoAdsPurchaseFailed();

  void PlayShowAnimation(Callback<> callback) override;
  void PlayHideAnimation(Callback<> callback) override;
  // Closes a booster's explanation first.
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
  // Of the offer packs and of the coin packs.
  std::vector<FoldedShelf> shelves;
  // As wide as an unfolded row may be.
  Ref<Rect> shelfRoom;
  Ref<GameObject> _moreButtonGO;
  Ref<GameObject> _noAdsBtn;
  Ref<StoreButton> noAdsBuyButton;
  bool moreBtnClicked = false;
};
