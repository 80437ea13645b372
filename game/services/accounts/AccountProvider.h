#pragma once

#include "engine/objects/Description.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/ports/AccountPort.h"
#include "game/services/accounts/cloudsave/CloudSaveWatch.h"

class DataDeletion;
class IFirebaseDataSave;
class Signals;

// What the lower floors see of the sign-in and the cloud copy.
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
  Routine AwaitCatchUp(Promise<> done);
  void CatchUpIfUnread();
  void CatchUpSoon();
  Routine CatchUpAtHome();
  bool IsBusyAtHome();
  Routine SaveWonLevel();

  Ref<DataDeletion> deletion;
  Ref<IFirebaseDataSave> cloudSave;
  Ref<Signals> signals;
  CloudSaveWatch cloudSaveWatch{[this](const std::vector<Document>& copy) { OnOtherDeviceSaved(copy); }};
  DateTime pausedAt;
  // A video or the store has put the game to sleep, and not the player.
  bool wasAtVideoOrStore = false;
  // So long whoever comes back from there sees what it has brought.
  double graceUntil = 0;
  Running catchingUpOnReturn;
  Running saving;
  bool isSaveOwed = false;
  Running catchingUp;
  // Without a network, or cut off by the end of an earlier game.
  bool hasMissedSteps = true;
  // For what was taken from another device in a level.
  bool isRestartOwed = false;
};
