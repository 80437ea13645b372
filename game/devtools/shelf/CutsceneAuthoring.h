#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/devtools/leveltools/LevelScanners.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"

class Dropdown;
class MansionAreaDataManager;

// These two are answers of the authors' data service, with one cutscene or with several.
struct MyCutsceneResponse : CommonResponse {
  CutsceneData data;
};

struct MyCutsceneListResponse : CommonResponse {
  std::vector<CutsceneData> data;
};

// Holds the three dropdowns in which an author chooses a place on the map. Has no behaviour of its own.
class CSELocatorSelectionController final : public Component {
 public:
  static void Describe(Description<CSELocatorSelectionController>& type);

  Ref<Dropdown> areaDropdown;
  Ref<Dropdown> locatorTypeDropdown;
  Ref<Dropdown> locatorDropdown;
  Ref<MansionAreaDataManager> _areaDataManager;
  Callback<> OnAreaChangedAction;
};
