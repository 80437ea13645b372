/*
 * Runs the game from the command line in one of four ways: in a window, by commands, by a monkey,
 * or for a single frame. After the words are parsed, Run settles the data folder and the device's
 * name, and only then passes the arguments on, because the games are built from them. Errors reach
 * the caller as exit codes, either through Refuse or through an exception that main catches and
 * prints.
 */
#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <random>

#include "engine/app/WindowLoop.h"
#include "engine/cloud/ServerAccounts.h"
#include "engine/device/DesktopDevice.h"
#include "engine/device/System.h"
#include "engine/draw/Screen.h"
#include "engine/files/Sqlite.h"
#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/web/FakeWeb.h"
#include "game/app/Launch.h"
#include "game/core/app/GameSettings.h"
#include "tools/desktop/Arguments.h"
#include "tools/driver/Session.h"
#include "tools/server/ContentServer.h"

namespace {

// Differs from EXIT_FAILURE, so that a calling script can tell wrong words or an unreadable script
// from a game that failed.
constexpr int kMisused = 2;

#ifdef MANOR_DEVELOPMENT
constexpr bool kIsDevelopmentBuild = true;
#else
constexpr bool kIsDevelopmentBuild = false;
#endif

int Refuse(const std::string& sentence, int code = EXIT_FAILURE) {
  std::fprintf(stderr, "%s\n", sentence.c_str());
  return code;
}

// Creates the folder, and lets only its owner read it. Ignores errors: if the disk can't be written, the game tells the
// player later.
void KeepFromOthers(const std::filesystem::path& folder) {
  using std::filesystem::perms;
  std::error_code ignored;
  create_directories(folder, ignored);
  // Takes away only the rights of the group and of others, so 755 becomes 700. This also happens
  // to a folder that existed before.
  permissions(folder, perms::group_all | perms::others_all, std::filesystem::perm_options::remove, ignored);
}

// An empty variable counts as one that is not set. With only HOME=/home/me, a release build gets
// /home/me/.local/share/cinnamon-manor.
std::filesystem::path PlayersDataFolder() {
  const char* const shared = std::getenv("XDG_DATA_HOME");
  const char* const home = std::getenv("HOME");
  const bool isShared = shared && *shared;
  if (!isShared && !(home && *home)) {
    throw std::runtime_error("HOME is not set, so there is no place for the player's data. Name a folder with --data.");
  }
  const std::filesystem::path base = isShared ? shared : std::filesystem::path(home) / ".local/share";
  // A development build has its own folder, so trying things out leaves the player's real progress
  // alone.
  const std::filesystem::path folder = base / (kIsDevelopmentBuild ? "cinnamon-manor-dev" : "cinnamon-manor");
  KeepFromOthers(folder);
  return folder;
}

Setup DesktopSetup(const Arguments& arguments, Setup::Drawing drawing) {
  Setup setup = Launch::GameSetup();
  setup.dataFolder = arguments.game.data;
  setup.cloud.documentFile = arguments.game.documents;
  setup.cloud.server = arguments.game.server;
  // Without --seed each start draws a new number. The flag decides and not the value, so "--seed
  // 0" is kept.
  setup.seed = arguments.seedGiven ? arguments.game.seed : std::random_device()();
  setup.device = WithDesktopFacts(arguments.game.device);
  setup.services.openedByShortcut = arguments.shortcut;
  setup.drawing = drawing;
  setup.workers = true;
  // Both are on only in a window; the single offscreen frame does without them.
  setup.sound = setup.watchContent = drawing == Setup::Drawing::Window;
  return setup;
}

int PlayInWindow(const Arguments& arguments) {
  // Declared before the app and so destroyed after it: requests that are forwarded here have a
  // target for as long as the app lives. It stays empty unless the local content is needed.
  std::optional<ContentServer> server;
  App app(DesktopSetup(arguments, Setup::Drawing::Window));
  const GameSettings& settings = GameSettings::Get();
  WindowLoop window(app);
  if (!window.Open(settings.title)) {
    const char* const advice = std::getenv("MANOR_WITHOUT_WINDOW");
    return Refuse(Concat(Screen::Problem(), "\n", advice ? advice : ""));
  }
  // The forwarding has to stand before the first scene begins, so that its requests already go to
  // the right place. A server named by --server wins over the local content.
  if (!arguments.game.server.empty()) {
    FakeWeb::Current().Forward(settings.contentAddress, arguments.game.server);
  } else if (settings.UsesLocalContent()) {
    FakeWeb::Current().Forward(settings.contentAddress, server.emplace().Address());
  }
  // Set before anything is loaded, so the first scene already appears in this language.
  if (!arguments.game.language.empty()) GameSteps::SetLanguage(arguments.game.language);
  if (arguments.game.open.empty()) {
    Launch::Begin();
  } else if (!Scenes::LoadNow(arguments.game.open)) {
    return EXIT_FAILURE;
  }
  window.Run();
  return EXIT_SUCCESS;
}

int DrawFirstFrame(const Arguments& arguments) {
  App app(DesktopSetup(arguments, Setup::Drawing::Offscreen));
  // There is no window loop here, so the screen has to be started by hand before the first step.
  if (!Screen::Start()) return Refuse(Screen::Problem());
  Launch::Begin();
  app.Step();
  return EXIT_SUCCESS;
}

int DriveFromScript(Arguments arguments) {
  // The path is made absolute first, because the parent of a bare name such as "run.txt" would be
  // empty.
  if (!arguments.script.empty()) arguments.game.files = std::filesystem::absolute(arguments.script).parent_path();
  const int input = arguments.script.empty() ? STDIN_FILENO : open(arguments.script.c_str(), O_RDONLY);
  if (input < 0) return Refuse("cannot read " + arguments.script, kMisused);
  return DriveGame(arguments.game, input) ? EXIT_SUCCESS : EXIT_FAILURE;
}

int LetMonkeyPlay(const Arguments& arguments) {
  // Here -1 means two things, no script or one that can't be opened. The next line tells them
  // apart by the script's name.
  const int prelude = arguments.script.empty() ? -1 : open(arguments.script.c_str(), O_RDONLY);
  if (prelude < 0 && !arguments.script.empty()) return Refuse("cannot read " + arguments.script, kMisused);
  // The replay lies beside the data folder and not in it, because a temporary data folder is deleted when the program
  // ends.
  const std::filesystem::path replay =
      Concat(std::filesystem::absolute(arguments.game.data).string(), "-monkey-", arguments.game.seed, ".txt");
  return RunMonkey(arguments.game, arguments.monkeyActions, prelude, replay) ? EXIT_SUCCESS : EXIT_FAILURE;
}

// Throws if --data or --documents name a place that can't be used. Otherwise the player would later look for the data
// there in vain. Doesn't notice a full disk, which the game reports later.
void CheckNamedPlaces(const Game::Options& game) {
  // The error codes don't matter, because the question afterwards is whether the folder is there.
  // One that existed already is fine too.
  std::error_code ignored;
  if (!game.data.empty()) create_directories(game.data, ignored);
  if (!game.data.empty() && !is_directory(game.data, ignored))
    throw std::runtime_error(Concat("--data ", game.data.native(), ": there is no such folder, and none can be made"));
  try {
    // Opens the file and closes it at once, as the object ends with this statement. Only the
    // exception is of interest.
    if (!game.documents.empty()) const Sqlite trial(game.documents, Sqlite::Access::Shared);
  } catch (const Sqlite::Error& error) {
    throw std::runtime_error(Concat("--documents ", game.documents.native(), ": ", error.what()));
  }
}

int Run(Arguments arguments) {
  using enum Arguments::Task;
  if (kIsDevelopmentBuild) System::SetDevelopmentBuild(true);
  // Comes before a folder is chosen below, so it judges only places that the user has named.
  CheckNamedPlaces(arguments.game);
  // Lives until Run returns, so the folder outlasts the game that uses it. Declared inside the
  // branch below, it would be gone before the game starts.
  std::optional<TempFolder> freshData;
  // Only a game in a window uses the player's own data. The other tasks start from a fresh folder
  // and leave no trace in it.
  if (arguments.game.data.empty())
    arguments.game.data = arguments.task == Play ? PlayersDataFolder() : freshData.emplace().Path();
  // Games that share a cloud must count as different devices, so each one is named after its data folder.
  if (!arguments.game.documents.empty()) arguments.game.device.id = std::filesystem::absolute(arguments.game.data);
  // Needs the data folder from above. With both --documents and --server, this name replaces the
  // one made from the path.
  if (!arguments.game.server.empty()) arguments.game.device.id = ServerAccounts::DeviceIdIn(arguments.game.data);
  if (arguments.task == Monkey) return LetMonkeyPlay(arguments);
  if (arguments.task == Drive) return DriveFromScript(arguments);
  return arguments.task == Play ? PlayInWindow(arguments) : DrawFirstFrame(arguments);
}

}  // namespace

int main(int count, char** words) {
  std::string problem;
  // The first word is the program's own name and is left out.
  const std::optional<Arguments> arguments = Arguments::Parse(std::span(words + 1, count - 1), problem);
  if (!arguments) return Refuse(problem + "\n./play --help lists the options.", kMisused);
  try {
    return Run(*arguments);
  } catch (const std::exception& error) {
    return Refuse(error.what());
  }
}
