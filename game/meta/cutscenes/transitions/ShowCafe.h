#pragma once

#include "engine/time/Routine.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class PopupManager;

// Shows that a new day begins: the screen goes dark, an iris opens on the bright room, and a popup says "New day".
class ShowCafe final : public CutsceneCommand, public ILastingCommand {
 public:
  static void Describe(Description<ShowCafe>& type);

  void ProcessCommandData() override;
  void Execute() override { RunFor(this, PassTheNight()); }
  void ExecuteInstant() override { Execute(); }
  Part Changes() const override { return Part::Light; }
  bool BringsStageBack() const override { return true; }

 private:
  Routine PassTheNight();

  Ref<PopupManager> _popupManager;
  float _transitionDuration = 2;
};
