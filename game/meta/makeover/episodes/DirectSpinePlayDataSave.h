#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// Stores two lists for an episode: slots that its tasks without choices have hidden, and slots that they have shown.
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
  // Adds a slot to one of the two lists, unless the list has a slot of this name, even if that belongs to another
  // guest.
  void AddSlotOperationOfSpine(const std::string& Slot, int SpineID, bool IsTurnOnSlot);
  void LoadDataFromDatabase();
  void SaveDataToDatabase() const;
  // Only logs the two lists.
  void SetDataToTargetSpines() const;

  int EpisodeID = 0;
  Slots SlotsToTurnOffInSpine;
  Slots SlotsToTurnOnInSpine;

 private:
  static bool Load(Slots& slots, const std::string& key);
};
