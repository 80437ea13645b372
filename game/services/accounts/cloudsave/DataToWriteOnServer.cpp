#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "engine/inject/Container.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/level/lives/LifeManager.h"
#include "game/ports/SavedStoryPort.h"
#include "game/services/accounts/cloudsave/EventsMerge.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/shell/payouts/Payouts.h"

namespace {

// Returns the last area or episode that the player has reached. Up to there missing keys are skipped. Otherwise one
// missing room would drop all later ones from the cloud save.
int FurthestPosition() {
  int furthest = 0;
  for (const SavedValues::Value& value : SavedValues::All()) {
    if (value.Is(SavedValues::Position)) furthest = std::max(furthest, value.Own().Int());
  }
  return furthest;
}

}  // namespace

Fields DataToWriteOnServer::GetDataModel() {
  // Records that have changed in this frame are not in the store yet.
  if (DataManager* const records = Container::Process().Get<DataManager>()) records->Save();
  return {{Concat(ProgressDocuments::GameModelData, DBKeys::GameDataModelKey),
           MyDB::GetStringData(DBKeys::GameDataModelKey)}};
}

Fields DataToWriteOnServer::GetGlobalData() {
  Fields fields = SavedValues::FieldsToSave(ProgressDocuments::GlobalData);
  // Leaves out the payments that the player is being shown right now.
  if (fields.contains(Payouts::Key)) fields[Payouts::Key] = Payouts::NotesForCloud(LastSync::Payments()).notes;
  return fields;
}

Fields DataToWriteOnServer::GetMapObjectsData() {
  SavedStoryPort::Get().StoreRooms();
  Fields fields;
  const int reached = FurthestPosition();
  for (int area = 1; area <= ProgressDocuments::MostAreas; ++area) {
    const std::string key = Concat(ProgressDocuments::AreaKey, area);
    if (!MyDB::HasKey(key) && area >= reached) break;
    const std::string states = MyDB::GetStringData(key);
    if (!states.empty()) fields[Concat(ProgressDocuments::AreaMarker, area)] = states;
  }
  return fields;
}

// Looks for the keys in the store instead of asking the quests. A newer version of the game may have stored choices for
// episodes that this one does not know.
Fields DataToWriteOnServer::GetScrollDataModels() {
  SavedStoryPort::Get().StoreChoices();
  Fields fields;
  const int lastArea = std::min(MyDB::GetIntData(DBKeys::ActiveAreaNo), ProgressDocuments::MostAreas);
  const std::vector<std::string> keys = Preferences::Keys();
  for (int area = 1; area <= lastArea; ++area) {
    const std::string prefix = Concat("E_", area, "_T_");
    for (const std::string& key : keys) {
      const std::string choice = key.starts_with(prefix) ? MyDB::GetStringData(key) : "";
      if (choice.empty()) continue;
      fields[ProgressDocuments::ChoiceMarker + key] = choice;
      DebugClass::DebugNormalMessage("Sending : ", key, " ", choice);
    }
  }
  return fields;
}

Fields DataToWriteOnServer::GetMainTaskLockUnlocksData() {
  Fields fields;
  const int reached = FurthestPosition();
  for (int episode = 1; episode <= ProgressDocuments::MostEpisodes; ++episode) {
    const std::string key = Concat("E_", episode, "_MainTaskUnlocks");
    if (!MyDB::HasKey(key) && episode >= reached) break;
    if (MyDB::HasKey(key)) fields[ProgressDocuments::UnlocksMarker + key] = MyDB::GetStringData(key);
  }
  return fields;
}

Fields DataToWriteOnServer::GetGameOtherStringData() {
  Fields fields = SavedValues::FieldsToSave(ProgressDocuments::GameOtherStringData);
  const std::string scenes = SavedStoryPort::Get().OwedScenes(LastSync::TextOf(ProgressDocuments::OwedScenesField));
  if (!scenes.empty()) fields[ProgressDocuments::OwedScenesField] = scenes;
  const std::string payments = Payouts::NotesForCloud(LastSync::Payments()).older;
  if (!payments.empty()) fields[ProgressDocuments::OlderPaymentsField] = payments;
  EventsMerge::AddTo(fields);
  return fields;
}

bool DataToWriteOnServer::HasUnsavedMarks() {
  return std::ranges::any_of(SavedValues::All(), [](const SavedValues::Value& value) {
    if (!value.Is(SavedValues::TriggersSave)) return false;
    const std::string told = value.Own().Text();
    return !told.empty() && told != LastSync::TextOf(value.Field());
  });
}

bool DataToWriteOnServer::HasUnsavedScenes() {
  const std::string known = LastSync::TextOf(ProgressDocuments::OwedScenesField);
  return SavedStoryPort::Get().OwedScenes(known) != known;
}

Fields DataToWriteOnServer::GetGameOtherIntData() {
  Fields fields = SavedValues::FieldsToSave(ProgressDocuments::GameOtherIntData);
  EventsMerge::AddCountingTo(fields);
  fields[Concat(ProgressDocuments::OtherStringMarker, DBKeys::TotalLifeCount)] = LifeManager::Instance->MaxLives();
  return fields;
}
