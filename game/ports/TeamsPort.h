#pragma once

#include <string>

#include "engine/time/Promise.h"
#include "game/ports/Port.h"

struct TeamDetail;

// What the players' records need of the team's chat and screens.
class TeamsPort : public Port<TeamsPort> {
 public:
  // For the developers' made-up teams.
  virtual void AddNewTeamToServer(const std::shared_ptr<TeamDetail>& /*team*/) {}
  virtual void InitializeChatHistory() {}
  // The player is out of his team: its messages and its chat go.
  virtual void CloseTeamChat() {}
  // Somebody else has taken the player into a team, or out of his.
  virtual void TellMembership(bool /*isMember*/) {}
  // Hands the leadership over where that is needed.
  virtual Promise<> LeaveTeam(const std::string& /*teamId*/) { return Promise<>::Done(); }
  // The community popup, if it is there, counts again.
  virtual void SetOnlineUsersCount() {}
  virtual void ShowTeam(const std::string& /*teamId*/) {}
};
