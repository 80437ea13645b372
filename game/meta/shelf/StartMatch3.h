/*
 * Declares a cutscene command whose instant, promo and map-promo variants all forward to Execute,
 * so skipping the cutscene starts the level load just as playing it does.
 */
#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class PopupManager;
class Signals;

// Leaves the main scene and starts the next level.
class StartMatch3 final : public CutsceneCommand {
 public:
  static void Describe(Description<StartMatch3>& type);

  void Execute() override;
  void ExecuteInstant() override { Execute(); }
  void ExecutePromo() override { Execute(); }
  void ExecuteMapPromo() override { Execute(); }

 private:
  Ref<PopupManager> _popupManager;
  Ref<Signals> _signalBus;
  Ref<class MyTipManager> _tipManager;
};
