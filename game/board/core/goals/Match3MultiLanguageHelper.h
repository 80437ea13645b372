#pragma once

#include <string>

enum class Match3TargetItemEnum;

// The text keys of the goals' names, such as "match3.target.plural.RedColor".
namespace Match3MultiLanguageHelper {

std::string GetSingularTargetKey(Match3TargetItemEnum targetType);
std::string GetPluralTargetKey(Match3TargetItemEnum targetType);

}  // namespace Match3MultiLanguageHelper
