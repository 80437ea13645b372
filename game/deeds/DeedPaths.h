#pragma once

#include <string>
#include <string_view>

// The paths of the documents that deeds change. If an id is invalid, the path is empty, and a deed finds no document
// there.
namespace DeedPaths {

// The name of a letter's collection of claims. It has a document for each player who has claimed the letter.
inline constexpr char kClaims[] = "Claims";

std::string Player(std::string_view id);
std::string Team(std::string_view id);
// The first returns the collection with all messages of a team's chat, the second the document with one player's
// messages.
std::string TeamChat(std::string_view team);
std::string TeamChat(std::string_view team, std::string_view player);
// The document that lists players who have messages in the team's chat without being members.
std::string TeamOutsiders(std::string_view team);
std::string WorldChat();
std::string WorldChat(std::string_view player);
// The mailbox with the lives that the player has been given but not taken yet.
std::string Lives(std::string_view player);
std::string Letter(std::string_view id);
// This document exists if the player has claimed what the letter contains.
std::string LetterClaim(std::string_view letter, std::string_view player);
std::string Jackpot();
// Friends returns the document with a player's friends and friend requests, Friendship the one with a friendship and
// its chat.
std::string Friends(std::string_view player);
std::string Friendship(std::string_view id);
// Progress returns the collection with the player's cloud save, Accounts the document that lists the player's accounts.
std::string Progress(std::string_view player);
std::string Accounts(std::string_view player);
// What deeds themselves must remember about a player or a team. Players can read their own notes, and nobody can read a
// team's.
std::string PlayerNotes(std::string_view player);
std::string TeamNotes(std::string_view team);

}  // namespace DeedPaths
