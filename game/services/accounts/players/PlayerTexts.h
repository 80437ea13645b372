#pragma once

#include <string>
#include <string_view>
#include <vector>

// The small rules for the texts of players' and teams' records.
namespace PlayerTexts {

inline constexpr char kTeamIdKey[] = "CurrentUser_TeamID";
// Stored once the player has asked a private team, on this device, to take him in.
inline constexpr char kHasAskedTeamKey[] = "HasAskedTeam";

bool IsBlank(std::string_view text);
// "User417".
std::string InventName(std::string_view stem = "User");
bool IsInvented(std::string_view name);
// At every comma and every space; empty pieces stay.
std::vector<std::string> SplitIds(std::string_view ids);
// The words of an invented player are terms; those of a real one stay as they are.
std::string InReadersLanguage(std::string_view words);
// Resolves the backslash escapes of a regular expression.
std::string Unescape(std::string_view text);

}  // namespace PlayerTexts
