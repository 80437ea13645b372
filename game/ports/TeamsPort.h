#pragma once

#include <string>

#include "engine/time/Promise.h"
#include "game/ports/Port.h"

struct TeamDetail;

// The player's team, its chat and its screens.
class TeamsPort : public Port<TeamsPort> {
 public:
  // As this device last knew it.
  virtual bool IsInTeam() const { return false; }
  // For the developers' made-up teams.
  virtual void AddNewTeamToServer(const std::shared_ptr<TeamDetail>& /*team*/) {}
  virtual void InitializeChatHistory() {}
  // The player is out of his team: its messages and its chat go.
  virtual void CloseTeamChat() {}
  // Somebody else has taken the player into a team, or out of his.
  virtual void OnMembershipChanged(bool /*isMember*/) {}
  // Hands the leadership over where that is needed.
  virtual Promise<> LeaveTeam(const std::string& /*teamId*/) { return Promise<>::Done(); }
  // The community popup, if it is there, counts again.
  virtual void SetOnlineUsersCount() {}
  virtual void ShowTeam(const std::string& /*teamId*/) {}
};
