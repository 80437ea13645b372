#pragma once

#include <string>
#include <string_view>

struct LBUserDetail;
struct TeamDetail;

// What other players have written, as a row shows and measures it. Nothing here is safe to show with tags.
namespace ChatWording {

// In UTF-16 units.
inline constexpr int kLongestMessage = 500;
inline constexpr int kLongestName = 24;

// Cut to the length and the number of lines that a row has room for.
std::string Message(std::string_view text);
std::string Name(const LBUserDetail& player, int units = kLongestName);
std::string Slogan(const LBUserDetail& player);
std::string Invitation(const TeamDetail& team);
// For whoever has asked that team to take him in.
std::string Refusal(const TeamDetail& team);

}  // namespace ChatWording
