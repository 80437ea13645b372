#include "game/services/accounts/cloudsave/DataDeletion.h"

#include "engine/bundles/Bundles.h"
#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/guards/GameStartData.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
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
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/QuitHelper.h"

namespace {

// The id of the player who is to be deleted.
constexpr char kWishKey[] = "DeletionToFinish";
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
  if (running) return;
  SPrefs::SetString(kWishKey, SPrefs::GetString(DBKeys::Login_UserID));
  Preferences::Save();
  running = RunFor(this, Delete());
}

void DataDeletion::Resume() {
  if (!running && IsPending()) running = RunFor(this, Finish());
}

void DataDeletion::WipeAfterDeletion() { running = RunFor(this, EraseDevice()); }

// False if another player has taken over the device since.
bool DataDeletion::IsPending() {
  const std::string user = SPrefs::GetString(kWishKey);
  return !user.empty() && user == DataSaveWithoutLogin::UserID();
}

Routine DataDeletion::Delete() {
  DeletionState player;
  co_await Try(&player);
  if (player == DeletionState::Deleted) {
    co_await EraseDevice();
  } else if (player == DeletionState::Unknown) {
    ToastMessageController::Show("account.delete.later");
    co_await Finish();
  } else {
    SPrefs::DeleteKey(kWishKey);
    ToastMessageController::Show("Your data could not be deleted. Please try again.");
    FirebaseDataSync::CatchUp();
  }
}

// If this fails, the game tries again when the player returns to the main screen.
Routine DataDeletion::Finish() {
  co_await Until([] { return Scenes::Active().Name() != SceneNames::kLevel && !InternetChecker::IsInternetOff(); });
  DeletionState player;
  co_await Try(&player);
  if (player == DeletionState::Deleted) co_await EraseDevice();
}

// Finds out whether the player is deleted by asking for the player's entry on the server, because any single answer can
// get lost.
Routine DataDeletion::Try(DeletionState* player) {
  const AccountWait wait;
  const std::string id = SPrefs::GetString(kWishKey);
  // Otherwise a save could bring the deleted documents back.
  DataSaveWithoutLogin::MarkCloudSaveUnread();
  const std::optional<DeletionState> before = co_await FirebaseUniqueIDManager::DeletionStateOf(id);
  *player = before == DeletionState::Deleted ? DeletionState::Deleted : DeletionState::Kept;
  if (before != DeletionState::Kept) co_return;
  co_await FirebaseData->DeleteThisUser(id);
  *player = (co_await FirebaseUniqueIDManager::DeletionStateOf(id)).value_or(DeletionState::Unknown);
}

Routine DataDeletion::EraseDevice() {
  const Lock input = Input::Block(this);
  WipeDevice();
  Preferences::DeleteDamaged();
  Bundles::ClearAll();
  _popupManager->Hide(_popupManager->FindOpen("DataDeletePopup"));
  co_await UnscaledSeconds(kWipeToToastSeconds);
  _popupManager->Hide(_popupManager->FindOpen("DataDeleteConfirmPanel"));
  MansionDDOLObjectDestroyer::DestroyAll();
  ToastMessageController::Show("Data Delete Success....!");
  co_await UnscaledSeconds(kToastToRestartSeconds);
  SaveTroubleNotice::SetPlayerDeleted(false);
  RestartAsNew();
}

void DataDeletion::ClearDevice() {
  // Otherwise the wipe would also empty the server record of the player who leaves.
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
  // Windows that open once per process, such as the calendar, must open again for the new player.
  PopUpAutoOpenManager::ForgetSession();
  QuitHelper::RestartGame("DeleteData");
}

// This also deletes `IsFreshGameInstalled`. So the restarted game takes itself for a new installation, and deletes
// everything that is written until then.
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
