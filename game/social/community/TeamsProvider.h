#pragma once

#include "engine/objects/Tracked.h"
#include "game/ports/TeamsPort.h"

// Answers the lower floors from the team's chat and screens.
class TeamsProvider final : public Tracked, public TeamsPort {
 public:
  TeamsProvider() { Provide(this); }

  // Not over a board.
  static void SayAtHome(std::string text);
  static void SayMembership(bool isMember);

  bool IsInTeam() const override;
  void AddNewTeamToServer(const std::shared_ptr<TeamDetail>& team) override;
  void InitializeChatHistory() override;
  void CloseTeamChat() override;
  void OnMembershipChanged(bool isMember) override { SayMembership(isMember); }
  Promise<> LeaveTeam(const std::string& teamId) override;
  void SetOnlineUsersCount() override;
  void ShowTeam(const std::string& teamId) override;
};
