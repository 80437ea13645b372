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
  // Its field in the document of a unique id.
  const char* platform;
  const char* flagKey;
  const char* accountKey;
  // Inside the editor: the account that stands in for the provider's answer, and where it is stored.
  const char* testId;
  const char* testAccountKey;
};

struct MyLoginManager::Identity {
  // What the unique id is looked up by.
  std::string platformId;
  const char* accountKey;
  std::string accountId;
  // The address of the account's photo; empty when it has none.
  std::string photo = {};
  // Inside the editor: taken in place of a look-up.
  std::string uniqueId = {};
  // On a device that was cleared for him: what a new game begins with. It must not be added to his balances.
  Fields newBalances = {};
  // That device has asked him already, if there was something to ask.
  bool isAwaited = false;
  // Until now he has shared the manor on this device with somebody else.
  bool isLeaving = false;
};

namespace {

constexpr char GmailTestID[] = "tester@example.com";
constexpr char AppleTestID[] = "apple-tester";
constexpr char FacebookTestID[] = "social-tester";

constexpr float kSocialTestDelay = 3;
constexpr float kWelcomeSeconds = 1;
constexpr float kSecondsBetweenTries = 10;

// Also what is known of the bundles that the device holds: they stay, and the next player would load them anew.
std::vector<const char*> DeviceSettings() {
  std::vector<const char*> keys = {MyLocalizationManager::kLanguageKey, DBKeys::BundleAreaDataKey,
                                   DBKeys::BundleLevelDataKey, DBKeys::UpdatedAreaDataKey};
  for (const Switch* const each : Switch::all) {
    if (!each->Is(Switch::OfPlayer)) keys.push_back(each->key);
  }
  return keys;
}

// Some entries of the store as they were, to be put back.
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

// The answer of a flow that is about to change these entries: a failure puts them back.
Callback<bool> UndoingOnFailure(std::initializer_list<const char*> keys, const Callback<bool>& done) {
  return {Forever(), [before = StoreSnapshot(keys), done](bool isDone) {
            if (!isDone) before.Restore();
            done(isDone);
          }};
}

// Whoever's password was reset, or account closed, is kept from his own cloud copy until he signs in anew.
Promise<bool> IsShutOut() {
  const std::string id = DataSaveWithoutLogin::UserID();
  if (id.empty()) return Promise<bool>::Done(false);
  const CollectionRef copy = Documents::In(ProgressDocuments::Root).At(id).In(ProgressDocuments::Data);
  return copy.At(ProgressDocuments::GlobalData).Get().Then(Forever(), [](const Document& read) {
    return read.result == CloudResult::Refused;
  });
}

// Into the game that is on this device, or after a restart to one of his own, which his account may have already.
enum class TargetGame { None, OnThisDevice, Own, New };

// Somebody has won levels here without an id.
bool HasGuestsGame() {
  return !FirebaseUniqueIDManager::IsUniqueIDFoundInLocal() && MyDB::GetIntData(DBKeys::Level) > 1;
}

// Where two people's games might become one the player is asked, without the loader, for as long as he likes.
Routine ChooseTargetGame(std::string platform, std::string account, bool isAwaited, std::optional<AccountWait>* wait,
                         TargetGame* target) {
  using FirebaseUniqueIDManager::SignInConflict;
  using enum AccountQuestion::Answer;
  const std::optional<SignInConflict> conflict =
      co_await FirebaseUniqueIDManager::FindSignInConflict(platform, account);
  if (!conflict || conflict == SignInConflict::DeletedGame) co_return;
  const bool isShared = conflict == SignInConflict::SharedDevice;
  AccountQuestion::Answer answer = conflict == SignInConflict::AnotherPlayer || isShared ? Apart : Together;
  if (!isAwaited && ((isShared && !HasGuestsGame()) || conflict == SignInConflict::GuestsGame)) {
    wait->reset();
    const char* const question = isShared ? AccountQuestion::kShareManor : AccountQuestion::kTakeGuestsGame;
    answer = (co_await AccountQuestion::Ask(question)).value_or(None);
    if (answer == None) co_return;
    wait->emplace();
    // Meanwhile the account may have signed in on another device.
    if (co_await FirebaseUniqueIDManager::FindSignInConflict(platform, account) != conflict) co_return;
  }
  *target = answer == Together ? TargetGame::OnThisDevice : isShared ? TargetGame::New : TargetGame::Own;
}

// Merged, each would have the other's coins and levels. So the one who leaves is saved first. `own` is the id of the
// one who comes; empty for a new account that joins the game on this device.
Routine PrepareTargetGame(std::string platform, std::string account, TargetGame* target, std::string* own) {
  const bool hasPlayer = FirebaseUniqueIDManager::IsUniqueIDFoundInLocal();
  // A game that nobody has begun gives way to what he may have left here.
  const bool isUntouched = !hasPlayer && !HasGuestsGame();
  if (*target == TargetGame::OnThisDevice && !(isUntouched && AbsentPlayers::IsAny())) co_return;
  const TargetGame wanted = std::exchange(*target, TargetGame::None);
  if (hasPlayer) {
    EventPeriodsPort::Get().PayBeforeLeaving();
    const std::optional<FirebaseDataSync::Result> saved = co_await FirebaseDataSync::SyncDatabase({}, true);
    if (!saved || saved->outcome != FirebaseDataSync::Outcome::Done) co_return;
  }
  // On a device without a player the look-up would go by the device.
  if (hasPlayer || wanted != TargetGame::New) {
    const auto known = co_await FirebaseUniqueIDManager::IsUniqueIDExistInServerFor(platform, account);
    if (!known || !*known) co_return;
    *own = **known;
  }
  // A kill may have cut him off between his new id and the cleared device.
  const bool hasOwn = !own->empty() && *own != DataSaveWithoutLogin::UserID();
  if (wanted == TargetGame::New && !hasOwn)
    *own = (co_await FirebaseUniqueIDManager::GiveOwnId(platform, account)).value_or("");
  if (own->empty() && wanted != TargetGame::OnThisDevice) co_return;
  // What was played here without an id is nobody else's.
  *target = hasPlayer || AbsentPlayers::HasLeft(*own) ? TargetGame::Own : TargetGame::OnThisDevice;
}

// Nobody will ever come back to what they have left here.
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
  // His unique id, and what belongs to the device and not to the player who left; none once they are in the store.
  std::string id = {};
  std::optional<StoreSnapshot> settings = {};
  // For money, in a new game that has made room for his own.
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
    // Until he is signed in, the face is that of whoever plays here.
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

// He counts as signed in only once the cloud copy is merged, so a failure or a kill leaves nothing to take back.
// The record comes last: before the merge, a new device would tell the other players that he is at level 1.
Routine MyLoginManager::SignIn(const Provider& provider, Identity identity, Callback<bool> done) {
  std::optional<AccountWait> wait(std::in_place);
  bool isDone = !identity.uniqueId.empty();
  TargetGame target = isDone ? TargetGame::OnThisDevice : identity.isLeaving ? TargetGame::New : TargetGame::None;
  if (target == TargetGame::None)
    co_await ChooseTargetGame(provider.platform, identity.platformId, identity.isAwaited, &wait, &target);
  std::string ownId;
  const bool isJoining = isDone || (identity.isAwaited && target == TargetGame::OnThisDevice);
  if (target != TargetGame::None && !isJoining)
    co_await PrepareTargetGame(provider.platform, identity.platformId, &target, &ownId);
  const bool takesOver = target != TargetGame::None && target != TargetGame::OnThisDevice;
  const bool isLeft = takesOver && FirebaseUniqueIDManager::IsUniqueIDFoundInLocal();
  // A disk that is full would cost the player who leaves all that he has here.
  if (isLeft && !AbsentPlayers::Store(DataSaveWithoutLogin::UserID())) target = TargetGame::None;
  if (target == TargetGame::None) {
    wait.reset();
    co_return done(false);
  }
  if (takesOver) {
    identity.isLeaving = false;
    waiting = WaitingSignIn{&provider, identity, ownId, StoreSnapshot(DeviceSettings())};
    if (isLeft) {
      // When he is back he signs in anew. The disk has just had room for it.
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
    SPrefs::SetString(identity.accountKey, identity.accountId);
    SPrefs::SetString(DBKeys::Login_UserID, DataSaveWithoutLogin::UserID());
    if (!identity.photo.empty()) CurrentUserDataManager::UseAccountPhoto(identity.photo);
    AbsentPlayers::Forget(DataSaveWithoutLogin::UserID());
    ForgetDeletedPlayers();
    // Should it fail, the next load of players and teams makes up for it.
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
  // Already now, for a kill during the restart.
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

// Also after a kill: else he would find a new game, and nobody signed in.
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

// Given up in a tunnel or while the server is away, it would leave him with a new game. Should he take another account
// meanwhile, that one counts.
Routine MyLoginManager::WaitingSignIn::Resume(Ref<MyLoginManager> manager) {
  const auto canGoOn = [manager] {
    return IsInternetAvailable() && !manager->IsBusy() && Scenes::Active().Name() == SceneNames::kMain &&
           !CutscenePort::Get().IsAnyCutsceneRunning() && !SaveTroubleNotice::IsPlayerDeleted();
  };
  WaitingSignIn next = *waiting;
  next.identity.isAwaited = true;
  while (true) {
    if (!canGoOn()) co_await Until(canGoOn);
    if (IsLoggedIn()) break;
    if (const auto done = manager->Begin({})) co_await manager->SignIn(*next.provider, next.identity, *done);
    if (IsLoggedIn()) {
      SignInOutcome::Note(true);
      SignInOutcome::Welcome(kWelcomeSeconds);
      break;
    }
    if (co_await IsShutOut() == true) {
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
  if (!isRead && co_await IsShutOut() != true) co_return done(false);
  const bool restarts = isRead && sync->hasMovedOn;
  if (restarts) AccountWait::RestartAfter();
  const Callback<bool> leave(this, [&provider, done, restarts](bool hasLeft) {
    if (hasLeft) {
      // The restart takes away the screen on which he would have signed in with another account.
      offersSignIn = restarts;
      SPrefs::SetInt(provider.flagKey, 0);
      SPrefs::DeleteKey(provider.accountKey);
      SPrefs::DeleteKey(DBKeys::Login_UserID);
      // Whoever takes the device next must find neither his name nor his team's chat.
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
