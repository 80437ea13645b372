#pragma once

#include <string>
#include <string_view>

struct LBUserDetail;
struct TeamDetail;

// Prepares the texts of other players for the rows of all chats. The results can still contain markup tags, so show
// them with `SetPlain` or through `Markup::Literal`.
namespace ChatWording {

// These two lengths are in UTF-16 units.
inline constexpr int kLongestMessage = 500;
inline constexpr int kLongestName = 24;

// Returns the text, cut to the length and the number of lines that a row has room for.
std::string Message(std::string_view text);
std::string Name(const LBUserDetail& player, int units = kLongestName);
std::string Slogan(const LBUserDetail& player);
std::string Invitation(const TeamDetail& team);
// Returns the message for a player whose request to join this team was declined.
std::string Refusal(const TeamDetail& team);

}  // namespace ChatWording
