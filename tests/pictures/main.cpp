#include <cstdio>
#include <deque>
#include <fstream>
#include <thread>

#include "engine/draw/Screen.h"
#include "engine/files/TempFolder.h"
#include "engine/objects/Strings.h"
#include "tests/pictures/PowerUpSheet.h"
#include "tests/pictures/Sheet.h"
#include "tests/support/ChildProcess.h"
#include "tools/driver/Blemishes.h"
#include "tools/driver/Screens.h"

namespace {

constexpr char kUsage[] =
    "usage: ./test --pictures [NAME] [--device phone,long,tablet] [--language en,de] [--jobs N]\n"
    "       ./test --pictures --power-ups [NAME]\n";

struct Wishes {
  std::string name;
  std::vector<std::string> devices{"phone", "long", "tablet"};
  std::vector<std::string> languages{"en"};
  size_t jobs = std::max(1u, std::thread::hardware_concurrency() / 2);
};

std::optional<Wishes> ReadWishes(std::span<char*> words) {
  Wishes wishes;
  for (size_t i = 0; i < words.size(); ++i) {
    const std::string word = words[i];
    if (!word.starts_with('-')) {
      wishes.name = word;
      continue;
    }
    if (++i == words.size()) return std::nullopt;
    if (word == "--device") {
      wishes.devices = Strings::Split(words[i], ',');
    } else if (word == "--language") {
      wishes.languages = Strings::Split(words[i], ',');
    } else if (word == "--jobs") {
      wishes.jobs = std::max(1, Json::Node(words[i]).Int());
    } else {
      return std::nullopt;
    }
  }
  const bool known =
      std::ranges::all_of(wishes.devices, [](const auto& name) { return Device::Named(name).has_value(); });
  return known ? std::optional(wishes) : std::nullopt;
}

std::filesystem::path PicturesFolder() { return Setup::ProjectFolder() / "build" / "pictures"; }

// One device in one language: the pictures of all states, then their sheets.
class Series {
 public:
  Series(std::string device, std::string language)
      : name(device + "-" + language), device(std::move(device)), language(std::move(language)) {}

  // Gives the blemishes, a line each.
  std::vector<std::string> Draw(const std::vector<Screens::State>& states, size_t jobs) {
    std::deque<ChildProcess> running;
    for (const Screens::State& state : states) {
      if (running.size() == jobs) {
        running.front().Wait();
        running.pop_front();
      }
      running.emplace_back([&] { return Photograph(state); });
    }
    for (ChildProcess& child : running) child.Wait();

    std::vector<std::string> all;
    std::vector<Sheet::Tile> tiles;
    for (const Screens::State& state : states) {
      std::vector<std::string> found = Strings::Split(notes.Read(FileName(state)), '\n');
      if (found.back() != kDone) found.insert(found.begin(), "the game has crashed");
      found.pop_back();
      for (const std::string& line : found) all.push_back(Concat(name, " ", state.name, ": ", line));
      tiles.push_back({state.name, FileOf(state), int(found.size())});
    }
    DrawSheets(tiles);
    return all;
  }

 private:
  static constexpr std::string_view kDone = "done";

  static std::string FileName(const Screens::State& state) { return Strings::Replace(state.name, "/", "-"); }
  std::filesystem::path FileOf(const Screens::State& state) const {
    return PicturesFolder() / name / (FileName(state) + ".png");
  }

  int Photograph(const Screens::State& state) const {
    const TempFolder data;
    Game game({.data = data.Path(), .device = *Device::Named(device), .language = language});
    std::vector<std::string> found;
    try {
      Screens::Show(game, state);
      found = FindBlemishes();
    } catch (const std::exception& failure) {
      found.emplace_back(failure.what());
    }
    Fault::Guard("picture", state.name, [&] { game.SavePicture(FileOf(state)); });
    for (const std::string& fault : Fault::Take()) found.push_back("fault: " + fault);
    found.emplace_back(kDone);
    notes.Write(FileName(state), Strings::Join(found, "\n"));
    return 0;
  }

  void DrawSheets(std::span<const Sheet::Tile> tiles) const {
    for (size_t first = 0; first < tiles.size(); first += Sheet::kTiles) {
      const std::filesystem::path file = PicturesFolder() / Concat(name, "-", first / Sheet::kTiles + 1, ".png");
      const auto some = tiles.subspan(first, std::min(Sheet::kTiles, tiles.size() - first));
      ChildProcess child([&] { return Sheet::Draw(some, *Device::Named(device), file) ? 0 : 1; });
      std::printf("%s %s\n", child.Wait() == 0 ? "drawn:" : "not drawn:", file.c_str());
      std::fflush(stdout);
    }
  }

  std::string name;
  std::string device;
  std::string language;
  TempFolder notes;
};

}  // namespace

int main(int count, char** words) {
  if (count > 1 && words[1] == std::string_view("--power-ups")) {
    return DrawPowerUpSheet(count > 2 ? words[2] : "", PicturesFolder() / "power-ups.png") ? 0 : 1;
  }
  const std::optional<Wishes> wishes = ReadWishes(std::span(words + 1, count - 1));
  if (!wishes) return std::fputs(kUsage, stderr), 2;
  std::vector<Screens::State> states = Screens::All();
  std::erase_if(states, [&](const Screens::State& state) {
    return std::ranges::none_of(Strings::Split(wishes->name, ','),
                                [&](const std::string& part) { return state.name.find(part) != part.npos; });
  });
  if (states.empty()) return std::fprintf(stderr, "no screen has \"%s\" in its name\n", wishes->name.c_str()), 2;

  std::string list;
  for (const std::string& device : wishes->devices) {
    for (const std::string& language : wishes->languages) {
      for (const std::string& line : Series(device, language).Draw(states, wishes->jobs)) list += line + "\n";
    }
  }
  std::ofstream(PicturesFolder() / "blemishes.txt") << list;
  std::printf("%s%zu screens, each also at full size in build/pictures/<device>-<language>/; %zu blemishes\n",
              list.c_str(), states.size(), size_t(std::ranges::count(list, '\n')));
  return list.empty() ? 0 : 1;
}
