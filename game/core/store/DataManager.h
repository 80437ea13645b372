#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/core/records/KovrinDataConstants.h"
#include "game/core/services/I_Service.h"
#include "game/core/store/I_DataStorage.h"

class I_Dependency;

// Holds the saved records; see README.md. A manager gets its record, changes it and passes it back:
//
//   const auto record = dataManager->GetData<KovrinTutorialData>("Tutorial");
//   record->tutorialInfo["HammerTutorial"] = 1;
//   dataManager->SetData("Tutorial", record, true);
//
// It needs an I_DataStorage that is bound as "Local". An I_Dependency that is bound as "DataManager" is optional.
class DataManager final : public Component, public I_Manager {
 public:
  // Raised when a saved game was found and loaded.
  static Event<> OnLocalReady;
  // Raised when a merge with the cloud save has replaced records.
  static Event<> OnRecordsReplaced;

  static void Describe(Description<DataManager>& type);
  // Returns true from DeleteData() until the game has restarted. Nothing may be saved in this time.
  static bool IsDataDeleted();

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;
  void Dispose() { Save(); }

  // Returns false until the saved game has been read, in the first frame. Until then, all records have default values.
  bool IsReady() const override { return isLoaded; }
  // Waits until the DataManager is ready, but at least one frame.
  Routine WaitForActivation(Callback<> callback = {});
  bool CanStartOffline() const { return true; }
  void SetManagerReady() {}

  // Returns null if there is no record with this keyword, or if it has another class. Don't keep the pointer: loading
  // and merging replace the records.
  template <class T>
  std::shared_ptr<T> GetData(std::string_view keyword) const {
    return std::dynamic_pointer_cast<T>(Find(keyword));
  }
  // Takes a changed record back. If `sync` is true, the record is written at the end of this frame. Otherwise it waits
  // for the next write, at the latest when the game is paused or ends.
  void SetData(std::string_view keyword, RecordPtr record, bool sync = false);

  // These two write all changed records at once.
  void SyncData(const ResultHandler& callback);
  void Save() override { SyncData({}); }

  // Deletes the player's records. The game must restart after this.
  void DeleteData();

 private:
  static RecordPtr Find(std::string_view keyword);
  void OnLoaded(DataStorageLoadResultEnum result);
  Routine SyncAtEndOfFrame();

  bool isLoaded = false;
  bool _isWaitingToSync = false;
  OrderedSet<std::string> _lastChangesLocal;
  Ref<I_DataStorage> _localDataStorage;
  Ref<I_Dependency> _optionalDependency;
};
