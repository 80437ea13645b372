#pragma once

#include <deque>

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"

class TeamModuleScriptable;

// Loads, step by step, what the social screens need: the cloud, the player's record, the leaderboards, the teams and
// the player's team mates. Ask for the load, then test IsLoadedUsersAndTeams. One lives as long as the process.
class APIHandler final : public Component {
 public:
  using Step = std::function<void(Callback<bool>)>;

  static constexpr int MaxPlayersCountForTeam_New = 30;
  static constexpr int LocalLeaderBoardUsersCount = 100;
  static constexpr int GlobalLeaderBoardUsersCount = 100;
  static constexpr int LocalLeaderBoardTeamCount = 100;
  static constexpr int GlobalLeaderBoardTeamCount = 100;

  static inline Ref<APIHandler> THIS;
  // For a developer who empties the database: nothing is read or written meanwhile.
  static inline bool isHeldByAdmin = false;

  static void Describe(Description<APIHandler>& type);

  static bool IsLoadedUsersAndTeams();
  // IsSwitchedOff and Count may be used while there is no handler.
  static bool IsSwitchedOff() { return isHeldByAdmin || (THIS && THIS->IsCommingSoon); }
  static void Count(int APIHandler::* requests);
  bool isFetching() const { return isUpdateUsers || isUpdateTeams; }

  // At most one load begins in a second.
  Routine LoadUserAndTeamsIfNotLoaded(bool canShowLoading);
  // Without the loader. For a window that waits for all of it, the player's own record too, however long the server is
  // away.
  Routine LoadUntilThere();
  Promise<> ServerAnswers();
  void LoadUsersAndTeamsIfNotLoaded_Call();
  Promise<> LoadUserAndTeamsIfNotLoaded_UsingTask(bool canShowLoading);
  // Answers IsLoadedUsersAndTeams.
  void LoadAllUser(Callback<bool> afterDataLoad, bool canShowLoading = true);
  // The members of all teams of the top lists. No load includes it.
  void LoadUsersOfTeamsIfNotLoaded(Callback<bool> done);

  void FirebaseInitlize(Callback<bool> callback);
  void ExecutionWait(Callback<bool> CheckNeedToUpdateData, std::optional<float> realSeconds = {});
  // Passes on each false, and true when all have said true.
  static void AppandActions(Callback<bool> AfterSimultaniousMethodsCAll, const std::vector<Step>& methods);
  void TestAddUser();

  void OnCreated() override;
  void OnStart() override;
  void OnQuit() override { StopAll(); }

  bool IsCommingSoon = false;
  bool isdebugTest = false;
  Ref<TeamModuleScriptable> teamModuleScriptable;
  bool isUpdateUsers = false;
  bool isUpdateTeams = false;
  bool IsUserLeaveTeam = false;
  bool isUserAndTeamLoading = false;
  int FirebaseReadRequestCount = 0;
  int FirebaseUpdateRequestCount = 0;
  int FirebaseDeleteRequestCount = 0;
  std::string TempUserId = "10000000000000";
  std::string TestuserID = "123456";
  bool WantAddUser = false;

 private:
  struct QueuedStep {
    const char* name;
    void (APIHandler::*run)(Callback<bool>);
  };

  bool BeginLoad(bool canShowLoading);
  void RunNextStep();
  void OnStepDone(bool success);
  void StopLoad();
  Routine AwaitLoad(Promise<> done);
  Routine TryToLoadAllData(Callback<bool> afterDataLoad, bool canShowLoading);
  Routine WaitAndCallActionRoutine(Callback<bool> done, std::optional<float> realSeconds);

  void InitFirebase(Callback<bool> done);
  void CheckAndLoadCurrentUserIfNotLoaded(Callback<bool> done);
  void ShowLoading(Callback<bool> done);
  void LoadLocalAndGlobalUsersIfNotLoaded(Callback<bool> done);
  void LoadLocalAndGlobalTeamsIfNotLoaded(Callback<bool> done);
  void LoadCurrentTeamUsersOfTeamsIfNotLoaded(Callback<bool> done);
  void CheckForUpdateUser(Callback<bool> done);
  void FinalWait(Callback<bool> done);
  void HideLoading(Callback<bool> done);

  std::deque<QueuedStep> QueueAction;
  // In game time.
  double NextCheck = 0;
  // The late answer of a load that was given up must not move the next one.
  int loadNumber = 0;
  bool showsLoader = false;
};
