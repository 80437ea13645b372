#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"

// Who may take part in a team event, and what the others are told.
namespace TeamEventEntry {

// As the device has stored them.
std::string OwnId();
std::string OwnTeamId();

// Behind the loader, unless they are there. It ends whether or not they have come.
Promise<> LoadPlayersAndTeams();
// Loads players and teams without the loader, once the main scene is the active one, and tries until it has them. First
// come the team with which he has played, as he may have left it since, and these mates, who may be in no list of it.
Routine LoadQuietly(std::string team, std::vector<std::string> mates);
// Players, teams and the members of his own team are there, and of these former mates whoever has a record. While the
// server is away, nobody knows what they have won.
bool AreMatesLoaded(const std::vector<std::string>& formerMates = {});
// One of those that LoadQuietly has asked for has deleted his account.
bool IsGone(const std::string& formerMate);

// By the signed-in player's record.
bool HasTeam();
// Whether the player's team is loaded and has so many members or more. It becomes the current team.
bool HasTeamOf(int members);

void OpenSignIn();
void OpenTeams();
// AskToSignIn and AskToJoinTeam toast, and open the screen where the player can mend it.
void AskToSignIn();
void AskToJoinTeam();
// Title and text are terms; the text takes the number.
void SayTeamTooSmall(std::string_view title, std::string_view text, int members, Callback<> onOk = {});

}  // namespace TeamEventEntry
