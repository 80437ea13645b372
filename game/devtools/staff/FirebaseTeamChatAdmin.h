#pragma once

#include <string>

#include "engine/objects/Component.h"

// Adds a player to a team, removes the player from it, or makes the player its leader. Works only in the development
// build. If something isn't possible, nothing happens and there is no message.
class FirebaseTeamChatAdmin final : public Component {
 public:
  // While this is true, players and teams are neither read nor written.
  static bool& ChooseFlusData;

  static void Describe(Description<FirebaseTeamChatAdmin>& type);
  static bool GetChooseFlusData() { return ChooseFlusData; }

  void SetUserId(const std::string& id) { Admin_UserId = id; }
  void SetTeamId(const std::string& id) { Admin_TeamId = id; }

  void ChangeTeamLeader_OnlyAdmin();
  // Adds the player to the team. A team in which the player was before is not changed.
  void AddUserInTeam_OnlyAdmin();
  void RemoveUserFromTeam_OnlyAdmin();
  // Does nothing. Players are never deleted from here.
  void RemoveUser_OnlyAdmin() {}

  std::string Admin_UserId;
  std::string Admin_TeamId;

 private:
  bool KnowsBoth() const;
  bool IsMember() const;
  // Does nothing if the team is full.
  void Join(bool asLeader);
  void StoreMembership(bool belongs, bool leads = false) const;
};
