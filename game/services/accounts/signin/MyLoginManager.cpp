#include "game/services/accounts/signin/MyLoginManager.h"

#include "engine/cloud/Documents.h"
#include "engine/device/System.h"
#include "engine/files/Preferences.h"
#include "engine/inject/Container.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Routine.h"
#include "game/core/app/SceneNames.h"
#include "game/core/globals/RuntimeStrings.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/Switches.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/AccountWait.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/CurrentUserDataManager.h"
#include "game/services/accounts/screens/AccountQuestion.h"
#include "game/services/accounts/screens/SignInOutcome.h"
#include "game/services/accounts/signin/AbsentPlayers.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/MyAppleSignInScript.h"
#include "game/services/accounts/signin/MyGoogleSignInScript.h"
#include "game/services/accounts/signin/PlayerRecordSteps.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/popups/ToastMessageController.h"

struct MyLoginManager::Provider {
  // The field that lists this provider's accounts in the document of a unique id.
  const char* platform;
  const char* flagKey;
  const char* accountKey;
  // These two are for development builds: the id of a test account that replaces the provider's answer, and the local
  // store's key for it.
  const char* testId;
  const char* testAccountKey;
};

struct MyLoginManager::Identity {
  // Identifies the account in the document of its unique id, for example by an e-mail address.
  std::string platformId;
  const char* accountKey;
  std::string accountId;
  // The address of the account's photo, or empty.
  std::string photo = {};
  // For development builds: the unique id to use, instead of asking the cloud for one.
  std::string uniqueId = {};
  // The balances with which every new game begins. Set if this device was cleared for the player, because these
  // balances must not be added to the player's own.
  Fields newBalances = {};
  // True if this sign-in continues after the device was cleared. The player was asked before that, so don't ask again.
  bool continuesAfterClearing = false;
  // True if the player has shared the manor on this device with somebody else, and now leaves it.
  bool isLeaving = false;
};

namespace {

constexpr char GmailTestID[] = "tester@example.com";
constexpr char AppleTestID[] = "apple-tester";
constexpr char FacebookTestID[] = "social-tester";

constexpr float kSocialTestDelay = 3;
constexpr float kWelcomeSeconds = 1;
constexpr float kSecondsBetweenTries = 10;

// Returns the keys of the entries that stay when the device is cleared for another player: the language, the device's
// switches, and which rooms and levels it has downloaded. Without the last ones, the next player would download
// everything again.
std::vector<const char*> DeviceSettings() {
  std::vector<const char*> keys = {MyLocalizationManager::kLanguageKey, DBKeys::BundleAreaDataKey,
                                   DBKeys::BundleLevelDataKey, DBKeys::UpdatedAreaDataKey};
  for (const Switch* const each : Switch::all) {
    if (!each->Is(Switch::OfPlayer)) keys.push_back(each->key);
  }
  return keys;
}

// Remembers some entries of the local store, and can restore them.
class StoreSnapshot {
 public:
  StoreSnapshot(const std::vector<const char*>& keys) {
    for (const char* const key : keys) entries.emplace_back(key, Preferences::Get(key));
  }
  void Restore() const {
    for (const auto& [key, value] : entries) value ? Preferences::Set(key, *value) : Preferences::Delete(key);
  }

 private:
  std::vector<std::pair<const char*, std::optional<Preferences::Value>>> entries;
};

// Returns a callback for the result of a sign-in that is about to change these entries. If the sign-in fails, the
// callback restores the entries before it calls `done`.
Callback<bool> UndoingOnFailure(std::initializer_list<const char*> keys, const Callback<bool>& done) {
  return {Forever(), [before = StoreSnapshot(keys), done](bool isDone) {
            if (!isDone) before.Restore();
            done(isDone);
          }};
}

// True if the server refuses this device the player's cloud save. That happens after a password reset, or when the
// account was closed, until the player signs in again.
Promise<bool> IsCloudSaveRefused() {
  const std::string id = DataSaveWithoutLogin::UserID();
  if (id.empty()) return Promise<bool>::Done(false);
  const CollectionRef copy = Documents::In(ProgressDocuments::Root).At(id).In(ProgressDocuments::Data);
  return copy.At(ProgressDocuments::GlobalData).Get().Then(Forever(), [](const Document& read) {
    return read.result == CloudResult::Refused;
  });
}

// The game with which the player goes on after signing in: the one on this device, the one that the account has
// already, or a new one. For the last two, the device is cleared and the game restarts. `None` means that the sign-in
// ends.
enum class TargetGame { None, OnThisDevice, Own, New };

// True if somebody without an account has won levels on this device.
bool HasGuestsGame() {
  return !FirebaseUniqueIDManager::IsUniqueIDFoundInLocal() && MyDB::GetIntData(DBKeys::Level) > 1;
}

// Finds out with which game the player goes on. If two people's games might be merged, the player is asked. The loader
// is hidden until there is an answer.
Routine ChooseTargetGame(std::string platform, std::string account, bool continuesAfterClearing,
                         std::optional<AccountWait>* wait, TargetGame* target) {
  using FirebaseUniqueIDManager::SignInConflict;
  using enum AccountQuestion::Answer;
  const std::optional<SignInConflict> conflict =
      co_await FirebaseUniqueIDManager::FindSignInConflict(platform, account);
  if (!conflict || conflict == SignInConflict::DeletedGame) co_return;
  const bool isShared = conflict == SignInConflict::SharedDevice;
  AccountQuestion::Answer answer = conflict == SignInConflict::AnotherPlayer || isShared ? Apart : Together;
  if (!continuesAfterClearing && ((isShared && !HasGuestsGame()) || conflict == SignInConflict::GuestsGame)) {
    wait->reset();
    const char* const question = isShared ? AccountQuestion::kShareManor : AccountQuestion::kTakeGuestsGame;
    answer = (co_await AccountQuestion::Ask(question)).value_or(None);
    if (answer == None) co_return;
    wait->emplace();
    // The account may have signed in on another device while the player was thinking. Then the question is out of date,
    // and the sign-in ends.
    if (co_await FirebaseUniqueIDManager::FindSignInConflict(platform, account) != conflict) co_return;
  }
  *target = answer == Together ? TargetGame::OnThisDevice : isShared ? TargetGame::New : TargetGame::Own;
}

// Prepares this device for the game that was chosen. If another player leaves, their progress is saved first. The two
// games must not be merged, or each player would have the other's coins and levels.
// `own` becomes the unique id of the player who signs in. It stays empty if a new account goes on with the game on this
// device.
Routine PrepareTargetGame(std::string platform, std::string account, TargetGame* target, std::string* own) {
  const bool hasPlayer = FirebaseUniqueIDManager::IsUniqueIDFoundInLocal();
  // True if nobody has begun the game on this device. The player may then get back the game that they have left here
  // earlier.
  const bool isUntouched = !hasPlayer && !HasGuestsGame();
  if (*target == TargetGame::OnThisDevice && !(isUntouched && AbsentPlayers::IsAny())) co_return;
  const TargetGame wanted = std::exchange(*target, TargetGame::None);
  if (hasPlayer) {
    EventPeriodsPort::Get().PayBeforeLeaving();
    const std::optional<FirebaseDataSync::Result> saved = co_await FirebaseDataSync::SyncDatabase({}, true);
    if (!saved || saved->outcome != FirebaseDataSync::Outcome::Done) co_return;
  }
  // Skip this for a new account if the device stores no id. The look-up would return the id under which the device is
  // registered, and that belongs to somebody else.
  if (hasPlayer || wanted != TargetGame::New) {
    const auto known = co_await FirebaseUniqueIDManager::IsUniqueIDExistInServerFor(platform, account);
    if (!known || !*known) co_return;
    *own = **known;
  }
  // The new account may have an id of its own already, if the game was killed before the device was cleared.
  const bool hasOwn = !own->empty() && *own != DataSaveWithoutLogin::UserID();
  if (wanted == TargetGame::New && !hasOwn)
    *own = (co_await FirebaseUniqueIDManager::GiveOwnId(platform, account)).value_or("");
  if (own->empty() && wanted != TargetGame::OnThisDevice) co_return;
  // If this device stores no unique id, its game belongs to nobody else. So the player goes on with it, unless they
  // have left a game of their own here.
  *target = hasPlayer || AbsentPlayers::HasLeft(*own) ? TargetGame::Own : TargetGame::OnThisDevice;
}

// Deletes what deleted players have left on this device, because they can't come back.
void ForgetDeletedPlayers() {
  using FirebaseUniqueIDManager::DeletionState;
  for (const std::string& player : AbsentPlayers::All()) {
    FirebaseUniqueIDManager::DeletionStateOf(player).Then(Forever(), [player](DeletionState state) {
      if (state == DeletionState::Deleted) AbsentPlayers::Forget(player);
    });
  }
}

}  // namespace

struct MyLoginManager::WaitingSignIn {
  static constexpr char kKey[] = "SignInToResume";
  static std::optional<WaitingSignIn> Stored();
  void Store() const;
  static Routine Resume(Ref<MyLoginManager> manager);

  const Provider* provider;
  Identity identity;
  // These two are the unique id of the player who signs in, and the settings that stay on the device. The settings are
  // null once they are restored.
  std::string id = {};
  std::optional<StoreSnapshot> settings = {};
  // These two hold what was bought with real money in a game without an account, which the player's own game now
  // replaces. The player gets these things in their own game.
  BoughtItems::Totals bought = {};
  bool isFreeOfAds = false;
  Running resuming = {};
};
std::optional<MyLoginManager::WaitingSignIn> MyLoginManager::waiting;

const MyLoginManager::Provider MyLoginManager::kGoogle = {"Goolge", _IsLoggedInWithGoogle, "Google", GmailTestID,
                                                          "Google"};
const MyLoginManager::Provider MyLoginManager::kApple = {"Apple", _IsLoggedInWithApple, DBKeys::AppleUserIdKey,
                                                         AppleTestID, "Apple"};
const MyLoginManager::Provider MyLoginManager::kFacebook = {"Facebook", _IsLoggedInWithFacebook, "Facebook",
                                                            FacebookTestID, "Facebook"};

bool MyLoginManager::IsLoggedIn() {
  return IsLoggedInWithApple() || IsLoggedInWithGoolge() || IsLoggedInWithFacebook();
}

bool MyLoginManager::HasToSignIn() { return !IsLoggedIn() || SaveTroubleNotice::HasSignInEnded(); }

bool MyLoginManager::IsLoggedInWithGoolge() { return SPrefs::GetInt(_IsLoggedInWithGoogle) == 1; }
bool MyLoginManager::IsLoggedInWithApple() { return SPrefs::GetInt(_IsLoggedInWithApple) == 1; }
bool MyLoginManager::IsLoggedInWithFacebook() { return SPrefs::GetInt(_IsLoggedInWithFacebook) == 1; }

void MyLoginManager::SetIsLoggedInWithGoolge(int flag) { SPrefs::SetInt(_IsLoggedInWithGoogle, flag); }
void MyLoginManager::SetIsLoggedInWithApple(int flag) { SPrefs::SetInt(_IsLoggedInWithApple, flag); }
void MyLoginManager::SetIsLoggedInWithFacebook(int flag) { SPrefs::SetInt(_IsLoggedInWithFacebook, flag); }

bool MyLoginManager::IsInternetAvailable() { return !InternetChecker::IsInternetOff(); }

bool MyLoginManager::IsCurentPlatformEditor() { return System::IsDevelopmentBuild(); }

bool MyLoginManager::IsOnlineElseSay() {
  if (!IsInternetAvailable()) ToastMessageController::Show(RuntimeStrings::NoInternet);
  return IsInternetAvailable();
}

void MyLoginManager::SetFlagsFor(const Provider& provider) {
  for (const Provider* const each : {&kGoogle, &kApple, &kFacebook}) SPrefs::SetInt(each->flagKey, each == &provider);
}

void MyLoginManager::UpdateProfile() { PlayerRecordSteps::TakePhotoChoice(); }

std::optional<Callback<bool>> MyLoginManager::Begin(Callback<bool> callBack) {
  if (!IsOnlineElseSay()) return std::nullopt;
  if (std::exchange(isBusy, true)) {
    callBack(false);
    return std::nullopt;
  }
  return Callback<bool>(this, [this, callBack](bool isDone) {
    isBusy = false;
    callBack(isDone);
  });
}

void MyLoginManager::Sign_InWithGoogle(Callback<bool> callBack) {
  const std::optional<Callback<bool>> done = Begin(std::move(callBack));
  if (!done) return;
  if (IsCurentPlatformEditor()) return void(RunFor(this, SignInForDevelopment(kGoogle, *done)));
  const auto signIn = [this, finish = *done,
                       before = StoreSnapshot({DBKeys::IsSelectFBPhoto, DBKeys::AvtarKey, DBKeys::GoogleProfileUrl})](
                          bool isChosen, const std::string& id) {
    if (!isChosen) return finish(false);
    // Choosing an account has changed the stored profile picture. Restore it until the sign-in is complete, because
    // somebody else may be playing here.
    before.Restore();
    const std::string photo = MyGoogleSignInScript::Instance->profilePicURI.value_or("");
    RunFor(this, SignIn(kGoogle, {id, kGoogle.accountKey, id, photo}, finish));
  };
  MyGoogleSignInScript::Instance->SignInWithGoogle({this, signIn});
}

void MyLoginManager::Sign_InWithApple(Callback<bool> callBack) {
  const std::optional<Callback<bool>> done = Begin(std::move(callBack));
  if (!done) return;
  if (IsCurentPlatformEditor()) return void(RunFor(this, SignInForDevelopment(kApple, *done)));
  MyAppleSignInScript::instance->SignInWithApple({this, [this, done](bool isChosen, const std::string& id) {
                                                    if (!isChosen) return (*done)(false);
                                                    OnAppleLoginSuccess(id, *done);
                                                  }});
}

void MyLoginManager::OnAppleLoginSuccess(const std::string& Id, Callback<bool> callBack) {
  RunFor(this, SignIn(kApple, {Id, kApple.accountKey, Id}, std::move(callBack)));
}

void MyLoginManager::Sign_InWithFacebook(Callback<bool> callBack) {
  const std::optional<Callback<bool>> done = Begin(std::move(callBack));
  if (!done) return;
  if (IsCurentPlatformEditor()) return void(RunFor(this, SignInForDevelopment(kFacebook, *done)));
  facebookLoginScript::Instance->ModifyFBLogin(
      {this, [this, done](const std::optional<FBUserData>& user) { FbSyncData(user, *done); }});
}

void MyLoginManager::FbSyncData(const std::optional<FBUserData>& x, Callback<bool> call) {
  if (!x || (x->UserID.empty() && x->UserEmail.empty())) {
    Log::Warning("UserDataNull");
    return call(false);
  }
  const Callback<bool> finish = UndoingOnFailure({DBKeys::Login_UserName}, call);
  if (!SPrefs::HasKey(DBKeys::Login_UserName)) SPrefs::SetString(DBKeys::Login_UserName, x->UserName);
  const Identity identity{x->UserEmail.empty() ? x->UserID : x->UserEmail, kFacebook.accountKey, x->UserID};
  RunFor(this, SignIn(kFacebook, identity, finish));
}

Routine MyLoginManager::SignInForDevelopment(const Provider& provider, Callback<bool> done) {
  if (&provider == &kFacebook) co_await UnscaledSeconds(kSocialTestDelay);
  if (&provider != &kApple) SPrefs::SetBool(DBKeys::IsSelectFBPhoto, &provider == &kFacebook);
  if (&provider == &kGoogle) SPrefs::SetInt(DBKeys::AvtarKey, 0);
  const Identity identity{provider.testId, provider.testAccountKey, provider.testId, "",
                          IsCustomUniqueIdGiven ? PlayerRecordSteps::DevelopersUserId() : ""};
  co_await SignIn(provider, identity, done);
}

// The player counts as signed in only after the cloud save is merged. So there is nothing to undo after a failure or a
// kill.
// The public record is updated last. Before the merge, a new device would tell the other players that this player is at
// level 1.
Routine MyLoginManager::SignIn(const Provider& provider, Identity identity, Callback<bool> done) {
  std::optional<AccountWait> wait(std::in_place);
  bool isDone = !identity.uniqueId.empty();
  TargetGame target = isDone ? TargetGame::OnThisDevice : identity.isLeaving ? TargetGame::New : TargetGame::None;
  if (target == TargetGame::None)
    co_await ChooseTargetGame(provider.platform, identity.platformId, identity.continuesAfterClearing, &wait, &target);
  std::string ownId;
  const bool isJoining = isDone || (identity.continuesAfterClearing && target == TargetGame::OnThisDevice);
  if (target != TargetGame::None && !isJoining)
    co_await PrepareTargetGame(provider.platform, identity.platformId, &target, &ownId);
  const bool takesOver = target != TargetGame::None && target != TargetGame::OnThisDevice;
  const bool isLeft = takesOver && FirebaseUniqueIDManager::IsUniqueIDFoundInLocal();
  // If the disk is full, end the sign-in. Otherwise the player who leaves would lose everything that they have here.
  if (isLeft && !AbsentPlayers::Store(DataSaveWithoutLogin::UserID())) target = TargetGame::None;
  if (target == TargetGame::None) {
    wait.reset();
    co_return done(false);
  }
  if (takesOver) {
    identity.isLeaving = false;
    waiting = WaitingSignIn{&provider, identity, ownId, StoreSnapshot(DeviceSettings())};
    if (isLeft) {
      // Store the data again, now without the accounts, so that this player must sign in after coming back. The disk
      // has room for it, because it has just stored the same data.
      ForgetAccounts();
      (void)AbsentPlayers::Store(DataSaveWithoutLogin::UserID());
    } else {
      waiting->bought = BoughtItems::Unsaved();
      waiting->isFreeOfAds = SPrefs::GetInt(DBKeys::NoAds_PurchasedKey) == 1;
    }
    Container::Process().Get<DataDeletion>()->ClearDevice();
    co_return;
  }
  if (isDone) {
    DataSaveWithoutLogin::ChangeUserID(identity.uniqueId);
  } else {
    isDone =
        co_await FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(provider.platform, identity.platformId) == true;
  }
  if (isDone) {
    if (!identity.newBalances.empty()) SharedBalances::BeginWith(identity.newBalances);
    const std::optional<FirebaseDataSync::Result> sync = co_await FirebaseDataSync::SyncDatabase({}, true);
    isDone = sync && sync->IsMerged();
  }
  if (isDone) {
    SetFlagsFor(provider);
    SignInOutcome::OweGift();
    SPrefs::SetString(identity.accountKey, identity.accountId);
    SPrefs::SetString(DBKeys::Login_UserID, DataSaveWithoutLogin::UserID());
    if (!identity.photo.empty()) CurrentUserDataManager::UseAccountPhoto(identity.photo);
    AbsentPlayers::Forget(DataSaveWithoutLogin::UserID());
    ForgetDeletedPlayers();
    // If this fails, the next load of players and teams updates the record.
    co_await PlayerRecordSteps::LoadOrUpdate();
  }
  wait.reset();
  done(isDone);
}

void MyLoginManager::ForgetAccounts() {
  for (const Provider* const each : {&kGoogle, &kApple, &kFacebook}) {
    SPrefs::SetInt(each->flagKey, 0);
    SPrefs::DeleteKey(each->accountKey);
  }
  SPrefs::DeleteKey(DBKeys::GoogleProfileUrl);
  SPrefs::DeleteKey(DBKeys::Login_UserID);
}

void MyLoginManager::LeaveSharedManor(Callback<bool> callBack) {
  const std::optional<Callback<bool>> done = Begin(std::move(callBack));
  if (!done) return;
  for (const Provider* const each : {&kGoogle, &kApple}) {
    if (SPrefs::GetInt(each->flagKey) != 1) continue;
    const std::string account = SPrefs::GetString(each->accountKey);
    Identity identity{account, each->accountKey, account, SPrefs::GetString(DBKeys::GoogleProfileUrl)};
    identity.isLeaving = true;
    return void(RunFor(this, SignIn(*each, identity, *done)));
  }
  (*done)(false);
}

void MyLoginManager::PrepareClearedDevice() {
  if (!waiting || !waiting->settings) return;
  AbsentPlayers::Restore(waiting->id);
  BoughtItems::Add(std::exchange(waiting->bought, {}));
  if (std::exchange(waiting->isFreeOfAds, false)) SPrefs::SetInt(DBKeys::NoAds_PurchasedKey, 1);
  std::exchange(waiting->settings, std::nullopt)->Restore();
  // Store the sign-in now, in case the game is killed during the restart.
  waiting->Store();
}

bool MyLoginManager::IsSignInAwaited() { return waiting || SPrefs::HasKey(WaitingSignIn::kKey); }

bool MyLoginManager::TakeSignInOffer() { return std::exchange(offersSignIn, false) && !IsLoggedIn(); }

void MyLoginManager::ResumeSignIn() {
  if (!waiting) waiting = WaitingSignIn::Stored();
  if (!waiting || waiting->resuming) return;
  if (!FirebaseUniqueIDManager::IsUniqueIDFoundInLocal())
    waiting->identity.newBalances = DataToWriteOnServer::GetGlobalData();
  const Running resuming = RunFor(this, WaitingSignIn::Resume(this));
  if (waiting) waiting->resuming = resuming;
}

// Writes the sign-in to the local store, so that it continues after a kill. Otherwise the player would find a new game,
// and would be signed out.
void MyLoginManager::WaitingSignIn::Store() const {
  const std::vector<std::string> entries = {provider->platform, identity.platformId, identity.accountId,
                                            identity.photo};
  SPrefs::SetString(kKey, Json::Write(entries));
}

std::optional<MyLoginManager::WaitingSignIn> MyLoginManager::WaitingSignIn::Stored() {
  constexpr size_t kEntriesWithPhoto = 4;
  auto stored = Json::Read<std::vector<std::string>>(SPrefs::GetString(kKey));
  if (!stored || stored->size() < kEntriesWithPhoto - 1) return std::nullopt;
  stored->resize(kEntriesWithPhoto);
  const std::vector<std::string>& entries = *stored;
  for (const Provider* const each : {&kGoogle, &kApple, &kFacebook}) {
    if (each->platform == entries[0])
      return WaitingSignIn{each, {entries[1], each->accountKey, entries[2], entries[3]}};
  }
  return std::nullopt;
}

// Repeats the sign-in until it works, however long the network or the server is missing. Otherwise the player would be
// left with a new game. Stops if the player signs in with another account meanwhile, or if the server refuses this
// device.
Routine MyLoginManager::WaitingSignIn::Resume(Ref<MyLoginManager> manager) {
  const auto canGoOn = [manager] {
    return IsInternetAvailable() && !manager->IsBusy() && Scenes::Active().Name() == SceneNames::kMain &&
           !CutscenePort::Get().IsAnyCutsceneRunning() && !SaveTroubleNotice::IsPlayerDeleted();
  };
  WaitingSignIn next = *waiting;
  next.identity.continuesAfterClearing = true;
  while (true) {
    if (!canGoOn()) co_await Until(canGoOn);
    if (IsLoggedIn()) break;
    if (const auto done = manager->Begin({})) co_await manager->SignIn(*next.provider, next.identity, *done);
    if (IsLoggedIn()) {
      SignInOutcome::Note(true);
      SignInOutcome::Welcome(kWelcomeSeconds);
      break;
    }
    if (co_await IsCloudSaveRefused() == true) {
      SignInOutcome::Note(false);
      break;
    }
    co_await UnscaledSeconds(kSecondsBetweenTries);
  }
  SPrefs::DeleteKey(kKey);
  waiting.reset();
}

void MyLoginManager::Sign_OutFromGoogle(Callback<bool> callBack) {
  if (const auto done = Begin(std::move(callBack))) RunFor(this, SignOut(kGoogle, *done));
}

void MyLoginManager::Sign_OutFromFacebook(Callback<bool> callBack) {
  if (const auto done = Begin(std::move(callBack))) RunFor(this, SignOut(kFacebook, *done));
}

Routine MyLoginManager::SignOut(const Provider& provider, Callback<bool> done) {
  const std::optional<FirebaseDataSync::Result> sync = co_await FirebaseDataSync::SyncDatabase({}, true);
  const bool isRead = sync && sync->outcome != FirebaseDataSync::Outcome::NotRead;
  if (!isRead && co_await IsCloudSaveRefused() != true) co_return done(false);
  const bool restarts = isRead && sync->hasMovedOn;
  if (restarts) AccountWait::RestartAfter();
  const Callback<bool> leave(this, [&provider, done, restarts](bool hasLeft) {
    if (hasLeft) {
      // The restart closes the window in which somebody else could sign in. So the start screen opens it again.
      offersSignIn = restarts;
      SPrefs::SetInt(provider.flagKey, 0);
      SPrefs::DeleteKey(provider.accountKey);
      SPrefs::DeleteKey(DBKeys::Login_UserID);
      // The next player on this device must not see this player's name or team chat.
      CurrentUser::Initialize();
      CurrentTeam::Initialize();
    }
    done(hasLeft);
  });
  if (&provider == &kGoogle) {
    MyGoogleSignInScript::Instance->SignOutFromGoogle(leave);
  } else {
    facebookLoginScript::Instance->LogOut(leave);
  }
}
