#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// Two stored lists of an episode: the slots that its direct plays switch off, and those that they switch on.
class DirectSpinePlayDataSave final : public Component {
 public:
  struct SpineSlotOnOffByDirectPlay {
    static void Describe(Description<SpineSlotOnOffByDirectPlay>& type);
    bool operator==(const SpineSlotOnOffByDirectPlay&) const = default;

    std::string SlotName;
    int SpineID = 0;
  };
  using Slots = std::vector<SpineSlotOnOffByDirectPlay>;

  static constexpr char SlotsToTurnOffData[] = "_SlotsToTurnOff";
  static constexpr char SlotsToTurnOnData[] = "_SlotsToTurnOn";
  static constexpr char Episode_[] = "Episode_";

  static void Describe(Description<DirectSpinePlayDataSave>& type);
  static std::string GetKeyForTurnOffSpineSlots(int EpisodeID);
  static std::string GetKeyForTurnOnSpineSlots(int EpisodeID);

  void SetEpisodeID(int episode) { EpisodeID = episode; }
  // A list holds a name once, whatever the skeleton.
  void AddSlotOperationOfSpine(const std::string& Slot, int SpineID, bool IsTurnOnSlot);
  void LoadDataFromDatabase();
  void SaveDataToDatabase() const;
  // Only logs the entries.
  void SetDataToTargetSpines() const;

  int EpisodeID = 0;
  Slots SlotsToTurnOffInSpine;
  Slots SlotsToTurnOnInSpine;

 private:
  static bool Load(Slots& slots, const std::string& key);
};
