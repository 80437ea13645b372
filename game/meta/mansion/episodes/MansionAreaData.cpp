/*
 * Looks up area records by number or template name and loads an area's locator template.
 * GetLocator loads it on the spot when it is first needed, while LazyLoadTemplate does so in a
 * routine; both keep the result in _cachedLocator.
 */
#include "game/meta/mansion/episodes/MansionAreaData.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"

CHECK_CONTENT("collections/Areas", MansionAreaDataCollection);

void MansionAreaData::Describe(Description<MansionAreaData>& type) {
  type.Field("areaNo", &MansionAreaData::areaNo)
      .Field("name", &MansionAreaData::name)
      .Field("templateName", &MansionAreaData::templateName);
}

// A templateName of "Garden" gives "Templates/RuntimeLocators/Garden_processed_Locators".
std::string MansionAreaData::GetLocatorPath() const {
  return Concat("Templates/RuntimeLocators/", templateName, "_processed_Locators");
}

std::shared_ptr<const Template> MansionAreaData::GetLocator() {
  // A failed load leaves null, so the next call tries again.
  if (!_cachedLocator) _cachedLocator = Assets::Load<Template>(GetLocatorPath());
  return _cachedLocator;
}

Routine MansionAreaData::LazyLoadTemplate(Callback<> callback) {
  const auto loaded = co_await Assets::LoadLater<Template>(GetLocatorPath());
  // The record must still exist when the load ends, because the routine writes into it. The
  // callback runs after a failure too, with _cachedLocator null.
  _cachedLocator = loaded.value_or(nullptr);
  callback();
}

void MansionAreaDataCollection::Describe(Description<MansionAreaDataCollection>& type) {
  type.Field("areaList", &MansionAreaDataCollection::areaList);
}

MansionAreaData* MansionAreaDataCollection::GetAreaByNo(int areaNo) {
  const auto found = std::ranges::find(areaList, areaNo, &MansionAreaData::areaNo);
  // Points into areaList, so it is valid only until that list is changed or replaced.
  return found == areaList.end() ? nullptr : &*found;
}

MansionAreaData* MansionAreaDataCollection::GetAreaByTemplateName(std::string_view templateName) {
  const auto found = std::ranges::find(areaList, templateName, &MansionAreaData::templateName);
  return found == areaList.end() ? nullptr : &*found;
}
