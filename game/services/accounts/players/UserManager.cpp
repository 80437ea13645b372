#include "game/services/accounts/players/UserManager.h"

#include "engine/cloud/Documents.h"
#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/run/Device.h"
#include "engine/time/Random.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/deeds/FriendDeeds.h"
#include "game/deeds/TeamDeeds.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/TeamsPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/CurrentUserDataManager.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/Presence.h"
#include "game/services/accounts/records/RecordShape.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "game/shell/popups/CloudErrors.h"

namespace {

constexpr float kSecondsBeforeCreation = 0.5f;
// In seconds. The time that is stored with a change lies up to this far in the future. So the change also reaches
// listeners whose clock is a little fast.
constexpr int kEndOfStampLead = 30;
constexpr const char* kHarvestFields[] = {
    LBUserDetail::cookingHarvestSaveData_Path,      LBUserDetail::HarvestActiveCellID_Path,
    LBUserDetail::HarvestCurrentProgress_Path,      LBUserDetail::BoosterHarvestActiveCellID_Path,
    LBUserDetail::SpoonHarvestActiveCellID_Path,    LBUserDetail::BoosterDishHarvestPurchaseDate_Path,
    LBUserDetail::SpoonDishHarvestPurchaseDate_Path};

struct UserWork : Tracked {
  UserWork() {
    App::OnPause.Add(this, [this](bool isPaused) { mustReadRecordFirst |= !isPaused; });
    Device::OnChanged.Add(this, [this] { mustReadRecordFirst |= !Device::Current().IsOnline(); });
  }

  // True after the game was in the background or without a network, and after a write has failed. The player may have
  // used another device in the meantime, so the record must be read again before it is written.
  bool mustReadRecordFirst = false;
  // The load that is running, and the id of its player. Several callers ask for the record when the game starts.
  std::optional<Promise<bool>> loading;
  std::string loadingId;
  std::optional<Promise<>> rereading;
  // Fields that the server has refused, with their values. They are not written again until their value changes.
  Fields refused;
};
PerApp<UserWork> userWork;

std::string SignedInId() { return SPrefs::GetString(DBKeys::Login_UserID); }

bool MayWriteUsers() { return InternetChecker::IsConnectedtoInternet() && !APIHandler::IsSwitchedOff(); }

int64_t NewStamp() { return ServerClockPort::Get().CloudTime().Unix() + Random::Range(1, kEndOfStampLead); }

// Stores the time of the change, and marks the player as online.
void Stamp(LBUserDetail& user) {
  user.LastUpdateTime = NewStamp();
  user.IsActive = true;
}

void EndUserUpdate() {
  if (APIHandler::THIS) APIHandler::THIS->isUpdateUsers = false;
}

// Returns the fields to write. Removes control characters and the like from texts that others read, because the server
// would refuse the record. Leaves out a name in which nothing is visible.
Fields RecordOf(const LBUserDetail& user) {
  Fields fields = user.ToDictionary();
  for (const char* const words : {LBUserDetail::DisplayName_Path, LBUserDetail::Slogan_Path, LBUserDetail::Country_Path,
                                  LBUserDetail::FBDisplayName_Path}) {
    if (!fields[words].IsNull()) fields[words] = SanitizePlayerText(fields[words].Text());
  }
  if (!ServesAsName(fields[LBUserDetail::DisplayName_Path].Text())) fields.erase(LBUserDetail::DisplayName_Path);
  return fields;
}

// Call this when the server has refused to write `fields`. It refuses all of them even if only one is wrong. This
// writes smaller and smaller parts, until only the wrong fields are left. They are not written again.
Routine WriteApart(DocumentRef record, Fields fields, Promise<CloudResult> done) {
  // If the server refuses even the time, it no longer accepts this device's sign-in: the password was reset, or the
  // account was closed.
  const Fields stamp = UserManager::Stamped({});
  std::vector<Fields> parts;
  CloudResult result = (co_await record.Merge(stamp)).value_or(CloudResult::Failed);
  if (result == CloudResult::Done) parts.push_back(std::move(fields));
  if (result == CloudResult::Refused) SaveTroubleNotice::SetSignInEnded();
  while (!parts.empty()) {
    const Fields part = std::move(parts.back());
    parts.pop_back();
    result = (co_await record.Merge(part)).value_or(CloudResult::Failed);
    if (result == CloudResult::Done) continue;
    if (result != CloudResult::Refused) break;
    if (part.size() == 1) {
      Log::Error("The server does not take the player's ", part.begin()->first);
      userWork->refused.insert_or_assign(part.begin()->first, part.begin()->second);
      result = CloudResult::Done;
      continue;
    }
    const auto middle = std::next(part.begin(), ptrdiff_t(part.size() / 2));
    parts.emplace_back(part.begin(), middle);
    parts.emplace_back(middle, part.end());
  }
  done.Resolve(result);
}

Promise<CloudResult> WriteApartIfRefused(const DocumentRef& record, const Fields& fields,
                                         const Promise<CloudResult>& write) {
  return write.Then(&*userWork, [record, fields](CloudResult result) {
    if (result != CloudResult::Refused) return Promise<CloudResult>::Done(result);
    const Promise<CloudResult> done;
    RunFor(&*userWork, WriteApart(record, fields, done));
    return done;
  });
}

// Returns the fields of the player's record that the database doesn't have yet. If all fields were written, they would
// overwrite what another device has just changed.
Fields NewsOf(const LBUserDetail& user) {
  const Fields all = RecordOf(user);
  Fields news = all;
  news.erase(LBUserDetail::ViewedUsers_Path);
  news.erase(LBUserDetail::TeamID_Path);
  // The team quest writes this field itself, and merges it with what the player's other devices have written.
  news.erase(LBUserDetail::TeamQuestPrefsDatastring_Path);
  const auto isIn = [](const Fields& known, const auto& field) {
    const auto same = known.find(field.first);
    return same != known.end() && same->second == field.second;
  };
  std::erase_if(news, [&](const auto& field) { return isIn(user.stored, field) || isIn(userWork->refused, field); });
  // Write the whole harvest if a part of it is new. Otherwise the points of this device's stage could end up in a later
  // stage, which another device has just reached.
  if (std::ranges::any_of(kHarvestFields, [&](const char* key) { return news.contains(key); })) {
    for (const char* const key : kHarvestFields) news[key] = all.at(key);
  }
  return news;
}

Promise<Document> ReadWhenReady(DocumentRef (*place)(std::string_view), const std::string& id, const char* crashKey) {
  return FirebaseInit::InitFirebase().Then(&*userWork, [place, id, crashKey] {
    const DocumentRef document = PlayerTexts::IsBlank(id) ? DocumentRef() : place(id);
    if (InternetChecker::IsInternetOff() || !document) return Promise<Document>::Done({.result = CloudResult::Failed});
    return document.Get().Then(&*userWork, [crashKey](const Document& read) {
      APIHandler::Count(&APIHandler::FirebaseReadRequestCount);
      if (!read.IsFound() && read.result != CloudResult::Missing && FirebaseAnalyticsEntryFile::Instance)
        FirebaseAnalyticsEntryFile::Instance->CrashnlyticKeys(crashKey, EnumName(read.result));
      return read;
    });
  });
}

Promise<Document> ReadUserDocument(const std::string& id) {
  return ReadWhenReady(FirebaseDocumentPaths::GetLBUserData, id, "UserManagerFatchUser")
      .Then(&*userWork, [id](const Document& read) {
        if (read.result == CloudResult::Missing) DebugClass::DebugNormalMessage("FetchUser userdoct is null: ", id);
        return read;
      });
}

Promise<Document> ReadTeamDocument(const std::string& id) {
  return ReadWhenReady(FirebaseDocumentPaths::GetLBTeamData, id, "UserManagerFatchTeam")
      .Then(&*userWork, [id](const Document& read) {
        if (read.result == CloudResult::Missing) DebugClass::DebugNormalMessage("FetchTeam userdoct is null: ", id);
        return read;
      });
}

TeamPtr ToTeam(const Document& read) { return read.IsFound() ? AllTeams::ToRecord(read) : nullptr; }

void ResetCurrentTeaData(const Callback<>& done) {
  SPrefs::DeleteKey(PlayerTexts::kTeamIdKey);
  CurrentTeam::Initialize();
  const bool hadTeam = !std::exchange(CurrentUser::User()->TeamID, "").empty();
  if (hadTeam && MayWriteUsers()) CloudErrors::LogIfFailed(Documents::Do(TeamDeeds::Move("")), "a team that is gone");
  done();
}

void SetTeamData(const UserPtr& user, const Callback<>& done) {
  if (user->TeamID.empty()) {
    // If this device still remembers a team, the player was removed from it while the game was closed.
    if (SPrefs::HasKey(PlayerTexts::kTeamIdKey)) TeamsPort::Get().OnMembershipChanged(false);
    return ResetCurrentTeaData(done);
  }
  ReadTeamDocument(user->TeamID).Then(&*userWork, [user, done](const Document& read) {
    // A failed read doesn't mean that the team is gone. The player stays in it.
    const bool isAnswer = read.IsFound() || read.result == CloudResult::Missing;
    if (!isAnswer || CurrentUser::User()->ID != user->ID) return done();
    const TeamPtr team = ToTeam(read);
    if (!team || team->TeamID.empty()) return ResetCurrentTeaData(done);
    CurrentTeam::UpdateTeamWithGivenTeamDetails(team);
    AllTeams::AddOrUpdateTeamToAllTeam(team);
    // True if a team has taken the player in while the game was closed. Only the device that sent the request to join
    // tells the player so.
    const bool isTakenIn = !SPrefs::HasKey(PlayerTexts::kTeamIdKey);
    if (isTakenIn && SPrefs::HasKey(PlayerTexts::kHasAskedTeamKey)) TeamsPort::Get().OnMembershipChanged(true);
    SPrefs::DeleteKey(PlayerTexts::kHasAskedTeamKey);
    SPrefs::SetString(PlayerTexts::kTeamIdKey, team->TeamID);
    if (isTakenIn) GameDelegates::RaiseOnUserTeamDataChaged();
    done();
  });
}

void SetCurrentUserData(const UserPtr& user, const Callback<bool>& done) {
  CurrentUserDataManager::MergeProfile(*user);
  CurrentUserDataManager::GetLocalUpdatedUser(user, SPrefs::GetInt(DBKeys::Level), std::string(user->DisplayName));
  CurrentUser::SetCurrentUser(user);
  AllUsers::AddOrUpdateUserToAllUser(user);
  // Do this before SetTeamData, which may finish at once. Code that waits for the end of the load needs the restored
  // values.
  CurrentUserDataManager::SetCurrentUserIntegerKeysOnLocal();
  // Write only when both sides are merged. Otherwise the record would have to be written twice.
  CurrentUserDataManager::IsUpdateRequireWithLocalDB({});
  userWork->mustReadRecordFirst = false;
  UserManager::UpdateUserToServer(user);
  SetTeamData(user, {Forever(), [done] {
                       done(true);
                       GameDelegates::RaiseOnUserDataChanged();
                     }});
}

// False if the network is gone, or if another player has signed in while the record was loading.
bool IsStillWanted(const std::string& id) { return !InternetChecker::IsInternetOff() && SignedInId() == id; }

Routine WaitForAddNewUser(std::string id, std::string name, Callback<bool> done) {
  co_await Seconds(kSecondsBeforeCreation);
  // If the player was deleted, don't create the record again.
  if (co_await FirebaseUniqueIDManager::DeletionStateOf(id) != FirebaseUniqueIDManager::DeletionState::Kept)
    co_return done(false);
  if (!IsStillWanted(id)) co_return done(false);
  if (!ServesAsName(name)) name = PlayerTexts::InventName("UserN");
  const std::string photo = SPrefs::GetString(DBKeys::GoogleProfileUrl);
  if (!photo.empty() && !SPrefs::HasKey(DBKeys::AvtarKey)) SPrefs::SetInt(DBKeys::AvtarKey, 0);
  const auto user =
      std::make_shared<LBUserDetail>(id, name, "null", MyLoginManager::IsLoggedInWithFacebook(),
                                     GameUtilities::GetCurrentCountry(), SPrefs::GetInt(DBKeys::Level),
                                     /*reachTruck=*/1, "", SPrefs::GetInt(DBKeys::AvtarKey, 1), 0, 0, 0, true);
  user->FBProfilePicUrl = SPrefs::GetString(DBKeys::ProfilePicURL);
  user->GoogleProfileUrl = photo;
  user->LastUpdateTime = ServerClockPort::Get().CloudTime().Unix();
  // CurrentUser gets the record only once it is in the database, because updates would fail before that. If the record
  // can't be created now, the next load tries again.
  const std::optional<CloudResult> made = co_await UserManager::AddUser(user);
  if (made != CloudResult::Done || !IsStillWanted(id)) co_return done(false);
  CurrentUser::SetCurrentUser(user);
  AllUsers::AddOrUpdateUserToAllUser(user);
  GameDelegates::RaiseOnUserDataParsed();
  done(true);
}

Promise<bool> LoadRecord(const std::string& id, const std::string& name) {
  if (!CurrentTeam::IsInitialized()) CurrentTeam::Initialize();
  TeamsPort::Get().InitializeChatHistory();
  if (APIHandler::THIS) APIHandler::THIS->IsUserLeaveTeam = false;

  const Promise<bool> loaded;
  const Callback<bool> done(Forever(), [loaded](bool isLoaded) { loaded.Resolve(isLoaded); });
  ReadUserDocument(id).Then(&*userWork, [id, name, done](const Document& read) {
    if (!IsStillWanted(id)) return done(false);
    if (read.IsFound()) {
      DebugClass::DebugNormalMessage("username : found user in firebase , name ", read["DisplayName"].Text());
      return SetCurrentUserData(UserManager::ToRecord(read), done);
    }
    if (read.result != CloudResult::Missing) {
      Log::Warning("UserManager SetUserDetails FatchUser Fail With Exception : ", EnumName(read.result));
      return done(false);
    }
    DebugClass::DebugNormalMessage("username : not found user in firebase add new");
    RunFor(&*userWork, WaitForAddNewUser(id, name, done));
  });
  return loaded;
}

// Reads the player's record again, takes over what other devices have changed, and adds what was won here.
void RereadRecord() {
  if (userWork->rereading && userWork->rereading->IsPending()) return;
  userWork->rereading =
      UserManager::GetUserFromServerByID(CurrentUser::User()->ID)
          .Then(&*userWork, [](const std::optional<UserPtr>& read) {
            const UserPtr stored = read.value_or(nullptr);
            if (!stored || stored->ID != CurrentUser::User()->ID) return;
            AllUsersListener::UserDocumentChangeOperation(stored->ID, AllUsersListener::Change::Modified, stored);
            userWork->mustReadRecordFirst = false;
            UserManager::UpdatedUserIfRequire();
          });
}

void RefreshCurrentTeam() {
  const std::string teamId = CurrentUser::User()->TeamID;
  if (PlayerTexts::IsBlank(teamId)) return SPrefs::DeleteKey(PlayerTexts::kTeamIdKey);
  // The player's team may not be loaded yet. The stored team id stays then, so that the player's points still count for
  // the team.
  if (!AllTeams::GetTeamDetail(teamId)) return;
  CurrentTeam::UpdateTeam();
  SPrefs::SetString(PlayerTexts::kTeamIdKey, teamId);
}

void FollowWholeWrite(const Promise<CloudResult>& write, const std::string& name, const std::string& id) {
  write.Then(&*userWork, [name, id](CloudResult result) {
    APIHandler::Count(&APIHandler::FirebaseUpdateRequestCount);
    if (result == CloudResult::Done) EndUserUpdate();
    if (!APIHandler::THIS || !APIHandler::THIS->isdebugTest) return;
    if (result == CloudResult::Done)
      return Log::Info("<color=green>", name, " user has been added :: ", id, "</color>");
    const bool cancelled = result == CloudResult::Cancelled;
    Log::Error("addUser exception:: ", EnumName(result), ",", cancelled, ",", !cancelled);
  });
}

void ForgetDeletedUser(const std::string& id) {
  CurrentUserDataManager::DeleteCurrentUsersEventData();
  SPrefs::DeleteKey(PlayerTexts::kTeamIdKey);
  CurrentUser::Initialize();
  CurrentTeam::Initialize();
  AllUsers::Users().erase(id);
  if (id == SignedInId()) CurrentUserDataManager::DeleteCurrentUsersLoginCredentials();
  UserManager::OnUserDeleted.Raise();
}

Routine LeaveTeamAndDelete(std::string id, Callback<bool> done) {
  UserPtr user = AllUsers::GetUserDetail(id);
  if (!user) user = (co_await UserManager::GetUserFromServerByID(id)).value_or(nullptr).value_or(nullptr);
  const std::string teamId = user ? user->TeamID : "";
  if (!PlayerTexts::IsBlank(teamId)) {
    const std::optional<TeamPtr> team = co_await AllTeams::GetOrRead(teamId);
    if (team && *team) co_await TeamsPort::Get().LeaveTeam(teamId);
  }
  // Leave any team that the record still names. It may be one that no longer exists, or one that has accepted the
  // player in the meantime. The server deletes no player who is in a team.
  co_await Documents::Do(TeamDeeds::Move(""));
  done((co_await UserManager::DeleteGivenUser(id, teamId)).value_or(false));
}

}  // namespace

void UserManager::CreateOrUpdateCurrentUserDetails(Callback<bool> AfterUserFatchAction) {
  const Callback<bool> done = std::move(AfterUserFatchAction);
  if (InternetChecker::IsInternetOff()) return done(false);
  const std::string id = SignedInId();
  const std::string name = SPrefs::GetString(DBKeys::Login_UserName);
  if (id.empty() && name.empty()) {
    DebugClass::DebugErrorMessage("Create User Failed");
    return done(false);
  }
  const bool isLoading = userWork->loading && userWork->loading->IsPending() && userWork->loadingId == id;
  if (!isLoading) {
    userWork->loading = LoadRecord(userWork->loadingId = id, name);
    userWork->loading->Then(&*userWork, [](bool isLoaded) {
      if (isLoaded) AllUsersListener::ListenToOwnRecord();
    });
  }
  userWork->loading->Then(Forever(), [done](bool isLoaded) { done(isLoaded); });
}

void UserManager::UpdatedUserIfRequire() {
  if (!InternetChecker::IsConnectedtoInternet() || !CurrentUser::IsCurrentUserLoaded()) return;
  const UserPtr user = CurrentUser::User();
  if (user->ID != SignedInId()) return;
  if (userWork->mustReadRecordFirst) return RereadRecord();
  const auto write = [user](bool changed) {
    DebugClass::DebugNormalMessage("IsData Updated ", changed ? "True" : "False");
    if (!changed && NewsOf(*user).empty()) return;
    UpdateUserToServer(user);
    RefreshCurrentTeam();
    CurrentUser::SetCurrentUser(user);
    GameDelegates::RaiseOnUserDataChanged();
  };
  CurrentUserDataManager::IsUpdateRequireWithLocalDB({Forever(), write});
}

bool UserManager::MustReadRecordFirst() { return userWork->mustReadRecordFirst; }

void UserManager::UpdateUserToServer(const UserPtr& user) {
  if (!MayWriteUsers()) return;
  EndUserUpdate();
  if (!user || PlayerTexts::IsBlank(user->ID)) return;
  const auto noteTold = [told = CurrentUserDataManager::ToldBy(*user), id = user->ID] {
    if (id != SignedInId()) return;
    for (const auto& [key, text] : told) SPrefs::SetString(key, text);
  };
  if (NewsOf(*user).empty() && Presence::HasReported(*user)) return noteTold();
  APIHandler::Count(&APIHandler::FirebaseUpdateRequestCount);
  Stamp(*user);
  const Fields fields = NewsOf(*user);
  for (const auto& [key, value] : fields) user->stored[key] = value;
  const auto finish = [noteTold](CloudResult result) {
    if (result == CloudResult::Done) return noteTold();
    userWork->mustReadRecordFirst = true;
    Log::Error("UserManager Update Complete With Exception : ", EnumName(result));
  };
  const DocumentRef record = FirebaseDocumentPaths::GetLBUserData(user->ID);
  WriteApartIfRefused(record, fields, record.Update(fields)).Then(&*userWork, finish);
}

Promise<CloudResult> UserManager::UpdateUserFields(const std::string& userId, Fields changed) {
  APIHandler::Count(&APIHandler::FirebaseUpdateRequestCount);
  return FirebaseDocumentPaths::GetLBUserData(userId).Update(Stamped(std::move(changed)));
}

Fields UserManager::Stamped(Fields changed) {
  changed[LBUserDetail::LastUpdateTime_Path] = NewStamp();
  changed[LBUserDetail::IsActive_Path] = true;
  return changed;
}

Promise<CloudResult> UserManager::AddUser(const UserPtr& user) {
  const DocumentRef place = user ? FirebaseDocumentPaths::GetLBUserData(user->ID) : DocumentRef();
  if (!MayWriteUsers() || !place) return Promise<CloudResult>::Done(CloudResult::Failed);
  Stamp(*user);
  const Fields fields = user->stored = RecordOf(*user);
  const Promise<CloudResult> write = WriteApartIfRefused(place, fields, place.Set(fields));
  FollowWholeWrite(write, user->DisplayName, user->ID);
  return write;
}

void UserManager::RemoveUser(const std::string& userId) {
  const DocumentRef place = FirebaseDocumentPaths::GetLBUserData(userId);
  if (MayWriteUsers() && place) FollowWholeWrite(place.Delete(), "", userId);
}

void UserManager::FetchUser(const std::string& ID, Callback<bool, UserPtr> callback) {
  ReadUserDocument(ID).Then(&*userWork, [callback](const Document& read) {
    callback(read.IsFound(), read.IsFound() ? ToRecord(read) : nullptr);
  });
}

void UserManager::FetchTeam(const std::string& ID, Callback<bool, TeamPtr> callback) {
  ReadTeamDocument(ID).Then(&*userWork, [callback](const Document& read) { callback(read.IsFound(), ToTeam(read)); });
}

Promise<std::optional<UserPtr>> UserManager::GetUserFromServerByID(const std::string& UserID) {
  using Found = std::optional<UserPtr>;
  return FirebaseDocumentPaths::GetLBUserData(UserID).Get().Then(&*userWork, [](const Document& read) -> Found {
    APIHandler::Count(&APIHandler::FirebaseReadRequestCount);
    if (read.result == CloudResult::Missing) return nullptr;
    if (!read.IsFound()) {
      Log::Error("UserManager FatchUser Complete With Exception : ", EnumName(read.result));
      return std::nullopt;
    }
    const UserPtr user = ToRecord(read);
    AllUsers::AddOrUpdateUserToAllUser(user);
    return user;
  });
}

Promise<std::optional<std::vector<UserPtr>>> UserManager::GetUsersFromServerByName(const std::string& UserName) {
  using Found = std::optional<std::vector<UserPtr>>;
  if (InternetChecker::IsInternetOff()) return Promise<Found>::Done(std::nullopt);
  const DocumentQuery named =
      FirebaseDocumentPaths::GetLBDataPath().Where(LBUserDetail::DisplayName_Path, Is::Equal, UserName);
  return named.Get().Then(&*userWork, [](const DocumentList& list) -> Found {
    if (!list.IsFound()) return std::nullopt;
    std::vector<UserPtr> users;
    for (const Document& read : list) AllUsers::AddOrUpdateUserToAllUser(users.emplace_back(ToRecord(read)));
    return users;
  });
}

void UserManager::LoadUserIfNotLoaded(const std::string& userID) {
  if (AllUsers::GetUserDetail(userID)) return;
  FetchUser(userID, {Forever(), [](bool found, UserPtr user) {
                       if (found) AllUsers::AddOrUpdateUserToAllUser(user);
                     }});
}

UserPtr UserManager::GetUserFromFBUserId(std::string_view fbuserId) {
  if (!AllUsers::IsInitialized() || PlayerTexts::IsBlank(fbuserId)) return nullptr;
  for (const auto& [id, user] : AllUsers::Users()) {
    if (user->FBUserID == fbuserId) return user;
  }
  return nullptr;
}

UserPtr UserManager::ToRecord(const Document& document) {
  const auto user = std::make_shared<LBUserDetail>(document.GetFields(), document.Id());
  if (user->ID == SignedInId()) user->stored = document.GetFields();
  WarnOfWrongShape("player", document, user->ToDictionary());
  return user;
}

void UserManager::DeleteUserRecord(const std::string& userid, Callback<bool> done) {
  if (!InternetChecker::IsConnectedtoInternet()) return done(false);
  RunFor(&*userWork, LeaveTeamAndDelete(userid, std::move(done)));
}

Promise<bool> UserManager::DeleteGivenUser(const std::string& userid, const std::string& teamId) {
  return Documents::Do(FriendDeeds::DeletePlayer(teamId)).Then(&*userWork, [userid](const DeedAnswer& answer) {
    if (answer.IsDone()) {
      ForgetDeletedUser(userid);
    } else {
      Log::Error("UserManager DeleteUserRecord DeleteOperation Complete With Exception : ", EnumName(answer.result),
                 " ", answer.Why());
    }
    return answer.IsDone();
  });
}
