#include "game/board/core/level/BoardManager.h"

#include <map>
#include <utility>

namespace {

std::map<std::string_view, Ref<BoardManagerBase>> managers;

}  // namespace

BoardManagerBase* BoardManagerBase::Find(std::string_view className) {
  const auto found = managers.find(className);
  return found == managers.end() ? nullptr : found->second.Get();
}

void BoardManagerBase::ReleaseAllBut(const BoardManagerBase* kept) {
  for (const auto& [name, manager] : std::exchange(managers, {})) {
    if (manager && manager.Get() != kept) manager->ForgetInstance();
  }
}

void BoardManagerBase::Enlist() { managers[Type().name] = this; }

std::vector<BoardManagerBase*> BoardManagerBase::All() {
  std::vector<BoardManagerBase*> all;
  for (const auto& [name, manager] : managers) {
    if (manager) all.push_back(manager);
  }
  return all;
}
