#include "game/liveops/framework/register/AbsentPlayers.h"

#include <algorithm>
#include <map>

#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/level/lives/LifeManager.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

namespace {

constexpr char kFile[] = "absent-players.json";

struct LeftEntries {
  static void Describe(Description<LeftEntries>& type) {
    type.Field("numbers", &LeftEntries::numbers)
        .Field("fractions", &LeftEntries::fractions)
        .Field("texts", &LeftEntries::texts)
        .Field("lives", &LeftEntries::lives)
        .Field("lifeBegan", &LeftEntries::lifeBegan);
  }

  std::map<std::string, int> numbers;
  std::map<std::string, float> fractions;
  std::map<std::string, std::string> texts;
  int lives = 0;
  // Since when the next life grows; empty where the lives were not noted.
  std::string lifeBegan;
};

using LeftByPlayers = std::map<std::string, LeftEntries>;

LeftByPlayers Load() {
  return Json::Read<LeftByPlayers>(UserFiles::Read(kFile).value_or("")).value_or(LeftByPlayers());
}

// What is stored of a team's event belongs to the team that he was in, and he may come back in another.
bool IsOf(const LiveEvent& event, const std::string& key) {
  if (event.isOfTeam) return false;
  return (event.schedule && CheckEventActivateDeActivate::IsPlayersEntry(event.schedule, key)) ||
         std::ranges::count(event.keys, key) > 0 ||
         std::ranges::any_of(event.furtherKeys, [&](const char* start) { return key.starts_with(start); });
}

std::vector<std::string> StoredKeys() {
  std::vector<std::string> keys = Preferences::Keys();
  std::erase_if(keys, [](const std::string& key) {
    return std::ranges::none_of(LiveEvents::All(), [&](const LiveEvent& event) { return IsOf(event, key); });
  });
  return keys;
}

void SetAll(const auto& entries) {
  for (const auto& [key, value] : entries) Preferences::Set(key, value);
}

}  // namespace

void AbsentPlayers::Keep(const std::string& player) {
  LeftEntries left;
  for (const std::string& key : StoredKeys()) {
    const Preferences::Value value = *Preferences::Get(key);
    if (const auto* const number = std::get_if<int32_t>(&value)) left.numbers[key] = *number;
    if (const auto* const fraction = std::get_if<float>(&value)) left.fractions[key] = *fraction;
    if (const auto* const text = std::get_if<std::string>(&value)) left.texts[key] = *text;
  }
  if (const LifeManager* const lives = LifeManager::Instance) {
    left.lives = lives->GetLife();
    left.lifeBegan = lives->PeriodBegan().ToText();
  }
  LeftByPlayers all = Load();
  all[player] = std::move(left);
  UserFiles::Write(kFile, Json::Write(all));
}

void AbsentPlayers::Return(const std::string& player) {
  LeftByPlayers all = Load();
  const auto left = all.find(player);
  if (left == all.end()) return;
  for (const std::string& key : StoredKeys()) Preferences::Delete(key);
  SetAll(left->second.numbers);
  SetAll(left->second.fractions);
  SetAll(left->second.texts);
  const std::optional<DateTime> lifeBegan = DateTime::Parse(left->second.lifeBegan);
  if (lifeBegan && LifeManager::Instance) LifeManager::Instance->TakeUp(left->second.lives, *lifeBegan);
  // First, so that a kill between the two costs nothing.
  if (!Preferences::Save()) return;
  all.erase(left);
  UserFiles::Write(kFile, Json::Write(all));
}
