#pragma once

#include <string>

enum class Match3TargetItemEnum;

// The terms of the goals' names.
namespace Match3MultiLanguageHelper {

std::string GetSingularTargetKey(Match3TargetItemEnum targetType);
std::string GetPluralTargetKey(Match3TargetItemEnum targetType);

}  // namespace Match3MultiLanguageHelper
