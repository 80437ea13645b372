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
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/level/enter/LevelEnterPopup.h"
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
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "game/services/accounts/screens/SignInButtonsManager.h"
#include "game/services/accounts/screens/SignInOutcome.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/monetisation/ads/AdMoments.h"
#include "game/services/monetisation/purchases/PurchasePopups.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/userpanel/UserPanel.h"

namespace {

// A player who was away for this long may have played on another device.
constexpr TimeSpan kAway = TimeSpan::FromMinutes(1);
// In seconds. A save waits this long, because changes often come in groups, and the game already saves by itself after
// a level or a task. Retries wait as long at first, then twice as long each time, up to `kLongestRest`.
constexpr double kShortestRest = 2;
constexpr double kLongestRest = 60;
// In seconds. The longest pause after a failed save. It is long because the server may refuse what this device sends.
constexpr double kLongestRestAfterFailure = 600;
// In seconds. How long the start screen waits for the cloud save. If no answer comes, the main screen asks again.
constexpr double kLongestLook = 4;
// In seconds. After a video or the app store, no restart closes the open window for this long.
constexpr double kSecondsToGoOn = 10;

bool IsHome() { return Scenes::Active().Name() == SceneNames::kMain; }

// True on the main screen, and at the window for a retry after a lost level. A restart cuts off no level there.
bool IsBetweenLevels() {
  const PopupManager* const popups = PopupManager::Instance;
  const bool isAtRetry = popups && dynamic_cast<const LevelEnterPopup*>(popups->CurrentPopup());
  return IsHome() || (isAtRetry && Scenes::Active().Name() == SceneNames::kLevel);
}

// True if a window or the profile menu is open, or if the room can't be used, for example while the player chooses
// furniture.
bool IsAnythingOpen() {
  return (PopupManager::Instance && PopupManager::Instance->IsAnyPopupOpen()) ||
         (UserPanel::instance && UserPanel::instance->IsUserPanelOpen()) || !MansionPort::Get().CanUseRoom();
}

// True while the player watches a video or pays in the app store. The player presses nothing then, but goes on in the
// window behind it afterwards.
bool IsAtVideoOrStore() {
  return AdMoments::IsFullScreenAdUp() ||
         (PopupManager::Instance && PopupManager::Instance->IsOpen<ShopLoadingPopUp>());
}

}  // namespace

// True if a restart would interrupt the player on the main screen: in a window, a cutscene, a video or a payment. A
// window that was left open doesn't count. Otherwise another device's progress would never be merged, and "Play" would
// start a level that is already won.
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
  // The local store was damaged. Merge the cloud save before anything is written to it. Otherwise the rest of the
  // damaged data would replace it.
  KovrinLocalDataStorage::OnDamaged.Add(this, [] {
    SharedBalances::MendBalances();
    DataSaveWithoutLogin::MarkCloudSaveUnread();
  });
}

void AccountProvider::Initialize() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, &AccountProvider::ComeHome);
  signals->Subscribe<SceneReadySignal>(this, [] {
    SignInOutcome::PayOwedGift();
    if (MyLoginManager::Instance) MyLoginManager::Instance->ResumeSignIn();
  });
  App::OnPause.Add(this, &AccountProvider::OnPause);
  DataStoreManager::ScoreTypeAmountChange.Add(this, [this] { SaveSoon(); });
  DataStoreManager::BoosterTypeAmountChange.Add(this, [this] { SaveSoon(); });
  signals->Subscribe<UnlimitedTypeActivatedSignal>(this, &AccountProvider::SaveSoon);
  signals->Subscribe<UnlimitedTypeExtendedSignal>(this, &AccountProvider::SaveSoon);
  Payouts::OnChanged.Add(this, &AccountProvider::SaveSoon);
  IFirebaseDataSave::OnSaveFailed.Add(this, &AccountProvider::RepeatSave);
  // Save when a window has closed. In it, the player may have joined a contest or seen its result. Otherwise another
  // device would show that window again.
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
  if (IsBetweenLevels()) return ComeHome();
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

// Runs when the player returns to the main screen or to the game. Unlike CatchUpAtHome, this doesn't wait for the end
// of a cutscene, because the player may have used another device in the meantime. If the network doesn't answer yet,
// CatchUpTillAnswered tries again. If there is no network, SaveNews waits for one.
Routine AccountProvider::CatchUpOnReturn() {
  if (Clock::Unscaled() < graceUntil) co_await While([this] { return IsBusyAtHome(); });
  // If the player has started a level in the meantime, ComeHome does this after the level.
  if (IsBetweenLevels()) co_await CatchUpTillAnswered();
  SaveSoon();
}

Routine AccountProvider::CatchUpTillAnswered() {
  for (double rest = kShortestRest; co_await FirebaseDataSync::CatchUp() == false;
       rest = std::min(2 * rest, kLongestRest)) {
    SaveSoon();
    co_await UnscaledSeconds(rest);
    while (IsBusyAtHome()) co_await UnscaledSeconds(kShortestRest);
    // After a level, ComeHome tries again. Without a network, SaveNews waits for one.
    if (!IsBetweenLevels() || InternetChecker::IsInternetOff()) co_return;
  }
}

// Runs when the player returns to a level or a tile game, where the game can't restart. So only the balances are
// merged. Otherwise the player could pay with coins that were spent on another device.
Routine AccountProvider::MergeBalancesTillAnswered() {
  for (double rest = kShortestRest; co_await MergeCloudBalances() == false; rest = std::min(2 * rest, kLongestRest))
    co_await UnscaledSeconds(rest);
}

// Called when another device has saved. On the main screen everything is merged, and the game may restart. Elsewhere
// only the balances are merged, at once. Otherwise the player could pay with coins that are gone.
void AccountProvider::OnOtherDeviceSaved(const std::vector<Document>& copy) {
  CatchUpSoon();
  if (!IsHome()) FirebaseDatabaseOperations::MergeBalancesOf(copy);
}

void AccountProvider::SaveSoon() {
  isSaveOwed = true;
  if (!saving) saving = RunFor(this, SaveWhileOwed());
}

// If something changes during a save, saves once more.
Routine AccountProvider::SaveWhileOwed() {
  while (isSaveOwed) {
    co_await UnscaledSeconds(kShortestRest);
    isSaveOwed = false;
    co_await RunFor(this, SaveNews());
  }
}

// Saves what the player has won or bought between two levels or without a network. Otherwise it would be missing when
// the player goes on with another device.
Routine AccountProvider::SaveNews() {
  if (InternetChecker::IsInternetOff()) {
    while (InternetChecker::IsInternetOff()) co_await UnscaledSeconds(kShortestRest);
    // First merge what another device has saved in the meantime. If the player is busy in a window, this must wait. The
    // save below then finds the unread work, and writes nothing until it is merged.
    if (IsBetweenLevels() && !IsBusyAtHome()) co_await FirebaseDataSync::CatchUp();
    // Also update the public record, which has this week's harvest and the points in contests.
    UserManager::UpdatedUserIfRequire();
  }
  CatchUpIfUnread();
  if (!cloudSave->CanWriteToServer()) co_return;
  if (DataSaveWithoutLogin::IsFullSaveOwed()) {
    NoteSave(co_await cloudSave->WriteAllLocalDataToServer() == true);
    CatchUpIfUnread();
    co_return;
  }
  const bool areBalancesSaved = !SharedBalances::HaveUnsaved() && !Payouts::HasNews(LastSync::Payments()) &&
                                !SavedRecordsMerge::HasUnsavedItems();
  if (areBalancesSaved) {
    // Events that have changed in a level are saved when it is won, or back on the main screen.
    if (IsHome()) SaveEvents();
    co_return;
  }
  cloudSave->WriteGlobalDataToServer().Then(this, [this](bool hasArrived) {
    NoteSave(hasArrived);
    CatchUpIfUnread();
  });
  cloudSave->WriteGameModelDataToServer();
  cloudSave->WriteOtherStringDataToServer();
  cloudSave->WriteOtherIntDataToServer();
}

// Saves events, story scenes and some other things. They can change while all balances stay the same, for example when
// the player loses a level or joins a contest.
void AccountProvider::SaveEvents() {
  // Otherwise another device would play the scene and offer its task again.
  const bool isTaskUnsaved = DataToWriteOnServer::HasUnsavedScenes();
  if (isTaskUnsaved) cloudSave->WriteGameModelDataToServer();
  if (!isTaskUnsaved && !EventsMerge::HasUnsaved() && !DataToWriteOnServer::HasUnsavedMarks()) return;
  cloudSave->WriteOtherIntDataToServer();
  cloudSave->WriteOtherStringDataToServer().Then(this, [this](bool hasArrived) {
    NoteSave(hasArrived);
    CatchUpIfUnread();
  });
}

// Saves again after a failure of any save. Otherwise the player's other devices would lack what was won or furnished
// here until something else changes.
void AccountProvider::RepeatSave() {
  // Nothing was sent, for example because there is no network. SaveNews waits for one. Don't count this as a failure:
  // after several failures, the next attempt comes only minutes later.
  if (!cloudSave->CanWriteToServer()) return SaveSoon();
  if (!savingAgain) savingAgain = RunFor(this, SaveAgain());
}

// Call this when a save has ended. If it has arrived, and no full save is owed, stops the attempts of RepeatSave.
void AccountProvider::NoteSave(bool hasArrived) {
  if (!hasArrived || DataSaveWithoutLogin::IsFullSaveOwed()) return;
  savingAgain.Stop();
  restAfterFailure = 0;
}

Routine AccountProvider::SaveAgain() {
  restAfterFailure = std::clamp(2 * restAfterFailure, 2 * kShortestRest, kLongestRestAfterFailure);
  co_await UnscaledSeconds(restAfterFailure);
  SaveSoon();
}

// Syncs soon if the cloud save has unread work of another device. Often a save finds that work and then writes nothing,
// so the other device would still offer what the player got here.
void AccountProvider::CatchUpIfUnread() {
  if (DataSaveWithoutLogin::IsCloudSaveUnread()) CatchUpSoon();
}

void AccountProvider::CatchUpSoon() {
  if (!catchingUp) catchingUp = RunFor(this, CatchUpAtHome());
}

// Waits a moment first, because the other device writes its documents one after another. A failed sync is tried again,
// because nothing can be saved before one has worked.
Routine AccountProvider::CatchUpAtHome() {
  do {
    co_await UnscaledSeconds(kShortestRest);
  } while (IsBusyAtHome());
  // If the player has started a level in the meantime, ComeHome does this after the level.
  if (!IsHome() || AccountWait::IsAny()) co_return;
  if (std::exchange(isRestartOwed, false)) co_return AccountWait::RestartAfter(0);
  co_await CatchUpTillAnswered();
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
  // True once another device's progress is being merged. The game restarts afterwards, so the caller must not load a
  // scene before that.
  bool isTaking = false;
  const auto isLate = [&] {
    isTaking = isTaking || AccountWait::IsAny();
    return !isTaking && Clock::Unscaled() > end;
  };
  co_await Until([&] { return !FirebaseDataSync::IsCatchingUp() || isLate(); });
  done.Resolve();
}

Promise<bool> AccountProvider::MergeCloudBalances() {
  // The player may have signed in since the last visit to the main screen.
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

// The events are saved together with the level. Otherwise the level would be won on the player's other device too, but
// would be missing there in the car race or the lava quest. The counters are left out, because an open game on another
// device may have just saved them, and the whole save would fail.
void AccountProvider::SaveWin() {
  if (!DataSaveWithoutLogin::CanWriteDataToServer()) return;
  const Promise<bool> save = cloudSave->WriteGlobalDataToServer();
  if (EventsMerge::HasUnsaved()) cloudSave->WriteOtherStringDataToServer();
  RunFor(this, FinishSavingWin(save));
}

void AccountProvider::WriteGlobalDataToServer(Callback<bool> done) {
  cloudSave->WriteGlobalDataToServer(std::move(done));
}

Promise<> AccountProvider::DownloadOneTimeGrants() { return OnceOnly::Download(); }

void AccountProvider::WriteAllLocalDataToServer() {
  if (!DataSaveWithoutLogin::CanWriteDataToServer()) return;
  RunFor(this, FinishSavingWin(cloudSave->WriteAllLocalDataToServer()));
  // Also publish the new level and the points in contests. Otherwise other players would not see them before the next
  // visit to the main screen.
  UserManager::UpdatedUserIfRequire();
}

// Waits for a save of a won level. If it fails because another device has saved in the meantime, merges that device's
// work and saves again. This doesn't wait for the main screen, because many players close the game after a won level
// and go on with the other device. Only the restart waits, so that it doesn't cut off the level's result.
Routine AccountProvider::FinishSavingWin(Promise<bool> save) {
  const bool isSaved = co_await save == true;
  NoteSave(isSaved);
  if (isSaved || !DataSaveWithoutLogin::IsCloudSaveUnread() || FirebaseDataSync::IsCatchingUp()) co_return;
  const std::optional<FirebaseDataSync::Result> sync = co_await FirebaseDataSync::SyncDatabase({}, false);
  isRestartOwed = isRestartOwed || (sync && sync->hasMovedOn);
  // On a slow network, the player may have returned to the main screen before the sync has ended.
  if (isRestartOwed && IsHome()) CatchUpSoon();
}
