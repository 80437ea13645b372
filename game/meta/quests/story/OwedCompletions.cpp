#include "game/meta/quests/story/OwedCompletions.h"

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"

std::vector<int> OwedCompletions::All() {
  return SPrefs::HasKey(kKey) ? Json::Read<std::vector<int>>(SPrefs::GetString(kKey)).value_or(std::vector<int>())
                              : std::vector<int>();
}

void OwedCompletions::Add(int questId) {
  std::vector<int> ids = All();
  std::erase(ids, questId);
  ids.push_back(questId);
  SPrefs::SetString(kKey, Json::Write(ids));
}

void OwedCompletions::Remove(int questId) {
  std::vector<int> ids = All();
  std::erase(ids, questId);
  if (ids.empty()) return SPrefs::DeleteKey(kKey);
  SPrefs::SetString(kKey, Json::Write(ids));
}
