/*
 * Holds the task states of one area in MyData and mirrors them as JSON text in the preferences,
 * under a key made from the map and area index. Creation loads the list. Lookups and changes then
 * work on MyData alone, and a change is stored only by SaveData or by SetValueFor with its save
 * flag set.
 */
#include "game/meta/mansion/maptasks/MyTaskDataSaveForArea.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"

REGISTER(MyTaskDataSaveForArea);

void KeyValueData::Describe(Description<KeyValueData>& type) {
  type.Field("Key", &KeyValueData::Key).Field("Value", &KeyValueData::Value);
}

void AreaInfo::Describe(Description<AreaInfo>& type) {
  type.Field("MapIndex", &AreaInfo::MapIndex).Field("AreaIndex", &AreaInfo::AreaIndex);
}

std::string MyTaskDataSaveForArea::GetKey(int AreaID, int MapID) {
  return Concat(MapPrefix, MapID, AreaPrefix, AreaID);
}

MyTaskDataSaveForArea::States MyTaskDataSaveForArea::GetValue(std::string_view Key) {
  return Json::Read<States>(Preferences::GetText(Key)).value_or(States());
}

void MyTaskDataSaveForArea::LoadData() {
  MyData = GetValue(Key());
  // Runs before the check for an empty list, so that stored text with nothing but keyless entries
  // also leads to a fresh list.
  std::erase_if(MyData, [](const KeyValueData& entry) { return entry.Key.empty(); });
  if (MyData.empty()) GenerateNewDataFile();
}

void MyTaskDataSaveForArea::GenerateNewDataFile() {
  MyData.clear();
  // Goes through SetValueFor, so two tasks with the same DatabaseKey share one entry.
  for (const MyMapTask* const task : Object().GetBelow<MyMapTask>()) {
    if (!task->DatabaseKey.empty()) SetValueFor(task->DatabaseKey, 0, false);
  }
}

int MyTaskDataSaveForArea::GetValueFor(std::string_view key) const {
  const auto entry = std::ranges::find(MyData, key, &KeyValueData::Key);
  return entry == MyData.end() ? 0 : entry->Value;
}

void MyTaskDataSaveForArea::SetValueFor(std::string_view key, int value, bool IsSaveImmidiate) {
  const auto entry = std::ranges::find(MyData, key, &KeyValueData::Key);
  if (entry == MyData.end()) {
    MyData.push_back({std::string(key), value});
  } else {
    entry->Value = value;
  }
  if (IsSaveImmidiate) SaveData();
}

void MyTaskDataSaveForArea::SaveData() const {
  DebugClass::DebugMessageWithColor("SaveDataCAll", "green");
  // An empty list is not written, so text stored earlier stays as it is.
  if (!MyData.empty()) Preferences::SetText(Key(), Json::Write(MyData));
}

void MyTaskDataSaveForArea::SaveData(States MyData2) {
  MyData = std::move(MyData2);
  SaveData();
}

void MyTaskDataSaveForArea::DeleteData() {
  Preferences::Delete(Key());
  GenerateNewDataFile();
}

void MyTaskDataSaveForArea::DeleteOnlyFaultyData(const std::vector<std::string>& DeleteFaultyKeys) {
  for (const std::string& key : DeleteFaultyKeys) {
    // A missing key also reads as 0, so unknown keys are skipped and not added to the list.
    if (GetValueFor(key) != 0) SetValueFor(key, 0, false);
  }
}

bool MyTaskDataSaveForArea::IsDataChanged(const States& temp) const {
  // Stops at the first difference or at the end of the shorter list. Values 1, 2 in `temp` against
  // 1, 2, 3 in MyData count as unchanged, but 1, 2, 3 against 1, 2 count as changed.
  const auto difference = std::ranges::mismatch(temp, MyData, {}, &KeyValueData::Value, &KeyValueData::Value);
  return temp.empty() || difference.in1 != temp.end();
}

void MyTaskDataSaveForArea::PrintData() const { DebugClass::DebugNormalMessage(Preferences::GetText(Key())); }

void MyTaskDataSaveForArea::SaveDataFromFixer() const {
  // Saving comes first because PrintData shows the stored text, not MyData.
  SaveData();
  PrintData();
}
