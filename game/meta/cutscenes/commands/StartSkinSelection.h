#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// The choice of a skin for the map item "ItemId". No item has skins to choose from, so it has nothing to play.
class StartSkinSelection final : public CutsceneCommand, public INotSkipableCommand, public IExecuteOnStartup {
 public:
  void ProcessCommandData() override { _itemId = commandData.GetIntParam("ItemId"); }
  void Execute() override;
  void ExecuteInstant() override { Complete(); }
  void ExecuteStartup() override;
  void ExecutePromo() override { Complete(); }
  void ExecuteMapPromo() override { Complete(); }

 private:
  int _itemId = 0;
};
