#pragma once

#include <deque>

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"

class TeamModuleScriptable;

// Loads what the social screens need, one step after another: it connects to the cloud, and loads the player's record,
// the best players, the teams, and the player's team mates. Call LoadAllUser, and check IsLoadedUsersAndTeams
// afterwards. The game has one object of this class, which lasts until the game is closed.
class APIHandler final : public Component {
 public:
  using Step = std::function<void(Callback<bool>)>;

  static constexpr int MaxPlayersCountForTeam_New = 30;
  static constexpr int LocalLeaderBoardUsersCount = 100;
  static constexpr int GlobalLeaderBoardUsersCount = 100;
  static constexpr int LocalLeaderBoardTeamCount = 100;
  static constexpr int GlobalLeaderBoardTeamCount = 100;

  static inline Ref<APIHandler> THIS;
  // Developers set this while they empty the database. Players and teams are then neither read nor written.
  static inline bool isHeldByAdmin = false;

  static void Describe(Description<APIHandler>& type);

  static bool IsLoadedUsersAndTeams();
  // True if players and teams must be neither read nor written. This function and Count also work if there is no
  // APIHandler.
  static bool IsSwitchedOff() { return isHeldByAdmin || (THIS && THIS->IsCommingSoon); }
  static void Count(int APIHandler::* requests);
  bool isFetching() const { return isUpdateUsers || isUpdateTeams; }

  // Loads what is missing, and waits for it. Does nothing if another load has begun less than a second ago.
  Routine LoadUserAndTeamsIfNotLoaded(bool canShowLoading);
  // Repeats the load until everything is there, including the player's own record, however long that takes. Doesn't
  // show the loader. Use this for windows that can show nothing before.
  Routine LoadUntilThere();
  Promise<> ServerAnswers();
  void LoadUsersAndTeamsIfNotLoaded_Call();
  Promise<> LoadUserAndTeamsIfNotLoaded_UsingTask(bool canShowLoading);
  // Loads what is missing, then calls `afterDataLoad` with the value of IsLoadedUsersAndTeams.
  void LoadAllUser(Callback<bool> afterDataLoad, bool canShowLoading = true);
  // Loads the members of the best teams, which the other loads leave out.
  void LoadUsersOfTeamsIfNotLoaded(Callback<bool> done);

  void FirebaseInitlize(Callback<bool> callback);
  void ExecutionWait(Callback<bool> CheckNeedToUpdateData, std::optional<float> realSeconds = {});
  // Runs several steps at the same time. Calls back with true when all have succeeded, and with false for each one that
  // fails.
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
  // The time from which a new load may begin, as Clock::Now counts it.
  double NextCheck = 0;
  // The number of the present load. An answer to an earlier load, which was stopped, is ignored.
  int loadNumber = 0;
  bool showsLoader = false;
};
