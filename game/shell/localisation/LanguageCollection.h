#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Plurals.h"
#include "engine/objects/Strings.h"

template <class T>
class Description;

struct LanguageData {
  static void Describe(Description<LanguageData>& type);

  int Id = 0;
  // The name of the language in the language itself, for example "Deutsch".
  std::string Name;
  std::string LanguageCode;
  // The game chooses this language on a device whose language tag begins with one of these texts, such as "zh-hant". In
  // lower case.
  std::vector<std::string> Devices;
  PluralRule Plurals = PluralRule::One;
  // A country, for example "DE". If the device speaks another language, numbers and dates are written as in this
  // country.
  std::string Region;
};

// The languages of the game, in the order of the LanguageSelectPopup. Each of them has a folder in content/languages/.
struct LanguageCollection {
  static constexpr char kPath[] = "PartialTranslations/Languages";

  static void Describe(Description<LanguageCollection>& type);
  void AfterLoad();

  bool HasLanguageSupport(std::string_view code) const { return LanguageDictByCode.contains(code); }

  std::vector<LanguageData> LanguageList;
  StringMap<LanguageData> LanguageDictByCode;
};
