#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/core/records/KovrinDataConstants.h"
#include "game/core/services/I_Service.h"
#include "game/core/store/I_DataStorage.h"

class I_Dependency;

// The record store; see README.md. A manager takes its record, changes it in place and gives it back:
//
//   const auto record = dataManager->GetData<KovrinTutorialData>("Tutorial");
//   record->tutorialInfo["HammerTutorial"] = 1;
//   dataManager->SetData("Tutorial", record, true);
//
// It needs an I_DataStorage bound as "Local", and asks an I_Dependency bound as "DataManager" if there is one.
class DataManager final : public Component, public I_Manager {
 public:
  // A stored save has been loaded.
  static Event<> OnLocalReady;
  // A cloud copy has taken the place of all records.
  static Event<> OnRecordsReplaced;

  static void Describe(Description<DataManager>& type);
  // From DeleteData until the restart. Nothing may save meanwhile.
  static bool IsDataDeleted();

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;
  void Dispose() { Save(); }

  // False until the save has been read, in the first frame. Before that the records are the default ones.
  bool IsReady() const override { return isLoaded; }
  // Asks first in the next frame.
  Routine WaitForActivation(Callback<> callback = {});
  bool CanStartOffline() const { return true; }
  void SetManagerReady() {}

  // None for an unknown keyword or another class. Take it anew each time: loads replace the objects.
  template <class T>
  std::shared_ptr<T> GetData(std::string_view keyword) const {
    return std::dynamic_pointer_cast<T>(Find(keyword));
  }
  // With `sync` it is written at the end of this frame, else with the next write: at the latest on pause or at the end.
  void SetData(std::string_view keyword, RecordPtr record, bool sync = false);

  // SyncData and Save write now.
  void SyncData(const ResultHandler& callback);
  void Save() override { SyncData({}); }

  // The player's deletion of all data. A restart of the game must follow.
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
