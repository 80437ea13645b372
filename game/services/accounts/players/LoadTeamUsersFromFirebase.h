#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/services/accounts/records/TeamDetail.h"

NAMED_ENUM(FirebaseUserFetchMode, FETCH_ALL_MODE, FETCH_LIMIT_MODE);

// Reads the players that AllUsers does not hold yet.
class LoadTeamUsersFromFirebase final : public Component {
 public:
  using Ids = std::vector<std::string>;

  // The first one made.
  static inline Ref<LoadTeamUsersFromFirebase> Instance;

  static void Describe(Description<LoadTeamUsersFromFirebase>& type);

  // Loading always answers true: who could not be read is just not in the store.
  void LoadUsersOfTeam(const std::string& teamId, Callback<bool> AfterUsersOfTeamsDataLocal = {});
  void LoadUsersOfTeams(const Ids& teamsId, Callback<bool> AfterUsersOfTeamsDataLocal = {});
  static Ids GetUsersOfTeam(const std::string& teamId);
  static Ids GetUsersOfTeam(const Ids& teamsId);
  // Answers once; false when somebody could not be read. A player who has no document is no failure.
  void LoadUsersData(const Ids& userIds, Callback<bool> actionToCallOnOperationCompleted);
  void AddTeamMembersToAllUser(const TeamPtr& team);

  void OnCreated() override;
  void OnEnabled() override;

  FirebaseUserFetchMode firebaseUserFetchMode = FirebaseUserFetchMode::FETCH_ALL_MODE;
  // All members of the asked teams have been read once.
  bool IsUsersOfTeamsDataLoaded = false;
};
