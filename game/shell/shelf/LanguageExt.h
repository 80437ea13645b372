/*
 * Builds a flag's asset path from the base name, the language code and a suffix for the size: the
 * code "ja" gives "LanguageIcons/UI_settings_icon_ja_small". A language needs a sprite under both
 * names if both sizes are used.
 */
#pragma once

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "game/shell/localisation/LanguageCollection.h"

// Loads the flags that stand for the languages.
namespace LanguageExt {

inline constexpr char baseName[] = "LanguageIcons/UI_settings_icon_";
inline constexpr char BIG[] = "_big";
inline constexpr char SMALL[] = "_small";

inline SpritePtr GetSmallIcon(const LanguageData& language) {
  return Assets::Load<Sprite>(baseName + language.LanguageCode + SMALL);
}
inline SpritePtr GetBigIcon(const LanguageData& language) {
  return Assets::Load<Sprite>(baseName + language.LanguageCode + BIG);
}

}  // namespace LanguageExt
