#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// The state of one map task: its `DatabaseKey`, and the index of the state.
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

// Stores the states of all map tasks below its object as one list.
class MyTaskDataSaveForArea final : public AreaInfo {
 public:
  using States = std::vector<KeyValueData>;

  // Returns the key under which an area's states are stored, for example "Map1_Area_3" for area 3 of map 1.
  static std::string GetKey(int AreaID, int MapID);
  static std::string GetAreaPath(int areaIndex) { return GetKey(areaIndex, 1); }
  // Returns an empty list if nothing readable is stored.
  static States GetValue(std::string_view Key);

  int GetAreaIDOfThisArea() const { return AreaIndex; }
  // Reads the stored states. If there are none, all active map tasks start with 0, which isn't saved yet.
  void LoadData();
  // Returns 0 if the list has no such key.
  int GetValueFor(std::string_view key) const;
  void SetValueFor(std::string_view key, int value, bool IsSaveImmidiate);
  void SaveData() const;
  void SaveData(States MyData2);

  // The functions from here to SaveDataFromFixer are for developers who look for faulty states and repair them.
  void DeleteData();
  void DeleteOnlyFaultyData(const std::vector<std::string>& DeleteFaultyKeys);
  // Compares only the values, in the order of the lists, and ignores the keys. Returns true if `temp` is empty.
  bool IsDataChanged(const States& temp) const;
  void PrintData() const;
  void SaveDataFromFixer() const;

  void OnCreated() override { LoadData(); }

  States MyData;

 private:
  std::string Key() const { return GetKey(AreaIndex, MapIndex); }
  void GenerateNewDataFile();
};
