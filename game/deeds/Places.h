#pragma once

#include <string>
#include <string_view>

// The paths of the documents that deeds change. One that an id cannot have is empty, and a deed finds nothing there.
namespace Places {

// Below a letter, by the players' ids.
inline constexpr char kClaims[] = "Claims";

std::string Player(std::string_view id);
std::string Team(std::string_view id);
// All that has been said in a team, and what one player has.
std::string TeamChat(std::string_view team);
std::string TeamChat(std::string_view team, std::string_view player);
// Who has said something there, or asked, without being a member.
std::string TeamOutsiders(std::string_view team);
std::string WorldChat();
std::string WorldChat(std::string_view player);
// The lives that wait for him.
std::string Lives(std::string_view player);
std::string Letter(std::string_view id);
// Is there once he has taken what the letter brings.
std::string LetterClaim(std::string_view letter, std::string_view player);
std::string Jackpot();
// A player's friends and requests, and what two friends share.
std::string Friends(std::string_view player);
std::string Friendship(std::string_view id);
// His progress, a collection, and the entry that tells which accounts are his.
std::string Progress(std::string_view player);
std::string Accounts(std::string_view player);
// What deeds remember about them. A player reads his own, and nobody those of a team.
std::string PlayerNotes(std::string_view player);
std::string TeamNotes(std::string_view team);

}  // namespace Places
