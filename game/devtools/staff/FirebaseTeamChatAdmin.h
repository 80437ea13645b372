#pragma once

#include <string>

#include "engine/objects/Component.h"

// Moves a player into and out of a team, and makes him its leader. It acts in the development build only, and is silent
// about whatever it cannot do.
class FirebaseTeamChatAdmin final : public Component {
 public:
  // While it is on, players and teams are neither read nor written.
  static bool& ChooseFlusData;

  static void Describe(Description<FirebaseTeamChatAdmin>& type);
  static bool GetChooseFlusData() { return ChooseFlusData; }

  void SetUserId(const std::string& id) { Admin_UserId = id; }
  void SetTeamId(const std::string& id) { Admin_TeamId = id; }

  void ChangeTeamLeader_OnlyAdmin();
  // Puts a player into a team. His former team is not told.
  void AddUserInTeam_OnlyAdmin();
  void RemoveUserFromTeam_OnlyAdmin();
  // Players are never deleted from here.
  void RemoveUser_OnlyAdmin() {}

  std::string Admin_UserId;
  std::string Admin_TeamId;

 private:
  bool KnowsBoth() const;
  bool IsMember() const;
  // Unless the team is full.
  void Join(bool asLeader);
  void StoreMembership(bool belongs, bool leads = false) const;
};
