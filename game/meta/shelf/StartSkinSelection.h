#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class ItemDataManager;
struct ItemData;

// The choice of a skin for the map item "ItemId". No item has skins to choose from, so it has nothing to play.
class StartSkinSelection final : public CutsceneCommand, public INotSkipableCommand, public IExecuteOnStartup {
 public:
  static void Describe(Description<StartSkinSelection>& type);

  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { Complete(); }
  void ExecuteStartup() override;
  void ExecutePromo() override;
  void ExecuteMapPromo() override { ExecutePromo(); }

 private:
  Ref<ItemDataManager> _itemDataManager;
  const ItemData* _item = nullptr;
};
