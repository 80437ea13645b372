#pragma once

#include <map>
#include <vector>

#include "game/core/records/ActiveSerialQuestData.h"

struct SerialQuestData;

// When each series of quests has started and expired.
class ActiveSerialQuestList {
 public:
  std::vector<int> GetActivatedSerialQuestIds() const;
  const ActiveSerialQuestData* FindSerialQuestById(int serialQuestId) const;

  // Activating and expiring a series stamp the present.
  void ActivateSerialQuest(const SerialQuestData& sQuest);
  void ExpireSerialQuest(const SerialQuestData& sQuest);
  bool RemoveSerialQuest(int sQuestId) { return _activeSerialQuests.erase(sQuestId) > 0; }

  // From and to the saved form. A time that cannot be read counts as not set.
  void AddFluxSerialQuest(const KovrinSerialQuestItemData& fluxSerialQuest);
  std::vector<KovrinSerialQuestItemData> GetFluxSerialQuests() const;

 private:
  ActiveSerialQuestData& EntryOf(int id);

  std::map<int, ActiveSerialQuestData> _activeSerialQuests;
};
