#pragma once

#include "engine/objects/Description.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/ports/AccountPort.h"
#include "game/services/accounts/cloudsave/CloudSaveWatch.h"

class DataDeletion;
class IFirebaseDataSave;
class Signals;

// Implements AccountPort, through which the lower floors use the sign-in and the cloud save. Also saves changes soon
// after they happen, and merges what the player's other devices have saved.
class AccountProvider final : public Tracked, public AccountPort {
 public:
  static void Describe(Description<AccountProvider>& type);
  AccountProvider();
  void Initialize();

  bool IsLoggedIn() const override;
  bool IsProgressAwaited() const override;
  bool TakeSignInOffer() override;
  Promise<> LookForDeletion() override;
  void WipeAfterDeletion() override;
  void InitializeLoginButtonActiveState(GamePopup& popup) override;
  void InitSignInButtons(GameObject& block) override;
  Promise<> CatchUpWithCloudSave() override;
  Promise<bool> MergeCloudBalances() override;
  void SyncDatabase(Callback<bool> done) override;
  bool CanWriteToServer() const override;
  void SaveWin() override;
  void WriteGlobalDataToServer(Callback<bool> done) override;
  void WriteAllLocalDataToServer() override;
  Promise<> DownloadOneTimeGrants() override;

 private:
  void OnPause(bool paused);
  void ComeHome();
  Routine CatchUpOnReturn();
  Routine CatchUpTillAnswered();
  Routine MergeBalancesTillAnswered();
  void OnOtherDeviceSaved(const std::vector<Document>& copy);
  void SaveSoon();
  Routine SaveWhileOwed();
  Routine SaveNews();
  void SaveEvents();
  void RepeatSave();
  void NoteSave(bool hasArrived);
  Routine SaveAgain();
  Routine AwaitCatchUp(Promise<> done);
  void CatchUpIfUnread();
  void CatchUpSoon();
  Routine CatchUpAtHome();
  bool IsBusyAtHome();
  Routine FinishSavingWin(Promise<bool> save);

  Ref<DataDeletion> deletion;
  Ref<IFirebaseDataSave> cloudSave;
  Ref<Signals> signals;
  CloudSaveWatch cloudSaveWatch{[this](const std::vector<Document>& copy) { OnOtherDeviceSaved(copy); }};
  DateTime pausedAt;
  // True if a video or the app store was open when the game went to the background. Then the player has not left the
  // game.
  bool wasAtVideoOrStore = false;
  // After a video or the app store, no restart closes the open window until this time (`Clock::Unscaled`). So the
  // player can go on in it.
  double graceUntil = 0;
  Running catchingUpOnReturn;
  Running saving;
  bool isSaveOwed = false;
  Running savingAgain;
  // In seconds. How long the game waits after a failed save, or 0 if the last save has worked.
  double restAfterFailure = 0;
  Running catchingUp;
  // True if another device's progress was merged after a won level. The game then restarts on the main screen.
  bool isRestartOwed = false;
};
