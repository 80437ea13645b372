#pragma once

#include <string_view>

struct FontConfig {
  std::string_view LanguageCode;
  std::string_view BundleName;
  std::string_view FontAssetName;
  float LineHeight = 100;
};

// The fonts for languages whose letters the default font doesn't have.
namespace FontHelper {

inline constexpr FontConfig FontConfigs[] = {{"ja", "font_japanese", "MPLUS1p-Bold_Translation-Ja"},
                                             {"hk", "font_traditional", "NotoSansSC-Bold_Translation-Hk"},
                                             {"zh", "font_simplified", "NotoSansSC-Bold_Translation-Zh"},
                                             {"ko", "font_korean", "NotoSansKR-Black_Translation-Ko"},
                                             {"ru", "font_russian", "OpenSans-ExtraBold SDF"}};

// Returns null if the language uses the default font.
constexpr const FontConfig* GetConfig(std::string_view languageCode) {
  for (const FontConfig& config : FontConfigs) {
    if (config.LanguageCode == languageCode) return &config;
  }
  return nullptr;
}

}  // namespace FontHelper
