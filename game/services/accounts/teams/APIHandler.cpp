#include "game/services/accounts/teams/APIHandler.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/Presence.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/AllTeamsListener.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/ProcessInputBlocker.h"

REGISTER(APIHandler);

namespace {

constexpr double kSecondsBetweenLoads = 1;
constexpr float kFinalWaitSeconds = 0.001f;
constexpr float kLoadPollSeconds = 0.05f;
constexpr int kFrameRateAfterLoad = 60;

void CheckPoint(std::string_view what, std::string_view color = "yellow") {
  DebugClass::DebugMessageWithColor(Concat("CheckPoint-1 ", what), color);
}

bool AreMembersLoaded() {
  return !LoadTeamUsersFromFirebase::Instance || LoadTeamUsersFromFirebase::Instance->IsUsersOfTeamsDataLoaded;
}

// False if the loaded record belongs to another account, which was signed in earlier.
bool IsOwnRecordLoaded() {
  return CurrentUser::IsCurrentUserLoaded() && CurrentUser::User()->ID == MyDB::GetStringData(DBKeys::Login_UserID);
}

void LoadMembersWithOwnTeam(std::vector<std::string> teamIds, const Callback<bool>& done) {
  if (AreMembersLoaded()) return done(true);
  if (!PlayerTexts::IsBlank(CurrentUser::User()->TeamID)) teamIds.push_back(CurrentUser::User()->TeamID);
  LoadTeamUsersFromFirebase::Instance->LoadUsersOfTeams(teamIds, done);
}

}  // namespace

void APIHandler::Describe(Description<APIHandler>& type) {
  type.Field("IsCommingSoon", &APIHandler::IsCommingSoon)
      .Field("isdebugTest", &APIHandler::isdebugTest)
      .Field("teamModuleScriptable", &APIHandler::teamModuleScriptable)
      .Field("TempUserId", &APIHandler::TempUserId)
      .Field("TestuserID", &APIHandler::TestuserID)
      .Field("WantAddUser", &APIHandler::WantAddUser)
      .Call("LoadUsersAndTeamsIfNotLoaded_Call", &APIHandler::LoadUsersAndTeamsIfNotLoaded_Call)
      .Call("TestAddUser", &APIHandler::TestAddUser);
}

void APIHandler::OnCreated() {
  if (THIS) return Object().Destroy();
  THIS = this;
  Object().KeepAcrossScenes();
}

void APIHandler::OnStart() {
  if (!CurrentUser::IsInitialize()) CurrentUser::Initialize();
  CurrentTeam::Initialize();
  // The loaded teams survive a restart of the game, so take the player's team from them. After the restart that follows
  // a sign-in, the player's public record also needs the progress that the sign-in has brought.
  CurrentTeam::UpdateTeam();
  UserManager::UpdatedUserIfRequire();
  RunAlways(Presence::ReportOnline());
}

bool APIHandler::IsLoadedUsersAndTeams() { return AllUsers::isUsersLoaded() && AllTeams::isTeamsLoaded(); }

void APIHandler::Count(int APIHandler::* requests) {
  if (THIS) ++(THIS.Get()->*requests);
}

Routine APIHandler::LoadUserAndTeamsIfNotLoaded(bool canShowLoading) {
  if (!BeginLoad(canShowLoading)) co_return;
  while (isUserAndTeamLoading) {
    if (InternetChecker::IsInternetOff()) StopLoad();
    co_await NextFrame();
  }
  DebugClass::DebugNormalMessage("Going Inside");
}

Routine APIHandler::LoadUntilThere() {
  constexpr double kRest = 3;
  const auto isThere = [] { return IsLoadedUsersAndTeams() && !CurrentUser::IsAwaited(); };
  while (!isThere()) {
    co_await LoadUserAndTeamsIfNotLoaded(false);
    if (isThere()) co_return;
    co_await UnscaledSeconds(kRest);
    co_await ServerAnswers();
  }
}

// Resolves as soon as the server answers. Uses a listener, because that repeats its request by itself and logs no
// errors. If the player's own record is missing, waits for that one. Otherwise the callers would request it again and
// again for a player whom the server no longer accepts.
Promise<> APIHandler::ServerAnswers() {
  const DocumentRef wanted = CurrentUser::IsAwaited()
                                 ? FirebaseDocumentPaths::GetLBUserData(MyDB::GetStringData(DBKeys::Login_UserID))
                                 : FirebaseDocumentPaths::GetMapBundleDataPath();
  if (!wanted) return Promise<>::Done();
  const auto answer = Promise<>::OwnedBy(this);
  const auto listening = std::make_shared<Listening>();
  *listening = wanted.Listen(this, [answer, listening] {
    listening->Stop();
    answer.Resolve();
  });
  return answer;
}

void APIHandler::LoadUsersAndTeamsIfNotLoaded_Call() { Run(LoadUserAndTeamsIfNotLoaded(true)); }

Promise<> APIHandler::LoadUserAndTeamsIfNotLoaded_UsingTask(bool canShowLoading) {
  if (!BeginLoad(canShowLoading)) return Promise<>::Done();
  const auto done = Promise<>::OwnedBy(this);
  Run(AwaitLoad(done));
  return done;
}

Routine APIHandler::AwaitLoad(Promise<> done) {
  while (isUserAndTeamLoading) co_await UnscaledSeconds(kLoadPollSeconds);
  DebugClass::DebugMessageWithColor(Concat("isUsersLoaded: ", AllUsers::isUsersLoaded() ? "True" : "False",
                                           ",UsersCount: ", AllUsers::Users().size()),
                                    "yellow");
  System::Current().SetFrameRate(kFrameRateAfterLoad);
  done.Resolve();
}

void APIHandler::LoadAllUser(Callback<bool> afterDataLoad, bool canShowLoading) {
  Run(TryToLoadAllData(std::move(afterDataLoad), canShowLoading));
}

Routine APIHandler::TryToLoadAllData(Callback<bool> afterDataLoad, bool canShowLoading) {
  if (!FirebaseInit::IsInitSuccess()) {
    FirebaseInit::InitFirebase();
    co_await NextFrame();
  }
  co_await LoadUserAndTeamsIfNotLoaded(canShowLoading);
  // If another caller has begun a load within the last second, this call has begun none. So wait for that load.
  co_await While([this] { return isUserAndTeamLoading; });
  afterDataLoad(IsLoadedUsersAndTeams());
}

bool APIHandler::BeginLoad(bool canShowLoading) {
  if (InternetChecker::IsInternetOff() || NextCheck > Clock::Now()) return false;
  NextCheck = Clock::Now() + kSecondsBetweenLoads;
  const bool lacksRecord = MyLoginManager::IsLoggedIn() && !IsOwnRecordLoaded();
  if (IsLoadedUsersAndTeams() && AreMembersLoaded() && !lacksRecord) return false;

  StopLoad();
  isUserAndTeamLoading = true;
  QueueAction = {{"InitFirebase", &APIHandler::InitFirebase},
                 {"CheckAndLoadCurrentUserIfNotLoaded", &APIHandler::CheckAndLoadCurrentUserIfNotLoaded},
                 {"ShowLoading", &APIHandler::ShowLoading},
                 {"LoadLocalAndGlobalUsersIfNotLoaded", &APIHandler::LoadLocalAndGlobalUsersIfNotLoaded},
                 {"LoadLocalAndGlobalTeamsIfNotLoaded", &APIHandler::LoadLocalAndGlobalTeamsIfNotLoaded},
                 {"LoadCurrentTeamUsersOfTeamsIfNotLoaded", &APIHandler::LoadCurrentTeamUsersOfTeamsIfNotLoaded},
                 {"CheckForUpdateUser", &APIHandler::CheckForUpdateUser},
                 {"WaitAndCallActionRoutine", &APIHandler::FinalWait},
                 {"HideLoading", &APIHandler::HideLoading}};
  if (!canShowLoading) {
    std::erase_if(QueueAction, [](const QueuedStep& step) {
      return step.run == &APIHandler::ShowLoading || step.run == &APIHandler::HideLoading;
    });
  }
  RunNextStep();
  return true;
}

void APIHandler::RunNextStep() {
  (this->*QueueAction.front().run)({this, [this, load = loadNumber](bool success) {
                                      if (load == loadNumber) OnStepDone(success);
                                    }});
}

void APIHandler::OnStepDone(bool success) {
  if (QueueAction.empty()) return;
  if (!success) {
    Log::Error("TaskFail At ", QueueAction.size(), " Method : ", QueueAction.front().name);
    return StopLoad();
  }
  QueueAction.pop_front();
  if (QueueAction.empty()) return StopLoad();
  RunNextStep();
}

void APIHandler::StopLoad() {
  isUserAndTeamLoading = false;
  QueueAction.clear();
  ++loadNumber;
  if (std::exchange(showsLoader, false) && ProcessInputBlocker::Instance)
    ProcessInputBlocker::Instance->CloseProcessLoader();
}

void APIHandler::InitFirebase(Callback<bool> done) {
  CheckPoint("InitFirebase : 1");
  FirebaseInitlize(std::move(done));
}

void APIHandler::CheckAndLoadCurrentUserIfNotLoaded(Callback<bool> done) {
  CheckPoint("CheckAndLoadCurrentUserIfNotLoaded");
  if (IsOwnRecordLoaded() || !MyLoginManager::IsLoggedIn() || MyDB::GetStringData(DBKeys::Login_UserID).empty())
    return done(true);
  UserManager::CreateOrUpdateCurrentUserDetails(std::move(done));
}

void APIHandler::ShowLoading(Callback<bool> done) {
  CheckPoint("ShowLoading");
  showsLoader = true;
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->OpenProcessLoader(1);
  done(true);
}

void APIHandler::LoadLocalAndGlobalUsersIfNotLoaded(Callback<bool> done) {
  CheckPoint("LoadLocalAndGlobalUsersIfNotLoaded");
  if (AllUsers::isUsersLoaded()) return done(true);
  AllUsersListener::WaitUserListenig(0, std::move(done));
}

void APIHandler::LoadLocalAndGlobalTeamsIfNotLoaded(Callback<bool> done) {
  CheckPoint("LoadLocalAndGlobalTeamsIfNotLoaded");
  if (AllTeams::isTeamsLoaded()) return done(true);
  AllTeamsListener::WaitTeamListenig(0, std::move(done));
}

void APIHandler::LoadCurrentTeamUsersOfTeamsIfNotLoaded(Callback<bool> done) {
  CheckPoint("LoadUsersOfTeamsIfNotLoaded");
  LoadMembersWithOwnTeam({}, done);
}

void APIHandler::LoadUsersOfTeamsIfNotLoaded(Callback<bool> done) {
  OrderedSet<std::string> best;
  for (const std::string& id : AllTeams::GetTopGlobalTeam()) best.insert(id);
  for (const std::string& id : AllTeams::GetTopLocalTeam()) best.insert(id);
  LoadMembersWithOwnTeam({best.begin(), best.end()}, done);
}

void APIHandler::CheckForUpdateUser(Callback<bool> done) {
  CheckPoint("CheckForUpdateUser");
  if (!MyLoginManager::IsLoggedIn()) return done(true);
  if (CurrentUser::IsCurrentUserLoaded()) {
    UserManager::UpdatedUserIfRequire();
  } else {
    UserManager::CreateOrUpdateCurrentUserDetails();
  }
  done(true);
}

void APIHandler::FinalWait(Callback<bool> done) {
  CheckPoint("WaitAndCallActionRoutine 1");
  const auto finish = [this, done] {
    // An earlier load may have requested the players, so that this one has not repeated the request. If the earlier
    // request has failed since, this load fails too.
    if (!AllUsers::isUsersLoaded() && !AllUsersListener::IsRequested()) return done(false);
    AllUsers::isUsersLoaded() = true;
    NextCheck = 0;
    done(true);
    CheckPoint("WaitAndCallActionRoutine 2");
  };
  ExecutionWait({this, finish}, kFinalWaitSeconds);
}

void APIHandler::HideLoading(Callback<bool> done) {
  CheckPoint("HideLoading");
  // Nothing to do: StopLoad closes the loader, however a load ends.
  done(true);
}

void APIHandler::FirebaseInitlize(Callback<bool> callback) {
  if (FirebaseInit::IsInitSuccess()) return callback(true);
  FirebaseInit::Start({Forever(), [callback](bool started) {
                         CheckPoint(Concat("InitFirebase : 2: ", started ? "Available" : "UnavailableOther"), "red");
                         if (!started) {
                           callback(false);
                           return DebugClass::DebugErrorMessage("CheckPoint-1 InitFirebase : 7 Faulted");
                         }
                         for (const int point : {3, 4, 5}) CheckPoint(Concat("InitFirebase : ", point), "red");
                         callback(true);
                         CheckPoint("InitFirebase : 6", "red");
                       }});
}

void APIHandler::ExecutionWait(Callback<bool> CheckNeedToUpdateData, std::optional<float> realSeconds) {
  Run(WaitAndCallActionRoutine(std::move(CheckNeedToUpdateData), realSeconds));
}

Routine APIHandler::WaitAndCallActionRoutine(Callback<bool> done, std::optional<float> realSeconds) {
  co_await UnscaledSeconds(realSeconds.value_or(0));
  done(true);
}

void APIHandler::AppandActions(Callback<bool> AfterSimultaniousMethodsCAll, const std::vector<Step>& methods) {
  const auto open = std::make_shared<size_t>(std::ranges::count_if(methods, [](const Step& step) { return !!step; }));
  const Callback<bool> report(Forever(), [open, AfterSimultaniousMethodsCAll](bool success) {
    if (!success || --*open == 0) AfterSimultaniousMethodsCAll(success);
  });
  for (const Step& step : methods) {
    if (step) step(report);
  }
}

void APIHandler::TestAddUser() {
  const std::string stored = MyDB::GetStringData(DBKeys::Login_UserID);
  if (WantAddUser || stored.empty()) {
    MyDB::SETDATA(DBKeys::Login_UserID, MyDB::GetStringData(DBKeys::UserUniqueIDForDataSave),
                  GetTypeClass::StringType());
  } else {
    TestuserID = stored;
  }
  UserManager::CreateOrUpdateCurrentUserDetails();
}
