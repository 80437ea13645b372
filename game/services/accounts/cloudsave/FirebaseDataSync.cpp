#include "game/services/accounts/cloudsave/FirebaseDataSync.h"

#include "engine/inject/Container.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Routine.h"
#include "game/core/app/SceneNames.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/ports/SavedStoryPort.h"
#include "game/services/accounts/AccountWait.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/EventsMerge.h"
#include "game/services/accounts/cloudsave/FirebaseDataSaveController.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "game/startup/loading/LoadingManager.h"

namespace {

using SyncStep = Promise<bool> (IFirebaseDataSave::*)(Callback<bool>);
using SyncResult = FirebaseDataSync::Result;
using FirebaseUniqueIDManager::DeletionState;

// The running `CatchUp`. Several callers may ask for one when the network or the player returns, and two would restart
// the game twice.
PerApp<std::optional<Promise<bool>>> catchingUp;

// Tells whether the game must restart after a merge: the player has got further, or a running event or scene was
// replaced by another device's.
class ProgressWatch {
 public:
  bool HasMovedOn() const {
    return Quests() != quests || MyDB::GetIntData(DBKeys::Level) > level || EventsMerge::CountTaken() > takenEvents ||
           SavedStoryPort::Get().CountOutdatedScenes() > outdatedScenes;
  }

 private:
  // A merge that changes the quests creates a new record, so comparing the pointers is enough.
  static std::shared_ptr<KovrinQuestsData> Quests() {
    const DataManager* const records = Container::Process().Get<DataManager>();
    return records ? records->GetData<KovrinQuestsData>("Quests") : nullptr;
  }

  std::shared_ptr<KovrinQuestsData> quests = Quests();
  int level = std::max(MyDB::GetIntData(DBKeys::Level), 1);
  int takenEvents = EventsMerge::CountTaken();
  int outdatedScenes = SavedStoryPort::Get().CountOutdatedScenes();
};

enum class WriteBack { Now, AfterRestart };

// True on the start screen before the main scene is loaded. Restarting takes only a moment then.
bool IsStarting() { return Scenes::Get(SceneNames::kPreloader) && !Scenes::Get(SceneNames::kMain); }

Routine ReadAndWriteBack(SyncStep read, SyncStep write, Callback<> call, bool showsLoader, WriteBack when,
                         Promise<SyncResult> answer) {
  using enum FirebaseDataSync::Outcome;
  FirebaseDataSaveController firebaseDataSave;
  std::optional<AccountWait> wait;
  if (showsLoader) wait.emplace();
  FirebaseDataSync::IsSyncInProcess = !showsLoader;

  SyncResult result{NotRead};
  ProgressWatch progress;
  if (co_await (firebaseDataSave.*read)({}) == true) {
    result.hasMovedOn = progress.HasMovedOn();
    // Write the merged data after the restart, so that the player does not wait for a slow cloud.
    const bool isPutOff = when == WriteBack::AfterRestart && (result.hasMovedOn || IsStarting());
    if (isPutOff) DataSaveWithoutLogin::OweFullSave(true);
    const Promise<bool> written = isPutOff ? Promise<bool>::Done(false) : (firebaseDataSave.*write)({});
    GameDelegates::RaiseOnDataSync();
    // The merge is done, so the player can go on. The result is saved in the background, like everything else.
    if (when == WriteBack::AfterRestart && !isPutOff) wait.reset();
    result.outcome = co_await written == true ? Done : NotWritten;
  }

  FirebaseDataSync::IsSyncInProcess = false;
  wait.reset();
  if (result.outcome == Done) call();
  answer.Resolve(result);
}

Promise<SyncResult> StartSync(SyncStep read, SyncStep write, Callback<> call, bool showsLoader,
                              WriteBack when = WriteBack::Now) {
  const Promise<SyncResult> answer;
  RunFor(Forever(), ReadAndWriteBack(read, write, std::move(call), showsLoader, when, answer));
  return answer;
}

Promise<SyncResult> SyncAll(Callback<> call, bool showsLoader, WriteBack when) {
  if (!DataSaveWithoutLogin::CanWriteDataToServer()) {
    DebugClass::DebugNormalMessage("CanNotWriteToServer");
    return Promise<SyncResult>::Done({});
  }
  return StartSync(&IFirebaseDataSave::ReadAllFromServerAndWriteToLocal, &IFirebaseDataSave::WriteAllLocalDataToServer,
                   std::move(call), showsLoader, when);
}

Promise<bool> LookForDeletion() {
  return FirebaseUniqueIDManager::LookForDeletion().Then(
      Forever(), [](DeletionState state) { return state != DeletionState::Unknown; });
}

// If the cloud save is gone or access is refused, the player may have been deleted on another device. If the server has
// just lost it, this device writes it again.
Promise<bool> CheckCloudSave() {
  return FirebaseDatabaseOperations::CheckForUnreadCloudSave(DataSaveWithoutLogin::UserID())
      .Then(Forever(), [](bool hasLooked) {
        const bool isInDoubt = DataSaveWithoutLogin::IsCloudSaveGone() || SaveTroubleNotice::HasSignInEnded();
        if (!isInDoubt) return Promise<bool>::Done(hasLooked);
        return LookForDeletion().Then(Forever(), [hasLooked](bool isKnown) { return hasLooked && isKnown; });
      });
}

Promise<bool> SyncIfUnread() {
  return CheckCloudSave().Then(Forever(), [askedIn = Ref<Scene>(&Scenes::Active())](bool hasLooked) {
    if (!hasLooked || SaveTroubleNotice::IsPlayerDeleted()) return Promise<bool>::Done(hasLooked);
    if (!DataSaveWithoutLogin::IsCloudSaveUnread() || !MyLoginManager::IsLoggedIn())
      return Promise<bool>::Done(hasLooked);
    // The answer may come while a scene is loading, which has already read the old state. It may also come when a level
    // or a tile game has begun since or is just opening, and a restart would cut it off. In all these cases the next
    // call merges.
    const LoadingManager* const curtain = LoadingManager::Instance;
    const bool isCurtainClosing = curtain && curtain->IsLoading() && Scenes::Active().Name() == curtain->PreviousScene;
    const bool hasLeftHome = !askedIn && !IsStarting() && Scenes::Active().Name() != SceneNames::kMain;
    if (Scenes::IsLoading() || isCurtainClosing || hasLeftHome) return Promise<bool>::Done(false);
    return SyncAll({}, true, WriteBack::AfterRestart).Then(Forever(), [](const SyncResult& sync) {
      if (IsStarting() && sync.IsMerged()) {
        AccountWait::RestartAfter(0);
      } else if (sync.hasMovedOn) {
        AccountWait::RestartAfter();
      }
      return sync.IsMerged();
    });
  });
}

}  // namespace

Promise<SyncResult> FirebaseDataSync::SyncDatabase(Callback<> call, bool DoShowLoading) {
  return SyncAll(std::move(call), DoShowLoading, WriteBack::Now);
}

Promise<SyncResult> FirebaseDataSync::SyncGlobleDatabase(Callback<> call, bool DoShowLoading) {
  if (!MyLoginManager::IsLoggedIn()) return Promise<Result>::Done({});
  return StartSync(&IFirebaseDataSave::ReadGlobleDataFromServerAndWriteToLocal,
                   &IFirebaseDataSave::WriteGlobalDataToServer, std::move(call), DoShowLoading);
}

Promise<bool> FirebaseDataSync::CatchUp() {
  const bool isEnding =
      AccountWait::IsRestartDue() || SaveTroubleNotice::IsPlayerDeleted() || DataDeletion::IsPending();
  if (isEnding || !DataSaveWithoutLogin::CanWriteDataToServer()) return Promise<bool>::Done(true);
  if (!IsCatchingUp()) *catchingUp = MyLoginManager::IsLoggedIn() ? SyncIfUnread() : LookForDeletion();
  return **catchingUp;
}

bool FirebaseDataSync::IsCatchingUp() {
  return (*catchingUp && (*catchingUp)->IsPending()) || AccountWait::IsRestartDue();
}
