#pragma once

#include "game/shell/popups/GamePopup.h"

// Shows a line of story that glides across the screen. Then the popup closes by itself.
class IntroPopup final : public GamePopup {
 public:
  static void Describe(Description<IntroPopup>& type);

  // `onComplete` runs when the popup has been destroyed.
  void Init(Callback<> onComplete) { _onComplete = std::move(onComplete); }

  void OnStart() override;
  void OnDestroyed() override;
  void PlayShowAnimation(Callback<> callback) override { callback(); }
  void PlayHideAnimation(Callback<> callback) override { callback(); }
  void OnEscapePressed() override {}
  void OnClose() override;

 private:
  Ref<GameObject> Text;
  Callback<> _onComplete;
};
