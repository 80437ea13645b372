#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;
class LoadingManager;
class MyTipManager;
class Signals;
class Text;

// The window in which the player starts the day's extra level (a tip level).
class TipLevelPopup final : public GamePopup {
 public:
  static void Describe(Description<TipLevelPopup>& type);

  void Play();

  void OnStart() override;
  void OnClose() override;

 private:
  Ref<MyTipManager> _tipManager;
  Ref<LoadingManager> _loadingManager;
  Ref<Signals> _signalBus;
  Ref<Text> message;
  Ref<Button> PlayButton;
  Ref<Button> CloseButton;
  bool _playClicked = false;
};
