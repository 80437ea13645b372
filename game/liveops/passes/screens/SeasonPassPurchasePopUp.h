/*
 * Sells the current pass in a popup that holds one set of shared widgets and a list of offers, and
 * picks the matching offer each time it opens.
 */
#pragma once

#include "game/liveops/passes/SeasonPassData.h"
#include "game/shell/popups/GamePopup.h"

class StoreButton;
class Text;
struct Purchase;

// The purchase popup's button and pictures for one pass.
struct SeasonpassIAPButtons {
  static void Describe(Description<SeasonpassIAPButtons>& type);

  // SetUI compares this with the controller's current type to pick the offer.
  SeasonPassType type = SeasonPassType::Cafe;
  Ref<StoreButton> iapButton;
  // When the offer is picked, these three sprites go to the popup's images of the same names.
  SpritePtr window;
  SpritePtr ribbon;
  SpritePtr picture;
};

// The popup that sells the current pass.
class SeasonPassPurchasePopUp final : public GamePopup {
 public:
  static void Describe(Description<SeasonPassPurchasePopUp>& type);

  void OnPopupOpen() override { SetUI(); }
  void OnCreated() override;

 private:
  void SetUI();
  void OnSeasonPassPurchaseSuccessfull(const Purchase& purchase);
  void CloseIfBought();

  Ref<Text> seasonPassTimerText;
  Ref<Image> m_firstRewardImage;
  Ref<Image> m_thirdRewardImage;
  Ref<Text> m_firstRewardText;
  Ref<GameObject> firstRewardCard;
  Ref<Text> m_thirdRewardText;
  Ref<Text> m_titleText;
  Ref<Image> window;
  Ref<Image> ribbon;
  Ref<Image> picture;
  std::vector<SeasonpassIAPButtons> m_iapButtons;
};
