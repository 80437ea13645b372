#pragma once

#include <string>
#include <string_view>
#include <vector>

// The small rules for the texts of players' and teams' records.
namespace PlayerTexts {

inline constexpr char kTeamIdKey[] = "CurrentUser_TeamID";

bool IsBlank(std::string_view text);
// "User417".
std::string InventName(std::string_view stem = "User");
// At every comma and every space; empty pieces stay.
std::vector<std::string> SplitIds(std::string_view ids);
// Resolves the backslash escapes of a regular expression.
std::string Unescape(std::string_view text);

}  // namespace PlayerTexts
