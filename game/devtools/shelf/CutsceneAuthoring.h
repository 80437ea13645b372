#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/devtools/leveltools/LevelScanners.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"

class Dropdown;
class MansionAreaDataManager;

// The replies of the authors' data service.
struct MyCutsceneResponse : CommonResponse {
  CutsceneData data;
};

struct MyCutsceneListResponse : CommonResponse {
  std::vector<CutsceneData> data;
};

// Holds the three lists by which an author picks a place on the map.
class CSELocatorSelectionController final : public Component {
 public:
  static void Describe(Description<CSELocatorSelectionController>& type);

  Ref<Dropdown> areaDropdown;
  Ref<Dropdown> locatorTypeDropdown;
  Ref<Dropdown> locatorDropdown;
  Ref<MansionAreaDataManager> _areaDataManager;
  Callback<> OnAreaChangedAction;
};
