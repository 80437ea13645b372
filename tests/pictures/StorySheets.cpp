/*
 * Plays the story's tasks in the game and puts a picture of each spoken line on sheets.
 * DrawStorySheets starts a child process per task, with a limit on how many run at once. Each
 * child saves its pictures in the shared folder and writes the names of its lines to a note with
 * the task's number. When all children have ended, the parent reads the notes in the order of the
 * tasks, so the sheets follow the story no matter which child finished first.
 */
#include "tests/pictures/StorySheets.h"

#include <cstdio>
#include <deque>

#include "engine/draw/Screen.h"
#include "engine/files/Picture.h"
#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/inject/Container.h"
#include "engine/inject/Signals.h"
#include "engine/json/Json.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/meta/cutscenes/dialogue/MansionChat.h"
#include "game/meta/cutscenes/dialogue/MansionChatSignal.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/quests/story/StoryTaskCollection.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "tests/pictures/Sheet.h"
#include "tests/support/ChildProcess.h"
#include "tools/driver/Game.h"
#include "tools/driver/Story.h"

namespace {

// The width of the saved pictures. Their height follows from the device.
constexpr int kWidth = 720;
// At this level the hints for beginners are over, and most events haven't begun.
constexpr int kLevel = 8;
constexpr int kStars = 50;
constexpr double kLongestDownload = 60;
// The story's first scene, which is played before all tasks.
constexpr char kOpening[] = "gamestart";

std::vector<StoryTask> TasksWith(std::string_view name) {
  const std::filesystem::path file = Setup::ProjectFolder() / "build/content/collections/StoryTasks.json";
  // If the file can't be read or parsed, the collection is empty and only the opening added below
  // can match.
  auto tasks = Json::Read<StoryTaskCollection>(ReadWholeFile(file).value_or("")).value_or(StoryTaskCollection());
  // The opening gets a made-up entry with the first task's id, at the front so that its lines come
  // first on the sheets.
  tasks.StoryTasks.insert(tasks.StoryTasks.begin(), {.PreSceneId = kOpening, .TaskId = 1});
  // Drops a task if none of its three scenes has `name` in it. An empty name is found in every
  // string, so it keeps all tasks.
  std::erase_if(tasks.StoryTasks, [&](const StoryTask& task) {
    return std::ranges::none_of(std::vector{task.PreSceneId, task.TimeStartSceneId, task.PostSceneId},
                                [&](const std::string& scene) { return scene.find(name) != scene.npos; });
  });
  return tasks.StoryTasks;
}

// Plays the task's scenes and takes a picture of each line that is spoken. Returns the names of the pictures, one per
// line.
std::string Photograph(const StoryTask& task, const Device& device, const std::string& language,
                       const std::filesystem::path& folder) {
  const TempFolder data;
  Game game({.data = data.Path(), .device = device, .language = language});
  Story::StartAt(task.TaskId);
  game.Prefs().Set(DBKeys::Level, kLevel);
  GameSteps::GoHome(game);
  // Scenes play in a room whose assets may still have to be downloaded, so the area is looked up
  // once the game is at home, and the wait below has a limit of its own.
  const int area = game.Prefs().GetInt(DBKeys::ActiveAreaNo);
  game.Until(
      "the room", [area] { return MyAssetBundleManager::instance->IsAreaLocallyCached(area); }, kLongestDownload);
  game.Until("its popup has gone", [] { return GameSteps::OpenPopups().empty(); });
  DataStoreManager::SetAmount(ScoreTypeEnum::Star, kStars);

  // The two callbacks below work together through `line`: the signal sets it when someone begins
  // to speak, and `look` names the picture after it. `lines` collects the names for the result.
  std::string line, lines;
  Signals& signals = Container::Of(&Scenes::Active()).GetSignals();
  signals.Subscribe<SpeechSignal>(Forever(), [&](const SpeechSignal& signal) {
    // The third line of a dialog "abc" might be called "abc-3". The name begins with the dialog's
    // id, which is what `look` compares with the task's scenes.
    if (signal.IsStarted) line = Concat(signal.Dialog->id, "-", signal.Speech->order);
  });
  const Cutscenes::Manner manner{.look = [&] {
    // Every string starts with the empty one, so a scene the task doesn't have must be ruled out
    // first, or it would match any line.
    const auto isOfLine = [&](const std::string& scene) { return !scene.empty() && line.starts_with(scene); };
    // Skips lines from scenes of other tasks, and also the time before anyone has spoken, when
    // `line` is still empty.
    if (!isOfLine(task.PreSceneId) && !isOfLine(task.TimeStartSceneId) && !isOfLine(task.PostSceneId)) return;
    lines += line + "\n";
    Screen::Capture().Resized(kWidth, kWidth * device.height / device.width).SavePng(folder / (line + ".png"));
  }};
  // The task's first scene is started by name, and its last one comes from playing the task
  // itself. `manner` goes to both calls below, so the same `look` serves all scenes.
  if (!task.PreSceneId.empty()) CutsceneManager::Instance->PlayCutsceneByName(task.PreSceneId);
  Story::WatchScenes(game, manner);
  if (!task.PostSceneId.empty()) Story::PlayTask(game, task.TaskId, manner);
  return lines;
}

}  // namespace

bool DrawStorySheets(std::string_view name, const Device& device, const std::string& language, size_t jobs,
                     const std::filesystem::path& folder) {
  const std::vector<StoryTask> tasks = TasksWith(name);
  if (tasks.empty()) return std::printf("no scene has \"%s\" in its name\n", std::string(name).c_str()), false;
  remove_all(folder);
  create_directories(folder);
  // The children run in processes of their own and can't hand back a string, so each leaves its
  // list of lines here as a file.
  const TempFolder notes;
  bool isFaultless = true;
  std::deque<ChildProcess> running;
  // Waits for the oldest child, even if a later one has already ended. The queue must not be
  // empty.
  const auto awaitFirst = [&] {
    if (running.front().Wait() != 0) isFaultless = false;
    running.pop_front();
  };
  for (size_t i = 0; i < tasks.size(); ++i) {
    // `jobs` must be at least 1: with 0 this would wait on an empty queue.
    if (running.size() == jobs) awaitFirst();
    running.emplace_back([&, i] {
      // If Photograph throws, the note isn't written, and the task's lines are missing from the
      // sheets although some of its pictures may be in the folder.
      Fault::Guard("scenes", tasks[i].PostSceneId,
                   [&] { notes.Write(Concat(i), Photograph(tasks[i], device, language, folder)); });
      const std::vector<std::string> faults = Fault::Take();
      for (const std::string& fault : faults) std::printf("%s\n", fault.c_str());
      // The faults are known only in this child, so it prints them itself and tells the parent
      // through the exit code.
      return faults.empty() ? 0 : 1;
    });
  }
  while (!running.empty()) awaitFirst();

  std::vector<Sheet::Tile> tiles;
  for (size_t i = 0; i < tasks.size(); ++i) {
    for (const std::string& line : Strings::Split(notes.Read(Concat(i)), '\n')) {
      if (!line.empty()) tiles.push_back({line, folder / (line + ".png")});
    }
  }
  // DrawAll stands first, so that the sheets are drawn even if a task had a fault.
  return Sheet::DrawAll(tiles, device, folder / "sheet") && isFaultless;
}
