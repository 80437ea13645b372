#pragma once

#include "game/shell/popups/GamePopup.h"

class Animator;
class DuelSide;

// Shows the duel's scores before a level begins. The game is paused until the panel closes, by itself or at a tap.
class DavazuzevIveza_GamePlayStartPanel final : public GamePopup {
 public:
  static void Describe(Description<DavazuzevIveza_GamePlayStartPanel>& type);

  void Click();
  // The panel's animations call these two: the first one when the panel has been shown long enough, the second one when
  // it has disappeared.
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
