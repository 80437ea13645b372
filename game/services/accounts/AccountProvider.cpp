#include "game/services/accounts/AccountProvider.h"

#include "engine/cloud/Documents.h"
#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/MansionPort.h"
#include "game/services/accounts/AccountWait.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/EventsMerge.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/OnceOnly.h"
#include "game/services/accounts/cloudsave/SavedRecordsMerge.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "game/services/accounts/screens/SignInButtonsManager.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/PlayerRecordSteps.h"
#include "game/services/monetisation/ads/AdMoments.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/userpanel/UserPanel.h"

namespace {

// Long enough to have taken up another device.
constexpr TimeSpan kAway = TimeSpan::FromMinutes(1);
// Changes come in groups, and most steps save by themselves.
constexpr double kShortestRest = 2;
constexpr double kLongestRest = 60;
// On the start screen. The main scene looks again.
constexpr double kLongestLook = 4;
// After a video or the store.
constexpr double kSecondsToGoOn = 10;

bool IsHome() { return Scenes::Active().Name() == SceneNames::kMain; }

// A window, the profile menu, or the room while its things are chosen anew.
bool IsAnythingOpen() {
  return (PopupManager::Instance && PopupManager::Instance->IsAnyPopupOpen()) ||
         (UserPanel::instance && UserPanel::instance->IsUserPanelOpen()) || !MansionPort::Get().CanUseRoom();
}

// Who watches a video or pays at the store touches nothing, and the window behind it goes on from there.
bool IsAtVideoOrStore() {
  return AdMoments::IsFullScreenAdUp() ||
         (PopupManager::Instance && PopupManager::Instance->IsOpen<ShopLoadingPopUp>());
}

}  // namespace

// Another device's progress may bring a restart, which would cut these off. But a window that is left open must not
// keep it away: on "Play", a level would begin that has been won already.
bool AccountProvider::IsBusyAtHome() {
  const double now = Clock::Unscaled();
  if (IsAtVideoOrStore()) graceUntil = now + kSecondsToGoOn;
  const bool isInUse = GameTimeRecord::Instance && GameTimeRecord::Instance->IsPlayTimeCountAllowed();
  return IsHome() && (((isInUse || now < graceUntil) && IsAnythingOpen()) ||
                      CutscenePort::Get().IsAnyCutsceneRunning() || IsAtVideoOrStore());
}

void AccountProvider::Describe(Description<AccountProvider>& type) {
  type.Inject(&AccountProvider::deletion).Inject(&AccountProvider::cloudSave).Inject(&AccountProvider::signals);
}

AccountProvider::AccountProvider() {
  Provide(this);
  FirebaseInit::AddFirebaseInitAction(this, [] { Documents::SetUser(DataSaveWithoutLogin::UserID()); });
  // What is left of a damaged save must not go over the good copy.
  KovrinLocalDataStorage::OnDamaged.Add(this, [] {
    SharedBalances::MendBalances();
    DataSaveWithoutLogin::MarkCloudSaveUnread();
  });
}

void AccountProvider::Initialize() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, &AccountProvider::ComeHome);
  signals->Subscribe<SceneReadySignal>(this, [] {
    if (MyLoginManager::Instance) MyLoginManager::Instance->ResumeSignIn();
  });
  App::OnPause.Add(this, &AccountProvider::OnPause);
  DataStoreManager::ScoreTypeAmountChange.Add(this, [this] { SaveSoon(); });
  DataStoreManager::BoosterTypeAmountChange.Add(this, [this] { SaveSoon(); });
  signals->Subscribe<UnlimitedTypeActivatedSignal>(this, &AccountProvider::SaveSoon);
  signals->Subscribe<UnlimitedTypeExtendedSignal>(this, &AccountProvider::SaveSoon);
  Payouts::OnChanged.Add(this, &AccountProvider::SaveSoon);
  // In which he has joined a contest, or seen how one has ended: it would still wait for him on another device.
  GameDelegates::OnCloseAnyPopup.Add(this, [this](bool isClosed) {
    if (isClosed && IsHome()) SaveSoon();
  });
}

void AccountProvider::OnPause(bool paused) {
  if (paused) {
    pausedAt = Clock::Utc();
    wasAtVideoOrStore = IsAtVideoOrStore();
    return;
  }
  if (wasAtVideoOrStore) graceUntil = Clock::Unscaled() + kSecondsToGoOn;
  if ((Clock::Utc() - pausedAt).Abs() < kAway) return;
  if (IsHome()) return ComeHome();
  catchingUpOnReturn.Stop();
  catchingUpOnReturn = RunFor(this, MergeBalancesTillAnswered());
}

void AccountProvider::ComeHome() {
  if (std::exchange(isRestartOwed, false)) return AccountWait::RestartAfter(0);
  deletion->Resume();
  cloudSaveWatch.Follow();
  catchingUpOnReturn.Stop();
  catchingUpOnReturn = RunFor(this, CatchUpOnReturn());
}

// Who comes back may have played elsewhere, so even a scene gives way; CatchUpAtHome waits for its end. A device that
// has just been woken up may have a network that does not answer yet. Without one SaveNews waits for it.
Routine AccountProvider::CatchUpOnReturn() {
  if (Clock::Unscaled() < graceUntil) co_await While([this] { return IsBusyAtHome(); });
  // Else the next homecoming does it.
  if (IsHome()) co_await CatchUpTillAnswered();
  SaveSoon();
}

Routine AccountProvider::CatchUpTillAnswered() {
  for (double rest = kShortestRest; co_await FirebaseDataSync::CatchUp() == false;
       rest = std::min(2 * rest, kLongestRest)) {
    SaveSoon();
    co_await UnscaledSeconds(rest);
    while (IsBusyAtHome()) co_await UnscaledSeconds(kShortestRest);
    // Else the next homecoming does it.
    if (!IsHome() || InternetChecker::IsInternetOff()) co_return;
  }
}

// After a sleep: a board, or the tile games, which sell too, go on with whatever he does elsewhere.
Routine AccountProvider::MergeBalancesTillAnswered() {
  for (double rest = kShortestRest; co_await MergeCloudBalances() == false; rest = std::min(2 * rest, kLongestRest))
    co_await UnscaledSeconds(rest);
}

// At home the game may begin anew with it. Elsewhere he must not play for what he has, nor pay with what is gone.
void AccountProvider::OnOtherDeviceSaved(const std::vector<Document>& copy) {
  CatchUpSoon();
  if (!IsHome()) FirebaseDatabaseOperations::MergeBalancesOf(copy);
}

void AccountProvider::SaveSoon() {
  isSaveOwed = true;
  if (!saving) saving = RunFor(this, SaveWhileOwed());
}

// What he is given while a save is on its way needs another.
Routine AccountProvider::SaveWhileOwed() {
  while (isSaveOwed) {
    co_await UnscaledSeconds(kShortestRest);
    isSaveOwed = false;
    co_await RunFor(this, SaveNews());
  }
}

// So that whoever takes up another device finds there what he has bought or won between two levels, or without a
// network.
Routine AccountProvider::SaveNews() {
  if (InternetChecker::IsInternetOff()) {
    hasMissedSteps = true;
    while (InternetChecker::IsInternetOff()) co_await UnscaledSeconds(kShortestRest);
    // What the other device has done meanwhile comes first. Behind an open window the writes find it, and wait for it.
    if (IsHome() && !IsBusyAtHome()) co_await FirebaseDataSync::CatchUp();
    // It carries this week's harvest and the points of the contests.
    PlayerRecordSteps::SyncRecord();
  }
  CatchUpIfUnread();
  if (!cloudSave->CanWriteToServer()) co_return;
  const bool isMergeUnsaved = DataSaveWithoutLogin::IsMergeUnsaved();
  const bool areBalancesSaved = !SharedBalances::HaveUnsaved() && !Payouts::HasNews(LastSync::Payments()) &&
                                !SavedRecordsMerge::HasUnsavedItems();
  if (areBalancesSaved && !isMergeUnsaved) {
    // What a board has brought them goes with its reward, or at the next homecoming.
    if (IsHome()) SaveEvents();
    co_return;
  }
  // A level or a task changes more than the balances.
  if (std::exchange(hasMissedSteps, false) || isMergeUnsaved) {
    hasMissedSteps = co_await cloudSave->WriteAllLocalDataToServer() != true;
    CatchUpIfUnread();
    co_return;
  }
  cloudSave->WriteGlobalDataToServer().Then(this, [this](bool) { CatchUpIfUnread(); });
  cloudSave->WriteGameModelDataToServer();
  cloudSave->WriteOtherStringDataToServer();
  cloudSave->WriteOtherIntDataToServer();
}

// Who has lost a level, joined a contest or been told of a trophy has spent nothing.
void AccountProvider::SaveEvents() {
  // His other device would else play the scene and offer its task again.
  const bool isTaskUnsaved = DataToWriteOnServer::HasUnsavedScenes();
  if (isTaskUnsaved) cloudSave->WriteGameModelDataToServer();
  if (!isTaskUnsaved && !EventsMerge::HasUnsaved() && !DataToWriteOnServer::HasUnsavedMarks()) return;
  cloudSave->WriteOtherIntDataToServer();
  cloudSave->WriteOtherStringDataToServer().Then(this, [this](bool) { CatchUpIfUnread(); });
}

// Another device's work may come to light only at a write, which then has saved nothing: what was given here would
// still be offered there.
void AccountProvider::CatchUpIfUnread() {
  if (DataSaveWithoutLogin::IsCloudSaveUnread()) CatchUpSoon();
}

void AccountProvider::CatchUpSoon() {
  if (!catchingUp) catchingUp = RunFor(this, CatchUpAtHome());
}

// The other device writes its documents one after another. A read that fails is tried again: until one has gone
// through, nothing would be saved either.
Routine AccountProvider::CatchUpAtHome() {
  do {
    co_await UnscaledSeconds(kShortestRest);
  } while (IsBusyAtHome());
  // Else the next homecoming does it.
  if (IsHome() && !AccountWait::IsAny()) co_await CatchUpTillAnswered();
}

bool AccountProvider::IsLoggedIn() const { return MyLoginManager::IsLoggedIn(); }

bool AccountProvider::IsProgressAwaited() const { return MyLoginManager::IsSignInAwaited(); }

bool AccountProvider::TakeSignInOffer() { return MyLoginManager::TakeSignInOffer(); }

Promise<> AccountProvider::LookForDeletion() {
  return FirebaseUniqueIDManager::LookForDeletion().Then(Forever(), [](FirebaseUniqueIDManager::DeletionState) {});
}

void AccountProvider::WipeAfterDeletion() { deletion->WipeAfterDeletion(); }

void AccountProvider::InitializeLoginButtonActiveState(GamePopup& popup) {
  if (auto* const login = dynamic_cast<MiniLoginPopup*>(&popup)) login->InitializeLoginButtonActiveState();
}

void AccountProvider::InitSignInButtons(GameObject& block) {
  if (SignInButtonsManager* const buttons = block.Get<SignInButtonsManager>()) buttons->InitButtons();
}

Promise<> AccountProvider::CatchUpWithCloudSave() {
  deletion->Resume();
  const Promise<> done;
  RunFor(this, AwaitCatchUp(done));
  return done;
}

Routine AccountProvider::AwaitCatchUp(Promise<> done) {
  FirebaseDataSync::CatchUp();
  const double end = Clock::Unscaled() + kLongestLook;
  // There is another device's work, and the game begins anew with it: what would be built until then is in vain.
  bool isTaking = false;
  const auto isLate = [&] {
    isTaking = isTaking || AccountWait::IsAny();
    return !isTaking && Clock::Unscaled() > end;
  };
  co_await Until([&] { return !FirebaseDataSync::IsCatchingUp() || isLate(); });
  done.Resolve();
}

Promise<bool> AccountProvider::MergeCloudBalances() {
  // He may have signed in since he came home.
  cloudSaveWatch.Follow();
  if (!IsLoggedIn()) return Promise<bool>::Done(true);
  if (InternetChecker::IsInternetOff()) return Promise<bool>::Done(false);
  return FirebaseDatabaseOperations::MergeCloudBalances(DataSaveWithoutLogin::UserID());
}

void AccountProvider::SyncDatabase(Callback<bool> done) {
  FirebaseDataSync::SyncDatabase({}, true).Then(this, [done](const FirebaseDataSync::Result& sync) {
    const bool isDone = sync.outcome == FirebaseDataSync::Outcome::Done;
    if (!isDone) ToastMessageController::Show("Your progress could not be saved. Please try again.");
    if (sync.hasMovedOn) AccountWait::RestartAfter();
    done(isDone);
  });
}

bool AccountProvider::CanWriteToServer() const { return cloudSave->CanWriteToServer(); }

void AccountProvider::WriteGlobalDataToServer(Callback<bool> done) {
  cloudSave->WriteGlobalDataToServer(std::move(done));
}

Promise<> AccountProvider::DownloadOneTimeGrants() { return OnceOnly::Download(); }

void AccountProvider::WriteAllLocalDataToServer() {
  if (DataSaveWithoutLogin::CanWriteDataToServer()) RunFor(this, SaveWonLevel());
}

// Another device may have saved since the level began, and its work comes first. Not only at home: many leave the game
// at a won level, and take up that other device. But what the level shows is not cut off by the restart.
Routine AccountProvider::SaveWonLevel() {
  const bool isSaved = co_await cloudSave->WriteAllLocalDataToServer() == true;
  if (isSaved || !DataSaveWithoutLogin::IsCloudSaveUnread() || FirebaseDataSync::IsCatchingUp()) co_return;
  const std::optional<FirebaseDataSync::Result> sync = co_await FirebaseDataSync::SyncDatabase({}, false);
  isRestartOwed = isRestartOwed || (sync && sync->hasMovedOn);
}
