#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/ports/IAdRewardProvider.h"

class Group;
class Rect;
class Text;

// Slides over the board at a retry, and offers moves for an ad.
class LevelStartExtraMovePopup final : public Component, public IAdRewardProvider {
 public:
  static void Describe(Description<LevelStartExtraMovePopup>& type);

  // `closeAction` runs when the panel has left the screen, whether or not the player has watched the ad.
  void Show(Callback<> closeAction);
  void Hide();
  void WatchAds() override;
  void GiveAdWatchReward() override;

  // Lets the back key close the panel.
  void OnEnabled() override;

 private:
  void SlideOut();

  Ref<Rect> _rectTransform;
  Ref<Text> imgInnertext;
  Ref<Text> infotext;
  Ref<Text> buttontext;
  Ref<Group> bg;
  float _moveSpeed = 0.25f;
  Callback<> CloseAction;
};
