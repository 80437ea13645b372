#pragma once

#include <vector>

#include "game/meta/makeover/characters/EpisodeInfo.h"

class SkeletonView;

// Remembers which slots of a guest are shown (1) and which are hidden (0). A slot is a place in the skeleton that shows
// one picture. Changes are seen on the guest only after Init.
class MakeoverSpineSlotsLoader final : public EpisodeInfo {
 public:
  struct KeyValueData {
    static void Describe(Description<KeyValueData>& type);
    bool operator==(const KeyValueData&) const = default;

    std::string Key;
    int Value = 0;
  };
  using States = std::vector<KeyValueData>;

  static void Describe(Description<MakeoverSpineSlotsLoader>& type);

  // Reads the states from the local store. If nothing readable is stored, it uses `defaultData` and stores nothing.
  void LoadData();
  void SaveData() const;
  // Replaces the states in memory, but stores nothing.
  void SaveData(const States& MyData2) { MyData = MyData2; }
  // Returns 0 for an unknown slot.
  int GetValueFor(std::string_view key) const;
  void SetValueFor(std::string_view key, int value, bool IsSaveImmidiate);

  void Init() const { Apply(MyData, Character()); }
  void InitForChatCharacter(SpineTextureChange* spineTextureChange) const { Apply(MyData, spineTextureChange); }
  // Shows the guest as they arrived. The remembered states stay as they are.
  void SetDefaultData() const { Apply(defaultData, Character()); }

  // For authors: fills `defaultData` from the skeleton's file. A slot counts as shown if the file gives it a picture.
  void GenerateDefaultData();

  States defaultData;
  States MyData;
  Ref<SkeletonView> skeletonAnimation;

 private:
  static void Apply(const States& states, SpineTextureChange* character);
  static void Record(States& states, std::string_view key, int value);
};
