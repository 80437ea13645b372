#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/core/items/BannerTypes.h"

class GamePopup;

// Add this component to a popup to show a banner while no other popup is above it. The popup must leave room for the
// banner on every shape of screen. Fields: myBasePopup (by default the popup that contains this component),
// bannerAdPosition, BannedAdPopupTypes, isLeaderBoardSize.
class BannerAdDisplay final : public Component {
 public:
  static void Describe(Description<BannerAdDisplay>& type);

  void ShowBannerAd();
  // Hides the banner, unless another screen has asked for it.
  void HideBannerAd();
  void CheckCurrentPanel(GamePopup* popup);
  AdPosition GetAdPostition() const;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween myTween;
  Ref<GamePopup> myBasePopup;
  BannerAdPoss bannerAdPosition = BannerAdPoss::BottomLeft;
  ::BannedAdPopupTypes BannedAdPopupTypes = ::BannedAdPopupTypes::None;
  bool isLeaderBoardSize = false;
};
