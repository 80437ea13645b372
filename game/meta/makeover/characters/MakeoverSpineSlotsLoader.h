#pragma once

#include <vector>

#include "game/meta/makeover/characters/EpisodeInfo.h"

class SkeletonView;

// Which slots of one guest are shown (1) and which hidden (0). It records and stores; Init puts that on the guest.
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

  // With nothing readable in the store it takes the defaults, and writes nothing.
  void LoadData();
  void SaveData() const;
  // Takes the list; writes nothing.
  void SaveData(const States& MyData2) { MyData = MyData2; }
  // 0 for a slot without an entry.
  int GetValueFor(std::string_view key) const;
  void SetValueFor(std::string_view key, int value, bool IsSaveImmidiate);

  void Init() const { Apply(MyData, Character()); }
  void InitForChatCharacter(SpineTextureChange* spineTextureChange) const { Apply(MyData, spineTextureChange); }
  // Shows the guest as he arrived; the record stays.
  void SetDefaultData() const { Apply(defaultData, Character()); }

  // For authors: a slot counts as shown when the skeleton's file gives it a picture.
  void GenerateDefaultData();

  States defaultData;
  States MyData;
  Ref<SkeletonView> skeletonAnimation;

 private:
  static void Apply(const States& states, SpineTextureChange* character);
  static void Record(States& states, std::string_view key, int value);
};
