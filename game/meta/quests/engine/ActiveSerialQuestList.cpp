/*
 * Keeps one entry per series id with the times at which the series started and expired. Starting
 * and expiring both go through EntryOf, which creates a missing entry, so either can come first
 * and neither wipes what the other stored. Loading replaces the whole entry instead.
 */
#include "game/meta/quests/engine/ActiveSerialQuestList.h"

#include "game/core/records/KovrinQuestsData.h"
#include "game/core/time/Timestamp.h"
#include "game/meta/quests/engine/MySerialQuestCollection.h"

// Returns the ids of all entries, including a series that has an entry only because it expired.
std::vector<int> ActiveSerialQuestList::GetActivatedSerialQuestIds() const {
  std::vector<int> ids;
  for (const auto& [id, entry] : _activeSerialQuests) ids.push_back(id);
  return ids;
}

const ActiveSerialQuestData* ActiveSerialQuestList::FindSerialQuestById(int serialQuestId) const {
  const auto found = _activeSerialQuests.find(serialQuestId);
  return found == _activeSerialQuests.end() ? nullptr : &found->second;
}

ActiveSerialQuestData& ActiveSerialQuestList::EntryOf(int id) {
  ActiveSerialQuestData& entry = _activeSerialQuests[id];
  // A new entry from the map doesn't know its key, so the id is stored in it too.
  entry.Id = id;
  return entry;
}

void ActiveSerialQuestList::ActivateSerialQuest(const SerialQuestData& sQuest) {
  ActiveSerialQuestData& entry = EntryOf(sQuest.Id);
  entry.IsActivated = true;
  entry.ActivationTime = Timestamp::GetServerDateTime();
}

void ActiveSerialQuestList::ExpireSerialQuest(const SerialQuestData& sQuest) {
  ActiveSerialQuestData& entry = EntryOf(sQuest.Id);
  entry.IsExpired = true;
  entry.ExpirationTime = Timestamp::GetServerDateTime();
}

void ActiveSerialQuestList::AddFluxSerialQuest(const KovrinSerialQuestItemData& fluxSerialQuest) {
  _activeSerialQuests[fluxSerialQuest.Id] = ActiveSerialQuestData::FromRecord(fluxSerialQuest);
}

std::vector<KovrinSerialQuestItemData> ActiveSerialQuestList::GetFluxSerialQuests() const {
  std::vector<KovrinSerialQuestItemData> items;
  for (const auto& [id, entry] : _activeSerialQuests) items.push_back(entry.ToRecord());
  return items;
}
