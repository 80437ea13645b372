#pragma once

#include <string>

#include "engine/time/Promise.h"
#include "game/ports/Port.h"

struct TeamDetail;

// The player's team and its chat.
class TeamsPort : public Port<TeamsPort> {
 public:
  // True if the player was in a team when this device last heard from the server.
  virtual bool IsInTeam() const { return false; }
  // Stores an invented team. For developers.
  virtual void AddNewTeamToServer(const std::shared_ptr<TeamDetail>& /*team*/) {}
  virtual void InitializeChatHistory() {}
  // Call this when the player is no longer in the team. Stops listening to its chat and removes the messages from this
  // device.
  virtual void CloseTeamChat() {}
  // Call this when somebody else has taken the player into a team or removed the player from one. Tells the player so
  // once the main screen is visible.
  virtual void OnMembershipChanged(bool /*isMember*/) {}
  // Leaves the team without showing anything, because the player's account is being deleted. If the player leads the
  // team, somebody else becomes its leader.
  virtual Promise<> LeaveTeam(const std::string& /*teamId*/) { return Promise<>::Done(); }
  // Updates the number of online members in the community popup, if that is open.
  virtual void SetOnlineUsersCount() {}
  virtual void ShowTeam(const std::string& /*teamId*/) {}
};
