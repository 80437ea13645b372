/*
 * Keeps two lists of slots for an episode in memory, and moves them to and from the database as
 * JSON, each under its own key. AddSlotOperationOfSpine changes only memory, so the database gets
 * the change when SaveDataToDatabase is called. Loading and saving build their keys from the
 * current EpisodeID, so it must be set before either.
 */
#include "game/meta/makeover/episodes/DirectSpinePlayDataSave.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"

REGISTER(DirectSpinePlayDataSave);

void DirectSpinePlayDataSave::SpineSlotOnOffByDirectPlay::Describe(
    Description<DirectSpinePlayDataSave::SpineSlotOnOffByDirectPlay>& type) {
  type.Field("SlotName", &DirectSpinePlayDataSave::SpineSlotOnOffByDirectPlay::SlotName)
      .Field("SpineID", &DirectSpinePlayDataSave::SpineSlotOnOffByDirectPlay::SpineID);
}

void DirectSpinePlayDataSave::Describe(Description<DirectSpinePlayDataSave>& type) {
  type.Field("EpisodeID", &DirectSpinePlayDataSave::EpisodeID)
      .Call("LoadDataFromDatabase", &DirectSpinePlayDataSave::LoadDataFromDatabase)
      .Call("SaveDataToDatabase", &DirectSpinePlayDataSave::SaveDataToDatabase)
      .Call("SetDataToTargetSpines", &DirectSpinePlayDataSave::SetDataToTargetSpines);
}

std::string DirectSpinePlayDataSave::GetKeyForTurnOffSpineSlots(int EpisodeID) {
  // Episode 3 gives "Episode_3_SlotsToTurnOff". Stored lists are found by this text, so they can't
  // be reached any more if its parts change.
  return Concat(Episode_, EpisodeID, SlotsToTurnOffData);
}

std::string DirectSpinePlayDataSave::GetKeyForTurnOnSpineSlots(int EpisodeID) {
  return Concat(Episode_, EpisodeID, SlotsToTurnOnData);
}

void DirectSpinePlayDataSave::AddSlotOperationOfSpine(const std::string& Slot, int SpineID, bool IsTurnOnSlot) {
  Slots& slots = IsTurnOnSlot ? SlotsToTurnOnInSpine : SlotsToTurnOffInSpine;
  // The first entry for a name stays: a second call with another SpineID changes nothing. The
  // other list isn't checked.
  if (std::ranges::count(slots, Slot, &SpineSlotOnOffByDirectPlay::SlotName) == 0) slots.push_back({Slot, SpineID});
}

bool DirectSpinePlayDataSave::Load(Slots& slots, const std::string& key) {
  const std::string stored = MyDB::GetStringData(key);
  // Reads into a local list, so that unreadable text leaves the caller's list as it was. A key
  // without text is no error: it gives an empty list, which replaces the old one.
  Slots read;
  if (!stored.empty() && !Json::ReadInto(read, stored)) return false;
  slots = std::move(read);
  return true;
}

void DirectSpinePlayDataSave::LoadDataFromDatabase() {
  // The second list is read only if the first succeeded. If the second fails, the first has
  // already been replaced.
  const bool loaded = Load(SlotsToTurnOffInSpine, GetKeyForTurnOffSpineSlots(EpisodeID)) &&
                      Load(SlotsToTurnOnInSpine, GetKeyForTurnOnSpineSlots(EpisodeID));
  if (!loaded) DebugClass::DebugErrorMessage("Problem Fetching Data : ", Json::Error());
}

void DirectSpinePlayDataSave::SaveDataToDatabase() const {
  MyDB::SETDATA(GetKeyForTurnOffSpineSlots(EpisodeID), Json::Write(SlotsToTurnOffInSpine), GetTypeClass::StringType());
  MyDB::SETDATA(GetKeyForTurnOnSpineSlots(EpisodeID), Json::Write(SlotsToTurnOnInSpine), GetTypeClass::StringType());
}

void DirectSpinePlayDataSave::SetDataToTargetSpines() const {
  for (const auto& slot : SlotsToTurnOffInSpine)
    DebugClass::DebugNormalMessage("Off: ", slot.SlotName, " of ", slot.SpineID);
  for (const auto& slot : SlotsToTurnOnInSpine)
    DebugClass::DebugNormalMessage("On: ", slot.SlotName, " of ", slot.SpineID);
}
