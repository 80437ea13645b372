#include "game/meta/quests/story/OwedCompletions.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"

namespace {

// Stores the list even if it is empty. Otherwise the cloud save would keep the old one. The ids are sorted, so that all
// devices write the same text.
void Store(std::vector<int> ids) {
  std::ranges::sort(ids);
  SPrefs::SetString(OwedCompletions::kKey, Json::Write(ids));
}

}  // namespace

std::vector<int> OwedCompletions::All() {
  return Json::Read<std::vector<int>>(SPrefs::GetString(kKey)).value_or(std::vector<int>());
}

void OwedCompletions::Add(int questId) {
  std::vector<int> ids = All();
  if (std::ranges::count(ids, questId) > 0) return;
  ids.push_back(questId);
  Store(std::move(ids));
}

void OwedCompletions::Remove(int questId) {
  std::vector<int> ids = All();
  if (std::erase(ids, questId) > 0) Store(std::move(ids));
}
