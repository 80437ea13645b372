#include "game/liveops/framework/register/AbsentPlayers.h"

#include <algorithm>
#include <map>

#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/store/DBKeys.h"
#include "game/level/lives/LifeManager.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/ResetPayments.h"

namespace {

constexpr char kFile[] = "absent-players.json";
// Else the offer would open, and its time begin anew, whenever the players change.
constexpr std::string_view kStarterPack[] = {DBKeys::StarterPackTimeKey, DBKeys::StarterPackPopupShow,
                                             DBKeys::StarterPackLevelInverval, DBKeys::StarterPackCurrentSelectedKey,
                                             DBKeys::StarterPackOddEvenOpenKey};

struct LeftBehind : EventEntries {
  static void Describe(Description<LeftBehind>& type) {
    type.Base<EventEntries>().Field("lives", &LeftBehind::lives).Field("lifeBegan", &LeftBehind::lifeBegan);
  }

  int lives = 0;
  // Since when the next life grows; empty where the lives were not noted.
  std::string lifeBegan;
};

using LeftByPlayers = std::map<std::string, LeftBehind>;

LeftByPlayers Load() {
  return Json::Read<LeftByPlayers>(UserFiles::Read(kFile).value_or("")).value_or(LeftByPlayers());
}

// What is stored of a team's event belongs to the team that he was in, and he may come back in another. What all his
// devices share is in the cloud copy.
bool IsLeftHere(const std::string& key) {
  const auto hasStored = [&](const LiveEvent& event) {
    return !event.isOfTeam && !event.standing && EventEntries::IsOf(event, key);
  };
  return ResetPayments::IsStoredIn(key) || std::ranges::count(kStarterPack, key) > 0 ||
         std::ranges::any_of(LiveEvents::All(), hasStored);
}

}  // namespace

void AbsentPlayers::Keep(const std::string& player) {
  LeftBehind left{EventEntries::Stored(IsLeftHere)};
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
  EventEntries::Stored(IsLeftHere).DeleteFromStore();
  left->second.Store();
  const std::optional<DateTime> lifeBegan = DateTime::Parse(left->second.lifeBegan);
  if (lifeBegan && LifeManager::Instance) LifeManager::Instance->TakeUp(left->second.lives, *lifeBegan);
  // First, so that a kill between the two costs nothing.
  if (!Preferences::Save()) return;
  all.erase(left);
  UserFiles::Write(kFile, Json::Write(all));
}
