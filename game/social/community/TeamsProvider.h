#pragma once

#include "engine/objects/Tracked.h"
#include "game/ports/TeamsPort.h"

// Lets lower layers, which cannot include this folder, use the player's team and its screens.
class TeamsProvider final : public Tracked, public TeamsPort {
 public:
  TeamsProvider() { Provide(this); }

  // Shows a toast on the main screen. During a level, waits until the player is back.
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
