#pragma once

#include <string>
#include <string_view>
#include <vector>

// Small functions for the texts in players' and teams' records.
namespace PlayerTexts {

inline constexpr char kTeamIdKey[] = "CurrentUser_TeamID";
// Stored when the player sends a request to join a private team from this device. Only this device then tells the
// player that the request was accepted.
inline constexpr char kHasAskedTeamKey[] = "HasAskedTeam";

bool IsBlank(std::string_view text);
// Returns a name such as "User417".
std::string InventName(std::string_view stem = "User");
bool IsInvented(std::string_view name);
// Splits at every comma and every space. Keeps empty parts.
std::vector<std::string> SplitIds(std::string_view ids);
// Translates `words` if they belong to an invented player or team of the development database. Returns the words of
// real ones unchanged.
std::string InReadersLanguage(std::string_view words);
// Replaces escapes such as "\n" or "\u00E9" by their characters, as in a regular expression.
std::string Unescape(std::string_view text);

}  // namespace PlayerTexts
