#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "engine/time/DateTime.h"
#include "game/services/accounts/records/TeamDetail.h"

NAMED_ENUM(FirebaseUserFetchMode, FETCH_ALL_MODE, FETCH_LIMIT_MODE);

// Loads the records of team members and other players into AllUsers, if they are not there yet or may be out of date.
class LoadTeamUsersFromFirebase final : public Component {
 public:
  using Ids = std::vector<std::string>;

  // The first object that was created.
  static inline Ref<LoadTeamUsersFromFirebase> Instance;

  static void Describe(Description<LoadTeamUsersFromFirebase>& type);

  // These two always pass true to the callback. Players who could not be read are just missing in AllUsers.
  void LoadUsersOfTeam(const std::string& teamId, Callback<bool> AfterUsersOfTeamsDataLocal = {});
  void LoadUsersOfTeams(const Ids& teamsId, Callback<bool> AfterUsersOfTeamsDataLocal = {});
  static Ids GetUsersOfTeam(const std::string& teamId);
  static Ids GetUsersOfTeam(const Ids& teamsId);
  // Calls the callback once, with false if there is no network or a read has failed. It is no failure if a player has
  // no record. Players whose record was read before `since` are read again.
  void LoadUsersData(const Ids& userIds, Callback<bool> actionToCallOnOperationCompleted,
                     DateTime since = DateTime::Min());
  // Does the same in the background, but waits for the network and repeats failed reads until the server answers.
  // Returns false only if the server refuses to answer this player.
  static Promise<bool> AwaitUsersData(const Ids& userIds);
  void AddTeamMembersToAllUser(const TeamPtr& team);

  void OnCreated() override;
  void OnEnabled() override;

  FirebaseUserFetchMode firebaseUserFetchMode = FirebaseUserFetchMode::FETCH_ALL_MODE;
  // True once `LoadUsersOfTeams` has read all members of the requested teams.
  bool IsUsersOfTeamsDataLoaded = false;
};
