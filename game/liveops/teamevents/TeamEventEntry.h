#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"

// Checks what the player needs to take part in a team event: an account, a team that is large enough, and the loaded
// players and teams. Loads them, or tells the player what is missing.
namespace TeamEventEntry {

// These two return the ids of the player and of the player's team from the local store.
std::string OwnId();
std::string OwnTeamId();

// Reads the public records of these players, if they are not loaded yet or were read before `since`. Resolves with
// false if there is no network or a read has failed. After the end of a round, pass that end as `since`. The game hears
// of changes while it runs, but not while the phone sleeps. So a record from before the end may lack the points that
// have won the team its prize.
Promise<bool> ReadPlayers(std::vector<std::string> ids, DateTime since = DateTime::Min());
// Loads players and teams. Shows the loading indicator if there is something to load. The promise is resolved even if
// the load fails.
Promise<> LoadPlayersAndTeams();
// Loads players and teams without the loading indicator, and tries again until they are there. Waits for the main scene
// first.
// `team` is the team for which the player has played, and may have left since. Its members and `mates` are loaded too.
// `mates` are needed because the team's lists may no longer name them. For `since`, see ReadPlayers.
Routine LoadQuietly(std::string team, std::vector<std::string> mates, DateTime since);
// Returns true if players, teams, the members of the player's team and `formerMates` are loaded. Otherwise nobody knows
// what the team has won, and its prizes must wait. Former mates who have deleted their account count as loaded. Those
// whose record was read before `since` don't.
bool AreMatesLoaded(const std::vector<std::string>& formerMates = {}, DateTime since = DateTime::Min());
// Returns true if this player has deleted their account. Only works for players whom LoadQuietly has loaded, and is
// false for all others.
bool IsGone(const std::string& formerMate);

// True if the player is signed in, and the player's public record names a team.
bool HasTeam();
// Returns true if the player's team is loaded and has at least that many members. Also updates CurrentTeam.
bool HasTeamOf(int members);

void OpenSignIn();
void OpenTeams();
// These two show a toast, and open the screen where the player can sign in or find a team.
void AskToSignIn();
void AskToJoinTeam();
// Shows a window that says how many members a team needs. `title` and `text` are text keys, and `members` replaces {0}
// in the text.
void SayTeamTooSmall(std::string_view title, std::string_view text, int members, Callback<> onOk = {});

}  // namespace TeamEventEntry
