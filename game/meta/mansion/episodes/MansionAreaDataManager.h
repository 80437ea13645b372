#pragma once

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/mansion/episodes/MansionAreaData.h"

class MapAreaComponent;

class MansionAreaDataManager final : public InjectedBaseManager<MansionAreaDataManager> {
 public:
  // Returns the area's record, or null if there is none. For an area that isn't downloaded yet, returns the record of
  // the nearest earlier area that is on the device.
  MansionAreaData* GetAreaByNo(int areaNo) const;
  const std::vector<MansionAreaData>& GetAreaList() const { return _areaDataCollection->areaList; }
  MansionAreaDataCollection& GetAreaDataCollection() const { return *_areaDataCollection; }
  // Always logs an error and returns null, because the areas' rooms belong to their episodes.
  const std::vector<Ref<MapAreaComponent>>* GetAreaTemplates() const;

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  std::shared_ptr<MansionAreaDataCollection> _areaDataCollection = std::make_shared<MansionAreaDataCollection>();
};
