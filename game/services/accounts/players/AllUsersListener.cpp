#include "game/services/accounts/players/AllUsersListener.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/core/app/SceneNames.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/FriendsPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/TeamsPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/CurrentUserDataManager.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"

namespace AllUsersListener {
namespace {

constexpr int processUsersPerFrame = 20;
constexpr int collectGCAfterUserProcessed = 100;
constexpr float kPauseSeconds = 0.01f;
// Players below this level become loaded players as soon as their record changes.
constexpr int kBeginnersEnd = 100;
constexpr double kLongestWaitForClock = 3;
// On a busy server, a game that stays in memory for days hears of tens of thousands of players. Once this many are
// loaded, it adds only team mates and players for the rankings. Once the listener has heard of this many, a new one
// replaces it, because a listener keeps all records. Otherwise each change would hold up a frame, and an hour of play
// would take 300 MB.
constexpr size_t kMaxHeard = 3000;

// One attempt to start, with its reads and its listener. If it fails, it is deleted, and its late answers are ignored.
struct Attempt : Tracked {
  Listening alluserlistener;
  Listening ownRecordListener;
  bool isGlobalUserLoaded = false;
  bool isLocalUserLoaded = false;
  // True if changes were missed since ReadMatesFriendsAndBest last began to read.
  bool hasMissedChanges = false;
  int usersProcessRoutines = 0;
  int usersProcessed = 0;
  // The lowest level among the best players of this device's country.
  int LastlocalUserIndex = 0;
};

struct State : Tracked {
  bool userListening = false;
  bool isUserListening = false;
  Callback<bool> FinalAction;
  DateTime lastGap = DateTime::Min();
  // When ReadMatesFriendsAndBest may read again, in seconds of Clock::SinceStart.
  double mayCatchUpAt = 0;
  std::unique_ptr<Attempt> attempt = std::make_unique<Attempt>();
};

PerApp<State> state;

Attempt& Current() { return *state->attempt; }

bool CanListen() { return !APIHandler::IsSwitchedOff() && InternetChecker::IsConnectedtoInternet(); }

void GiveUp() {
  ResetListener();
  state->attempt = std::make_unique<Attempt>();
  state->userListening = state->isUserListening = AllUsers::isUsersLoaded() = false;
  // The next attempt may come much later. Until then, listen to the player's own record again.
  if (CurrentUser::IsCurrentUserLoaded()) ListenToOwnRecord();
  CallAndRemoveFinalAcionIfExist(false);
}

// Replaces the signed-in player's record. Another device may have written the new one, so its values are also stored on
// this device. Otherwise this device would soon overwrite them with its own.
void HoldOwn(const UserPtr& record) {
  const bool isNewlyGolden = record->IsPurchasedCookPass && !CurrentUser::User()->IsPurchasedCookPass;
  const bool isTakenIn = PlayerTexts::IsBlank(CurrentUser::User()->TeamID) && !PlayerTexts::IsBlank(record->TeamID);
  CurrentUser::SetCurrentUser(record);
  if (CurrentUserDataManager::TakeFromOtherDevice() || isNewlyGolden) GameDelegates::RaiseOnUserDataChanged();
  if (isTakenIn) GameDelegates::RaiseOnUserTeamDataChaged();
}

// Tells the player that somebody else has added them to a team or removed them from it. Says nothing if the player is
// just leaving the team, or has founded the new one.
void TellOfTeam(const LBUserDetail& own) {
  const bool isFirstLoad = CurrentUser::User()->ID != own.ID;
  const TeamPtr team = AllTeams::GetTeamDetail(own.TeamID);
  const bool isFounder = team && team->Leader == own.ID;
  if (isFirstLoad || isFounder || !APIHandler::THIS || APIHandler::THIS->isUpdateUsers) return;
  TeamsPort::Get().OnMembershipChanged(!PlayerTexts::IsBlank(own.TeamID));
}

void TakeAdded(const std::string& userID, const UserPtr& record) {
  AllUsers::AddOrUpdateUserToAllUser(record);
  if (!IsCurrentUser(userID, record)) return;
  UpdateCurrentTeamIfNeeded(record);
  HoldOwn(record);
  LeaderBoardUserDelegates::RaiseOnAddUser(record);
}

void TakeModified(const std::string& userID, const UserPtr& record) {
  if (PlayerTexts::IsBlank(record->DisplayName)) record->DisplayName = PlayerTexts::InventName();
  AllUsers::AddOrUpdateUserToAllUser(record);
  if (IsCurrentUser(userID, record)) {
    UpdateCurrentTeamIfNeeded(record);
    HoldOwn(record);
    CurrentTeam::UpdateTeam();
    LeaderBoardUserDelegates::RaiseOnUpdateUser(record);
  }
  TeamsPort::Get().SetOnlineUsersCount();
}

// Removes a player only if the record was really deleted. The listener also reports a record as removed if a device
// with a slow clock has written it, because its time is then too early for the query.
void TakeGone(const std::string& userID, const Document& last) {
  FirebaseDocumentPaths::GetLBUserData(last.Id()).Get().Then(&Current(), [userID, last](const Document& now) {
    if (now.IsFound()) return UserDocumentChangeOperation(userID, Change::Modified, UserManager::ToRecord(now));
    if (now.result == CloudResult::Missing)
      UserDocumentChangeOperation(userID, Change::Removed, UserManager::ToRecord(last));
  });
}

void TakeRemoved(const UserPtr& record) {
  AllUsers::Users().erase(record->ID);
  if (record->ID != CurrentUser::User()->ID) return;
  CurrentUser::Initialize();
  CurrentTeam::Initialize();
}

void ReadBest(const DocumentQuery& players, int count, bool Attempt::* loaded, const char* errorText) {
  const std::string userID = SPrefs::GetString(DBKeys::Login_UserID);
  const DocumentQuery query = players.OrderBy(LBUserDetail::ReachLevel_Path, Sorted::Down).Limit(count);
  // After a long sleep, the leaderboards are read a second time. Use Await for that, because nothing else would repeat
  // a failed read.
  const Promise<DocumentList> read = Current().*loaded ? query.Await() : query.Get();
  const Callback<const DocumentList&> take(&Current(), [=](const DocumentList& best) {
    if (!best.IsFound()) {
      Log::Error(errorText, EnumName(best.result));
      return GiveUp();
    }
    for (const Document& document : best) {
      const UserPtr record = UserManager::ToRecord(document);
      if (loaded == &Attempt::isLocalUserLoaded) Current().LastlocalUserIndex = record->ReachLevel;
      TakeAdded(userID, record);
    }
    Current().*loaded = true;
    CheckForDataLoadComplete();
  });
  read.Then(&*state, [take](const DocumentList& best) { take(best); });
}

bool IsOfInterest(const LBUserDetail& user) {
  if (AllUsers::Users().size() >= kMaxHeard && !AllUsers::GetUserDetail(user.ID)) {
    const bool isMate = !PlayerTexts::IsBlank(user.TeamID) && CurrentUser::User()->TeamID == user.TeamID;
    // The lowest level in the ranking to which the player could belong.
    const int lowest = user.Country == GameUtilities::GetCurrentCountry()
                           ? Current().LastlocalUserIndex
                           : AllUsers::GetGlobalUsersList().back()->ReachLevel;
    return isMate || user.ReachLevel > lowest;
  }
  return user.ReachLevel < kBeginnersEnd || AllUsers::GetUserDetail(user.ID) ||
         (user.Country == GameUtilities::GetCurrentCountry() && user.ReachLevel < Current().LastlocalUserIndex) ||
         (CurrentUser::IsCurrentUserLoaded() && CurrentUser::User()->TeamID == user.TeamID);
}

using Changes = std::vector<std::pair<Change, Document>>;

Routine AddUsersListening(Changes changes) {
  ++Current().usersProcessRoutines;
  AllUsers::IsUsersNeedToRearrange() = true;
  const std::string userID = SPrefs::GetString(DBKeys::Login_UserID);
  DebugClass::DebugNormalMessage("AddUsersListening usersCount: ", changes.size());
  int taken = 0;
  for (const auto& [change, document] : changes) {
    DebugClass::DebugNormalMessage("user: ", document.Id());
    if (document.GetFields().empty()) continue;
    const UserPtr record = UserManager::ToRecord(document);
    if (!IsOfInterest(*record)) continue;
    if (Current().usersProcessed >= processUsersPerFrame) {
      co_await UnscaledSeconds(kPauseSeconds);
      Current().usersProcessed = 0;
    }
    if (++taken % collectGCAfterUserProcessed == 0) co_await UnscaledSeconds(kPauseSeconds);
    change == Change::Removed ? TakeGone(userID, document) : UserDocumentChangeOperation(userID, change, record);
    ++Current().usersProcessed;
  }
  // Several lists of changes can be processed at once. Raise the event only after the last one, so that listeners see
  // all changes.
  if (--Current().usersProcessRoutines > 0) co_return;
  AllUsers::isUsersLoaded() = true;
  AllUsers::SortList();
  TeamsPort::Get().SetOnlineUsersCount();
  GameDelegates::RaiseOnUpdateLeaderBoardUsers();
}

Listening FollowOwnRecord() {
  const auto hear = [](const DocumentChanges& heard) {
    const Document own = heard.Single();
    // Skip what this device has written itself.
    if (!own.IsFound() || own.GetFields() == CurrentUser::User()->stored) return;
    UserDocumentChangeOperation(SPrefs::GetString(DBKeys::Login_UserID), Change::Modified, UserManager::ToRecord(own));
  };
  return FirebaseDocumentPaths::GetLBUserData(CurrentUser::User()->ID).Listen(&Current(), hear);
}

// Reads the records of the player's team mates and friends again, and then those of the best players. There can be
// thousands of other players, so their records stay as they are until LoadTeamUsersFromFirebase is asked for them.
// While thousands play, changes are missed all the time. So this waits until a minute after the last time. It also
// begins to listen to the player's own record alone, so that no change of that is missed any more.
Routine ReadMatesFriendsAndBest() {
  constexpr double kSecondsBetween = 60;
  constexpr float kSecondsForLists = 1;
  co_await Until([] { return Clock::SinceStart() >= state->mayCatchUpAt; });
  state->mayCatchUpAt = Clock::SinceStart() + kSecondsBetween;
  state->lastGap = GameUtilities::Now();
  Current().hasMissedChanges = false;
  Current().ownRecordListener.Stop();
  Current().ownRecordListener = FollowOwnRecord();
  // The lists of mates and friends may have changed too. Wait until they have arrived.
  co_await UnscaledSeconds(kSecondsForLists);
  const LBUserDetail& own = *CurrentUser::User();
  OrderedSet<std::string> ids;
  for (const std::string& id : LoadTeamUsersFromFirebase::GetUsersOfTeam(own.TeamID)) ids.insert(id);
  for (const auto& [id, user] : AllUsers::Users()) {
    const bool isMate = !PlayerTexts::IsBlank(own.TeamID) && user->TeamID == own.TeamID;
    if (isMate || FriendsPort::Get().IsFriend(id)) ids.insert(id);
  }
  co_await LoadTeamUsersFromFirebase::AwaitUsersData({ids.begin(), ids.end()});
  AllUsers::SortList();
  GameDelegates::RaiseOnUpdateLeaderBoardUsers();
  LoadGlobalLeaderBoardUser();
  LoadLocalLeaderBoardUser();
}

void Hear(const DocumentChanges& heard);

// Listens to all records that have changed after this Unix second.
void ListenSince(int64_t second) {
  ResetListener();
  Current().alluserlistener = FirebaseDocumentPaths::GetLBDataPath()
                                  .Where(LBUserDetail::LastUpdateTime_Path, Is::Above, second)
                                  .OrderBy(LBUserDetail::LastUpdateTime_Path, Sorted::Down)
                                  .OrderBy(LBUserDetail::ReachLevel_Path, Sorted::Down)
                                  .Listen(&Current(), Hear);
}

void Hear(const DocumentChanges& heard) {
  Changes changes;
  if (heard.isWhole && !heard.isFirst) {
    // After a night in the background, the server only sends the 200 players who have changed last. The others are then
    // reported as removed, but still exist. Looking for each of them would hold up the player's saves and messages.
    if (!std::exchange(Current().hasMissedChanges, true)) RunFor(&Current(), ReadMatesFriendsAndBest());
  } else {
    for (const Document& document : heard.removed) changes.emplace_back(Change::Removed, document);
  }
  for (const Document& document : heard.added) changes.emplace_back(Change::Added, document);
  for (const Document& document : heard.modified) changes.emplace_back(Change::Modified, document);
  RunFor(&Current(), AddUsersListening(std::move(changes)));
  // Start a new listener, because the old one keeps all records that it has heard of. The new one begins some seconds
  // earlier, so that no change is missed.
  constexpr int kOverlap = 10;
  if (heard.all.size() > kMaxHeard) ListenSince(ServerClockPort::Get().CloudTime().Unix() - kOverlap);
}

// Listens to all records that change from now on. "Now" is the server's time, which is also stored in the records. With
// the time of a device whose clock is ahead, no change would arrive.
Routine ListenFromNow() {
  ServerClockPort::Get().FetchServerTime();
  const double waitsUntil = Clock::SinceStart() + kLongestWaitForClock;
  // Get the port each time. A restart of the game, which this routine outlives, creates a new one.
  co_await Until(
      [&] { return ServerClockPort::Get().IsServerTimeFetchSuccess() || Clock::SinceStart() >= waitsUntil; });
  ListenSince(ServerClockPort::Get().CloudTime().Unix());
  DebugClass::DebugNormalMessage("UserLitening Start...");
}

}  // namespace

void WaitUserListenig(float time, Callback<bool> AfterUserDataUpdated) {
  if (!CanListen() || Scenes::Active().Name() != SceneNames::kMain) return AfterUserDataUpdated(false);
  if (std::exchange(state->userListening, true)) return AfterUserDataUpdated(true);
  state->FinalAction = std::move(AfterUserDataUpdated);
  Tween::After(&*state, time, UsersListening);
}

bool IsRequested() { return state->userListening; }

DateTime LastGap() { return state->lastGap; }

void UsersListening() {
  if (!CanListen()) return GiveUp();
  if (!CurrentUser::IsInitialize()) CurrentUser::Initialize();
  if (!AllUsers::IsInitialized()) AllUsers::Initialize();
  if (!CurrentTeam::IsInitialized()) CurrentTeam::Initialize();
  if (!AllTeams::IsInitialized()) AllTeams::Initialize();
  if (std::exchange(state->isUserListening, true)) return CallAndRemoveFinalAcionIfExist(true);
  if (!FirebaseDocumentPaths::GetLBDataPath()) return GiveUp();

  AllUsers::isUsersLoaded() = false;
  LoadGlobalLeaderBoardUser();
  LoadLocalLeaderBoardUser();
  RunFor(&Current(), ListenFromNow());
}

void ListenToOwnRecord() {
  if (state->userListening) return;
  ResetListener();
  Current().alluserlistener = FollowOwnRecord();
}

void LoadGlobalLeaderBoardUser() {
  ReadBest(FirebaseDocumentPaths::GetLBDataPath(), APIHandler::GlobalLeaderBoardUsersCount,
           &Attempt::isGlobalUserLoaded, "LoadGlobalLeaderBoardUser Error:  ");
}

void LoadLocalLeaderBoardUser() {
  ReadBest(FirebaseDocumentPaths::GetLBDataPath().Where(LBUserDetail::Country_Path, Is::Equal,
                                                        GameUtilities::GetCurrentCountry()),
           APIHandler::LocalLeaderBoardUsersCount, &Attempt::isLocalUserLoaded, "LoadLocalLeaderBoardUser :  ");
}

void ResetListener() { Current().alluserlistener.Stop(); }

void CheckForDataLoadComplete() {
  if (!Current().isGlobalUserLoaded || !Current().isLocalUserLoaded) return;
  AllUsers::SortList();
  CallAndRemoveFinalAcionIfExist(true);
}

void CallAndRemoveFinalAcionIfExist(bool flag) { std::exchange(state->FinalAction, {})(flag); }

void UserDocumentChangeOperation(const std::string& userID, Change change, const UserPtr& record) {
  switch (change) {
    case Change::Added: APIHandler::Count(&APIHandler::FirebaseReadRequestCount); return TakeAdded(userID, record);
    case Change::Modified:
      APIHandler::Count(&APIHandler::FirebaseUpdateRequestCount);
      return TakeModified(userID, record);
    case Change::Removed: APIHandler::Count(&APIHandler::FirebaseDeleteRequestCount); return TakeRemoved(record);
  }
}

bool IsCurrentUser(const std::string& userID, const UserPtr& record) {
  return MyLoginManager::IsLoggedIn() && userID == record->ID;
}

void UpdateCurrentTeamIfNeeded(const UserPtr& record) {
  const std::string oldTeamId = CurrentUser::User()->TeamID;
  if (record->TeamID == oldTeamId) return;
  TellOfTeam(*record);
  if (PlayerTexts::IsBlank(record->TeamID)) {
    TeamsPort::Get().CloseTeamChat();
    if (const TeamPtr left = AllTeams::GetTeamDetail(oldTeamId)) RaiseOnRemoveTeam(left);
    SPrefs::DeleteKey(PlayerTexts::kTeamIdKey);
    return CurrentTeam::Initialize();
  }
  // From now on, the player's points count in the team's events.
  SPrefs::SetString(PlayerTexts::kTeamIdKey, record->TeamID);
  if (const TeamPtr known = AllTeams::GetTeamDetail(record->TeamID)) {
    CurrentTeam::UpdateTeamWithGivenTeamDetails(known);
    return RaiseOnUpdateTeam(known);
  }
  AllTeams::GetOrRead(record->TeamID).Then(&*state, [](const TeamPtr& team) {
    if (!team) return;
    CurrentTeam::UpdateTeam();
    RaiseOnUpdateTeam(team);
  });
}

}  // namespace AllUsersListener
