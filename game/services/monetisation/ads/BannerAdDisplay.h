#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/core/items/BannerTypes.h"

class GamePopup;

// On a popup: a banner for as long as that is the current one. The popup must leave it room on every shape of screen.
// Fields: myBasePopup (the one on or above it), bannerAdPosition, BannedAdPopupTypes, isLeaderBoardSize.
class BannerAdDisplay final : public Component {
 public:
  static void Describe(Description<BannerAdDisplay>& type);

  void ShowBannerAd();
  // A banner that another screen has asked for stays.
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
