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
  // In the language itself: "Deutsch".
  std::string Name;
  std::string LanguageCode;
  // How the tags of the devices begin that start in it, such as "zh-hant"; in lower case.
  std::vector<std::string> Devices;
  PluralRule Plurals = PluralRule::One;
  // Where most live who speak it. So it writes numbers and dates on a device that speaks another language.
  std::string Region;
};

// The languages that the game offers, in the order of the language popup: each folder of content/languages/ is one.
struct LanguageCollection {
  static constexpr char kPath[] = "PartialTranslations/Languages";

  static void Describe(Description<LanguageCollection>& type);
  void AfterLoad();

  bool HasLanguageSupport(std::string_view code) const { return LanguageDictByCode.contains(code); }

  std::vector<LanguageData> LanguageList;
  StringMap<LanguageData> LanguageDictByCode;
};
