/*
 * Joins a goal's number and the name of its enum value into a text key.
 */
#include "game/board/core/goals/Match3MultiLanguageHelper.h"

#include "engine/objects/Strings.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

namespace {

// EnumName supplies the last part, so renaming an enum value changes the key.
std::string KeyOf(std::string_view number, Match3TargetItemEnum type) {
  return Concat("match3.target.", number, ".", EnumName(type));
}

}  // namespace

std::string Match3MultiLanguageHelper::GetSingularTargetKey(Match3TargetItemEnum targetType) {
  return KeyOf("singular", targetType);
}

std::string Match3MultiLanguageHelper::GetPluralTargetKey(Match3TargetItemEnum targetType) {
  return KeyOf("plural", targetType);
}
