#pragma once

#include "engine/ui/Terms.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "tests/game/social/chat/Chat.h"

// For tests that add teams to those of a new database. The player's id is 57.
namespace Teams {

struct Mate {
  std::string id;
  int level = 20;
};

inline std::string PathOf(std::string_view id) { return Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", id); }

inline Document Stored(Game& game, std::string_view id) { return game.Cloud().Peek(PathOf(id)); }

inline std::string TeamOf(Game& game, std::string_view player) {
  return game.Cloud().Peek(Village::PathOf(player))["TeamID"].Text();
}

// Adds a team with these members. The first one leads it.
inline void Plant(Game& game, const std::string& id, const std::vector<Mate>& mates, const Fields& changes = {}) {
  TeamDetail team;
  std::vector<std::string> ids;
  for (const Mate& mate : mates) {
    const LBUserDetail player(mate.id, "P" + mate.id, "", false, "Peru", mate.level, 1, id, 3, 0, 0, 0, true);
    Chat::Plant(game, Village::PathOf(mate.id), player.ToDictionary());
    ids.push_back(mate.id);
    team.TeamScore += mate.level;
  }
  team.TeamID = id;
  team.TeamName = "Team " + id;
  team.TeamDESC = "Hello there";
  team.TeamIcon = 3;
  team.RequiredLevel = 10;
  team.Leader = ids.front();
  team.Member = int(ids.size());
  team.TeamUserIDs = Strings::Join(ids, ",");
  Fields fields = team.ToDictionary();
  for (const auto& [key, value] : changes) fields[key] = value;
  Chat::Plant(game, PathOf(id), fields);
}

// Returns the kinds of all messages that the player has written to the team's chat, oldest first.
inline std::vector<std::string> Notices(Game& game, std::string_view team, std::string_view player) {
  std::vector<std::string> kinds =
      Chat::ValuesOf(game.Cloud().Peek(Concat("FBLeaderBoardNew/LeaderBoard/LBChat/", team, "/Messages/", player)));
  for (std::string& kind : kinds) kind.erase(kind.find(':'));
  return kinds;
}

inline void Open(Game& game, const std::string& id) {
  AboutJoinTeamPopup::OpenFor(AllTeams::GetTeamDetail(id));
  game.UntilPopup("AboutJoinTeamPopup");
  game.Advance(0.6);
}

inline void ExpectToast(Game& game, std::string_view term) {
  const std::string text = Terms::Get(term);
  game.UntilShows(text);
  game.Until("the toast's end", [&] { return !game.Shows(text); });
}

inline int OpenTab() { return CommunityTabController::instance->CurrentOpenSideTab; }

}  // namespace Teams
