#pragma once

#include "game/shell/popups/GamePopup.h"

class Animator;
class DuelSide;

// The duel's standing before a level, which stands still meanwhile. It leaves by itself, or at a tap.
class DavazuzevIveza_GamePlayStartPanel final : public GamePopup {
 public:
  static void Describe(Description<DavazuzevIveza_GamePlayStartPanel>& type);

  void Click();
  // The events of its clips.
  void GamePlayStartAnim_Complete() { Click(); }
  void GamePlayEndAnim_Complete() { Close(); }

  void PlayShowAnimation(Callback<> callback) override;
  void PlayHideAnimation(Callback<> callback) override { callback(); }
  void OnCloseButtonClick() override { Click(); }
  void OnDisabled() override;

 private:
  void SetInfo();

  Ref<DuelSide> CurrentFbProfile;
  Ref<DuelSide> OpponentFbProfile;
  Ref<Animator> animator;
  bool IsClicked = false;
};
