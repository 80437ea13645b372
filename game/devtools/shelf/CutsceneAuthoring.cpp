/*
 * Registers the locator picker and describes its links: the area data manager is injected without
 * a name, while the three dropdowns are fields with names.
 */
#include "game/devtools/shelf/CutsceneAuthoring.h"

#include "engine/ui/Dropdown.h"
#include "game/meta/mansion/episodes/MansionAreaDataManager.h"

REGISTER(CSELocatorSelectionController);

void CSELocatorSelectionController::Describe(Description<CSELocatorSelectionController>& type) {
  using Picker = CSELocatorSelectionController;
  type.Inject(&Picker::_areaDataManager)
      .Field("areaDropdown", &Picker::areaDropdown)
      .Field("locatorTypeDropdown", &Picker::locatorTypeDropdown)
      .Field("locatorDropdown", &Picker::locatorDropdown);
}
