#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// A map task's key and the index of its state.
struct KeyValueData {
  static void Describe(Description<KeyValueData>& type);
  bool operator==(const KeyValueData&) const = default;

  std::string Key;
  int Value = 0;
};

class AreaInfo : public Component {
 public:
  static constexpr char MapPrefix[] = "Map";
  static constexpr char AreaPrefix[] = "_Area_";

  static void Describe(Description<AreaInfo>& type);

  int MapIndex = 1;
  int AreaIndex = 0;
};

// The states of all map tasks below it, stored as one list.
class MyTaskDataSaveForArea final : public AreaInfo {
 public:
  using States = std::vector<KeyValueData>;

  // The area comes first here, and last in the key.
  static std::string GetKey(int AreaID, int MapID);
  static std::string GetAreaPath(int areaIndex) { return GetKey(areaIndex, 1); }
  // Empty when nothing readable is stored.
  static States GetValue(std::string_view Key);

  int GetAreaIDOfThisArea() const { return AreaIndex; }
  // With nothing stored, every active map task begins at 0; that is not written.
  void LoadData();
  // 0 for a key without an entry.
  int GetValueFor(std::string_view key) const;
  void SetValueFor(std::string_view key, int value, bool IsSaveImmidiate);
  void SaveData() const;
  void SaveData(States MyData2);

  // For repairs.
  void DeleteData();
  void DeleteOnlyFaultyData(const std::vector<std::string>& DeleteFaultyKeys);
  // By place in the list, not by key. An empty list counts as changed.
  bool IsDataChanged(const States& temp) const;
  void PrintData() const;
  void SaveDataFromFixer() const;

  void OnCreated() override { LoadData(); }

  States MyData;

 private:
  std::string Key() const { return GetKey(AreaIndex, MapIndex); }
  void GenerateNewDataFile();
};
