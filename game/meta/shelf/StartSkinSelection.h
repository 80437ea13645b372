#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class ItemDataManager;
struct ItemData;

// Would let the player choose a skin for the thing "ItemId". No thing has skins to choose from, so the command only
// logs an error.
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
