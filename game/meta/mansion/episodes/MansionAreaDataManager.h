#pragma once

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/mansion/episodes/MansionAreaData.h"

class MapAreaComponent;

class MansionAreaDataManager final : public InjectedBaseManager<MansionAreaDataManager> {
 public:
  // For an area that is not on the device: the nearest one below it that is. None for an unknown number.
  MansionAreaData* GetAreaByNo(int areaNo) const;
  const std::vector<MansionAreaData>& GetAreaList() const { return _areaDataCollection->areaList; }
  MansionAreaDataCollection& GetAreaDataCollection() const { return *_areaDataCollection; }
  // The areas' roots belong to their episodes: the manager has none, and says so.
  const std::vector<Ref<MapAreaComponent>>* GetAreaTemplates() const;

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  std::shared_ptr<MansionAreaDataCollection> _areaDataCollection = std::make_shared<MansionAreaDataCollection>();
};
