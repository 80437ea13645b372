/*
 * Describes the fields of the language list and, after loading, indexes the languages by code.
 * HasLanguageSupport answers from that index, so it finds nothing before AfterLoad has run.
 */
#include "game/shell/localisation/LanguageCollection.h"

#include "engine/files/Assets.h"
#include "engine/objects/Log.h"

CHECK_CONTENT(LanguageCollection::kPath, LanguageCollection);

void LanguageData::Describe(Description<LanguageData>& type) {
  type.Field("Id", &LanguageData::Id)
      .Field("Name", &LanguageData::Name)
      .Field("LanguageCode", &LanguageData::LanguageCode)
      .Field("Devices", &LanguageData::Devices)
      .Field("Plurals", &LanguageData::Plurals)
      .Field("Region", &LanguageData::Region);
}

void LanguageCollection::Describe(Description<LanguageCollection>& type) {
  type.Field("LanguageList", &LanguageCollection::LanguageList);
}

void LanguageCollection::AfterLoad() {
  // Without this, loading again would report each old code as a duplicate.
  LanguageDictByCode.clear();
  for (const LanguageData& language : LanguageList) {
    // The first entry for a code wins. A second "de" is logged and left out of the index, but
    // stays in LanguageList.
    if (LanguageDictByCode.emplace(language.LanguageCode, language).second) continue;
    Log::Error("LanguageCollection --> Same Key -->", language.LanguageCode);
  }
}
