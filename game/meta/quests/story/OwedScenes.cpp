#include "game/meta/quests/story/OwedScenes.h"

#include <algorithm>
#include <functional>
#include <map>

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"

namespace {

constexpr int kMaxCutOffs = 3;
// The key for the names of the scenes that were last watched to the end on this device. Another device that was left in
// the middle of such a scene goes on reporting it as owed. Merge looks here to ignore such reports.
constexpr char kWatchedKey[] = "WatchedScenes";
constexpr size_t kMaxWatched = 50;

struct OwedScene {
  static void Describe(Description<OwedScene>& type) {
    type.Field("name", &OwedScene::name)
        .Field("task", &OwedScene::task)
        .Field("hasBegun", &OwedScene::hasBegun)
        .Field("cutOffs", &OwedScene::cutOffs)
        .Field("episode", &OwedScene::episode)
        .Field("look", &OwedScene::look)
        .Field("played", &OwedScene::played)
        .Field("confirmed", &OwedScene::confirmed)
        .Field("inBackground", &OwedScene::inBackground)
        .Field("isFromElsewhere", &OwedScene::isFromElsewhere);
  }

  std::string name;
  int task = 0;
  bool hasBegun = false;
  // How often the game has ended during the scene since the scene last made progress. Ends in the background don't
  // count.
  int cutOffs = 0;
  // The episode whose look the scene changes, or 0.
  int episode = 0;
  // The store's entries for that episode's room, guest and choices. RestoreLooks writes these back if the running
  // command is interrupted.
  std::map<std::string, std::string> look;
  int played = 0;
  // The choice that the player has confirmed in the running task. Its T_ID is 0 if there is none.
  CharacterSelectedSkinDataModel confirmed;
  bool inBackground = false;
  bool isFromElsewhere = false;
};

// An owed scene as the cloud save has it.
struct SharedScene {
  static void Describe(Description<SharedScene>& type) {
    type.Field("name", &SharedScene::name).Field("task", &SharedScene::task);
  }

  std::string name;
  int task = 0;
};

std::vector<SharedScene> ReadShared(const std::string& text) {
  return Json::Read<std::vector<SharedScene>>(text).value_or(std::vector<SharedScene>());
}

std::vector<OwedScene> LoadOwedScenes() {
  return Json::Read<std::vector<OwedScene>>(Preferences::GetText(OwedScenes::kKey)).value_or(std::vector<OwedScene>());
}

void StoreOwedScenes(const std::vector<OwedScene>& scenes) {
  if (scenes.empty()) return Preferences::Delete(OwedScenes::kKey);
  Preferences::SetText(OwedScenes::kKey, Json::Write(scenes));
}

using Names = std::vector<std::string>;

Names LoadWatched() { return Json::Read<Names>(Preferences::GetText(kWatchedKey)).value_or(Names()); }

void StoreWatched(const std::string& name, bool isWatched) {
  Names watched = LoadWatched();
  if (std::erase(watched, name) == 0 && !isWatched) return;
  if (isWatched) watched.push_back(name);
  if (watched.size() > kMaxWatched) watched.erase(watched.begin());
  Preferences::SetText(kWatchedKey, Json::Write(watched));
}

std::vector<std::string> LookKeysOf(int episode) {
  std::vector<std::string> keys = Preferences::Keys();
  std::erase_if(keys, [room = Concat("Map1_Area_", episode), choices = Concat("E_", episode, "_"),
                       guest = Concat("Episode_", episode, "_")](const std::string& key) {
    return key != room && !key.starts_with(choices) && !key.starts_with(guest);
  });
  return keys;
}

std::map<std::string, std::string> LookOf(int episode) {
  std::map<std::string, std::string> look;
  if (episode == 0) return look;
  for (const std::string& key : LookKeysOf(episode)) look[key] = Preferences::GetText(key);
  return look;
}

void ChangeRunning(const std::function<void(OwedScene&)>& change) {
  std::vector<OwedScene> scenes = LoadOwedScenes();
  const auto running = std::ranges::find(scenes, true, &OwedScene::hasBegun);
  if (running == scenes.end()) return;
  change(*running);
  StoreOwedScenes(scenes);
}

void RestoreLook(const OwedScene& scene) {
  for (const std::string& key : LookKeysOf(scene.episode)) {
    if (!scene.look.contains(key)) Preferences::Delete(key);
  }
  for (const auto& [key, text] : scene.look) Preferences::SetText(key, text);
}

}  // namespace

std::vector<OwedScenes::Entry> OwedScenes::All() {
  std::vector<Entry> entries;
  for (const OwedScene& scene : LoadOwedScenes()) entries.push_back({scene.name, scene.task, scene.isFromElsewhere});
  return entries;
}

std::vector<int> OwedScenes::PaidTasks() {
  std::vector<int> tasks;
  for (const Entry& scene : All()) {
    if (scene.paidTask > 0) tasks.push_back(scene.paidTask);
  }
  return tasks;
}

void OwedScenes::Add(const std::string& name, int paidTask) {
  std::vector<OwedScene> scenes = LoadOwedScenes();
  if (name.empty() || std::ranges::count(scenes, name, &OwedScene::name) > 0) return;
  scenes.push_back({.name = name, .task = paidTask});
  StoreOwedScenes(scenes);
  StoreWatched(name, false);
}

int OwedScenes::Begin(const std::string& name, int episode) {
  std::vector<OwedScene> scenes = LoadOwedScenes();
  const auto scene = std::ranges::find(scenes, name, &OwedScene::name);
  if (scene == scenes.end()) return 0;
  scene->hasBegun = true;
  scene->episode = episode;
  scene->look = LookOf(episode);
  StoreOwedScenes(scenes);
  return scene->played;
}

bool OwedScenes::IsAnyRunning() { return std::ranges::count(LoadOwedScenes(), true, &OwedScene::hasBegun) > 0; }

void OwedScenes::Advance(int playedCommands) {
  ChangeRunning([&](OwedScene& scene) {
    if (playedCommands <= scene.played) return;
    scene.played = playedCommands;
    scene.confirmed = {};
    scene.look = LookOf(scene.episode);
    scene.cutOffs = 0;
  });
}

void OwedScenes::KeepOtherLooks(int playingTask) {
  ChangeRunning([&](OwedScene& scene) {
    const std::string own = EpisodeSpineAllTaskDataController::GetSaveKey(scene.episode, playingTask);
    auto look = LookOf(scene.episode);
    look.erase(own);
    look.merge(scene.look);
    scene.look = std::move(look);
  });
}

void OwedScenes::Confirm(const CharacterSelectedSkinDataModel& choice) {
  ChangeRunning([&](OwedScene& scene) {
    if (scene.confirmed != choice) scene.cutOffs = 0;
    scene.confirmed = choice;
  });
}

std::shared_ptr<CharacterSelectedSkinDataModel> OwedScenes::ConfirmedChoice(int task) {
  for (const OwedScene& scene : LoadOwedScenes()) {
    if (scene.hasBegun && scene.confirmed.T_ID == task)
      return std::make_shared<CharacterSelectedSkinDataModel>(scene.confirmed);
  }
  return nullptr;
}

void OwedScenes::SetInBackground(bool inBackground) {
  ChangeRunning([&](OwedScene& scene) { scene.inBackground = inBackground; });
}

void OwedScenes::Remove(const std::string& name) {
  std::vector<OwedScene> scenes = LoadOwedScenes();
  if (std::erase_if(scenes, [&](const OwedScene& scene) { return scene.name == name; }) == 0) return;
  StoreOwedScenes(scenes);
  StoreWatched(name, true);
}

void OwedScenes::RestoreLooks() {
  std::vector<OwedScene> scenes = LoadOwedScenes();
  for (OwedScene& scene : scenes) {
    if (!scene.hasBegun) continue;
    if (scene.episode > 0) RestoreLook(scene);
    scene = {.name = scene.name,
             .task = scene.task,
             .cutOffs = scene.cutOffs + !scene.inBackground,
             .played = scene.played,
             .confirmed = scene.confirmed,
             .isFromElsewhere = scene.isFromElsewhere};
  }
  // A scene that crashes the game must not do so at every start, so drop it after some attempts.
  std::erase_if(scenes, [](const OwedScene& scene) { return scene.cutOffs >= kMaxCutOffs; });
  StoreOwedScenes(scenes);
}

std::string OwedScenes::Share(const std::string& before) {
  std::vector<SharedScene> scenes;
  for (const OwedScene& scene : LoadOwedScenes()) scenes.push_back({scene.name, scene.task});
  // Sorted, so that all devices write the same text.
  std::ranges::sort(scenes, {}, &SharedScene::name);
  return scenes.empty() && before.empty() ? "" : Json::Write(scenes);
}

void OwedScenes::Merge(const std::string& theirs, const std::string& before) {
  std::vector<SharedScene> inCopy = ReadShared(theirs);
  // In the cloud save, the scenes are sorted by name. Play the scene after a paid task before the one that leads to the
  // next task.
  std::ranges::stable_partition(inCopy, [](const SharedScene& scene) { return scene.task > 0; });
  const std::vector<SharedScene> known = ReadShared(before);
  const auto isIn = [](const auto& scenes, const std::string& name) {
    return std::ranges::count(scenes, name, &SharedScene::name) > 0;
  };
  std::vector<OwedScene> scenes = LoadOwedScenes();
  std::erase_if(scenes, [&](const OwedScene& scene) { return isIn(known, scene.name) && !isIn(inCopy, scene.name); });
  const Names watched = LoadWatched();
  for (const SharedScene& scene : inCopy) {
    const bool isOwed = std::ranges::count(scenes, scene.name, &OwedScene::name) > 0;
    if (!isOwed && !isIn(known, scene.name) && std::ranges::count(watched, scene.name) == 0)
      scenes.push_back({.name = scene.name, .task = scene.task, .isFromElsewhere = true});
  }
  StoreOwedScenes(scenes);
}

void OwedScenes::MergeLook(const std::string& key, const std::function<std::string(const std::string&)>& merge) {
  ChangeRunning([&](OwedScene& scene) {
    if (const auto entry = scene.look.find(key); entry != scene.look.end()) entry->second = merge(entry->second);
  });
}

// Takes the room and the choices from the cloud save, but restores the guest, who isn't part of the cloud save.
void OwedScenes::AcceptCloudLooks() {
  std::vector<OwedScene> scenes = LoadOwedScenes();
  for (OwedScene& scene : scenes) {
    if (!scene.hasBegun) continue;
    for (const auto& [key, text] : scene.look) {
      if (key.starts_with("Episode_")) Preferences::SetText(key, text);
    }
    scene.look.clear();
    scene.hasBegun = false;
  }
  StoreOwedScenes(scenes);
}

void OwedScenes::DropAll() {
  AcceptCloudLooks();
  StoreOwedScenes({});
}
