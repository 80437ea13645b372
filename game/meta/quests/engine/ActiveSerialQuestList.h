#pragma once

#include <map>
#include <vector>

#include "game/core/records/ActiveSerialQuestData.h"

struct SerialQuestData;

// Remembers when each series of quests has started and expired.
class ActiveSerialQuestList {
 public:
  std::vector<int> GetActivatedSerialQuestIds() const;
  const ActiveSerialQuestData* FindSerialQuestById(int serialQuestId) const;

  // These two store the present time as the start or the end of the series.
  void ActivateSerialQuest(const SerialQuestData& sQuest);
  void ExpireSerialQuest(const SerialQuestData& sQuest);
  bool RemoveSerialQuest(int sQuestId) { return _activeSerialQuests.erase(sQuestId) > 0; }

  // These two convert from and to the saved form. A saved time that can't be read becomes the present time.
  void AddFluxSerialQuest(const KovrinSerialQuestItemData& fluxSerialQuest);
  std::vector<KovrinSerialQuestItemData> GetFluxSerialQuests() const;

 private:
  ActiveSerialQuestData& EntryOf(int id);

  std::map<int, ActiveSerialQuestData> _activeSerialQuests;
};
