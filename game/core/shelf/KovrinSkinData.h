/*
 * Holds the chosen skins and, in two forms, the unlocked ones: `unlockInfo` for use as int lists,
 * and `unlockInfoWithString` for saving. KovrinUtilities calls serialize before it writes a record
 * and parse after it has read one.
 */
#pragma once

#include "game/core/helpers/StringStringDictionary.h"
#include "game/core/records/SerializableData.h"

// The skins that the player has unlocked, and those that are chosen.
struct KovrinSkinData final : SavedRecord<KovrinSkinData> {
  static void Describe(Description<KovrinSkinData>& type);

  KovrinSkinData() = default;
  // Doesn't bring the two forms into line, so the caller must pass matching ones.
  KovrinSkinData(OrderedMap<std::string, int> selectionInfo, StringStringDictionary unlockInfoWithString,
                 OrderedMap<std::string, std::vector<int>> unlockInfo)
      : selectionInfo(std::move(selectionInfo)),
        unlockInfoWithString(std::move(unlockInfoWithString)),
        unlockInfo(std::move(unlockInfo)) {}

  // Needed after a change to `unlockInfo`, or the saved form stays as it was.
  void serialize() override;
  bool parse() override;

  OrderedMap<std::string, int> selectionInfo;
  StringStringDictionary unlockInfoWithString;
  OrderedMap<std::string, std::vector<int>> unlockInfo;
};
