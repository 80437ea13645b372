#include "game/services/accounts/cloudsave/DataDeletion.h"

#include "engine/bundles/Bundles.h"
#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/guards/GameStartData.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/MansionDDOLObjectDestroyer.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/ports/SavedStoryPort.h"
#include "game/services/accounts/AccountWait.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/services/accounts/signin/PlayerRecordSteps.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/QuitHelper.h"

namespace {

constexpr float kWipeToToastSeconds = 1;
constexpr float kToastToRestartSeconds = 1;

}  // namespace

void DataDeletion::Describe(Description<DataDeletion>& type) {
  type.Inject(&DataDeletion::FirebaseData)
      .Inject(&DataDeletion::_popupManager)
      .Inject(&DataDeletion::_dataManager)
      .Inject(&DataDeletion::_unlockManager);
}

void DataDeletion::Start() {
  if (!running) running = RunFor(this, Delete());
}

Routine DataDeletion::Delete() {
  const std::string user = SPrefs::GetString(DBKeys::Login_UserID);
  std::optional<AccountWait> wait(std::in_place);
  // No save may bring documents back meanwhile; and after a cut or a kill, the mark calls for a sync.
  DataSaveWithoutLogin::MarkCopyUnread();
  const bool isProgressGone = co_await FirebaseData->DeleteThisUser(user) == true;
  const bool isAllGone = isProgressGone && co_await PlayerRecordSteps::Delete(user) == true;
  // Half a deletion is none: the copy comes back.
  if (!isAllGone) co_await FirebaseDataSync::CatchUp();
  wait.reset();
  if (!isAllGone) {
    ToastMessageController::Show("Your data could not be deleted. Please try again.");
    co_return;
  }

  const Lock input = Input::Block(this);
  WipeDevice();
  Preferences::DeleteDamaged();
  Bundles::ClearAll();
  _popupManager->Hide(_popupManager->FindOpen("DataDeletePopup"));
  co_await RealSeconds(kWipeToToastSeconds);
  _popupManager->Hide(_popupManager->FindOpen("DataDeleteConfirmPanel"));
  MansionDDOLObjectDestroyer::DestroyAll();
  ToastMessageController::Show("Data Delete Success....!");
  co_await RealSeconds(kToastToRestartSeconds);
  RestartAsNew();
}

void DataDeletion::ClearDevice() {
  // Or the wipe would empty the record of the player who leaves.
  CurrentUser::Initialize();
  CurrentTeam::Initialize();
  WipeDevice();
  SPrefs::SetInt(DBKeys::IsFreshGameInstalled, 0);
  MansionDDOLObjectDestroyer::DestroyAll();
  RestartAsNew();
}

void DataDeletion::RestartAsNew() {
  SPrefs::DeleteKey(DBKeys::GameStartFirstTime);
  if (GameStartData::instance) GameStartData::instance->isGameAlreadyStartOneTime = false;
  // What opens by itself once in a process, such as the calendar, is still to come for the new player.
  PopUpAutoOpenManager::ForgetSession();
  QuitHelper::RestartGame("DeleteData");
}

// The store's first-run marker goes too, so the restart also wipes whatever is written until then.
void DataDeletion::WipeDevice() {
  OnWipe.Raise();
  SPrefs::DeleteAll();
  _unlockManager->DeleteData();
  GameTimeRecord::TimeSinceStart = 0;
  NewProfilePicScript::ForgetOwnPhoto();
  GlobalVariable::IsSeasonPassOnGoing = false;
  if (CacheAssetBundlesController::Instance) CacheAssetBundlesController::Instance->ResetData();
  _dataManager->DeleteData();
  SavedStoryPort::Get().ForgetStory();
  KovrinLocalDataStorage::Instance->InitEmpty(
      {this, [](bool isEmpty) { DebugClass::DebugNormalMessage("DataClear : ", isEmpty); }});
  for (const SavedValues::Value& value : SavedValues::All()) {
    if (value.Is(SavedValues::Position)) SPrefs::SetInt(value.key, 1);
  }
}
