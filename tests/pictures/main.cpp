/*
 * Reads the command line and then draws the power-up sheet, draws the story, or inspects the
 * screens of the game. For the screens, main makes a Series per device and language, which shows
 * each state in a child process and gathers what is wrong with it. The children leave their
 * findings in a temporary folder, and the parent reads them once all have ended. The exit code is
 * 0 if nothing was found, 1 after blemishes or a failed drawing, and 2 if the request makes no
 * sense.
 */
#include <cstdio>
#include <deque>
#include <fstream>
#include <thread>

#include "engine/draw/Screen.h"
#include "engine/files/TempFolder.h"
#include "engine/objects/Strings.h"
#include "tests/pictures/PowerUpSheet.h"
#include "tests/pictures/Sheet.h"
#include "tests/pictures/StorySheets.h"
#include "tests/support/ChildProcess.h"
#include "tools/driver/Screens.h"

namespace {

// The initial values are what a run without any words does.
struct Wishes {
  std::string name;
  std::vector<std::string> devices{"phone", "long", "tablet"};
  std::vector<std::string> languages{"en"};
  // hardware_concurrency may return 0 if the number is unknown, and 1 / 2 is 0 too, so at least
  // one job is enforced. With 16 threads there are 8 jobs.
  size_t jobs = std::max(1u, std::thread::hardware_concurrency() / 2);
  bool draws = true;
  bool tellsStory = false;
};

// Returns the language codes in a word such as "fr,it" or "all". Returns nothing if one of them is unknown.
std::vector<std::string> LanguagesIn(const std::string& word) {
  const std::filesystem::path folder = Setup::ProjectFolder() / "content/languages";
  const auto isLanguage = [&](const std::string& code) { return exists(folder / code / "language.json"); };
  std::vector<std::string> codes = Strings::Split(word, ',');
  if (word == "all") {
    codes.clear();
    for (const auto& entry : std::filesystem::directory_iterator(folder)) codes.push_back(entry.path().filename());
    std::ranges::sort(codes);
  }
  // A single unknown code makes the whole result empty, so callers can tell a list of languages
  // from any other word. With "all", each entry of the folder has to hold a language.json as well.
  return std::ranges::all_of(codes, isLanguage) ? codes : std::vector<std::string>();
}

// Fills `problem` only when it returns nothing. If a kind of word occurs twice, the later one
// counts.
std::optional<Wishes> ReadWishes(std::span<char*> words, std::string& problem) {
  Wishes wishes;
  for (size_t i = 0; i < words.size(); ++i) {
    const std::string word = words[i];
    // Languages are tried first, because a word without a dash would otherwise be taken as a name:
    // "fr" chooses a language if there is one of that code, and any other such word chooses
    // screens.
    if (std::vector<std::string> languages = LanguagesIn(word); !languages.empty()) {
      wishes.languages = std::move(languages);
      continue;
    }
    if (!word.starts_with('-')) {
      wishes.name = word;
      continue;
    }
    if (word == "--list") {
      wishes.draws = false;
      continue;
    }
    if (word == "--story") {
      wishes.tellsStory = true;
      continue;
    }
    // The options from here on take a value, so this steps to the next word. An unknown option
    // gets this message if it is the last word, and the one further down if another word follows.
    if (++i == words.size()) return problem = Concat("\"", word, "\" is no option, or lacks its value"), std::nullopt;
    if (word == "--device") {
      wishes.devices = Strings::Split(words[i], ',');
    } else if (word == "--language") {
      wishes.languages = LanguagesIn(words[i]);
    } else if (word == "--jobs") {
      // "--jobs 0" becomes 1, because the loops that limit the children need room for at least
      // one.
      wishes.jobs = std::max(1, Json::Node(words[i]).Int());
    } else {
      return problem = Concat("there is no option \"", word, "\""), std::nullopt;
    }
    // Only "--language" with an unknown code can have emptied the list.
    if (wishes.languages.empty()) return problem = Concat("\"", words[i], "\" is no language"), std::nullopt;
  }
  // Series and main dereference the result of Device::Named without looking, so unknown names have
  // to be stopped here.
  for (const std::string& name : wishes.devices) {
    if (!Device::Named(name)) return problem = Concat("there is no device \"", name, "\""), std::nullopt;
  }
  return wishes;
}

std::filesystem::path PicturesFolder() { return Setup::ProjectFolder() / "build" / "pictures"; }

// The pictures of all states of the game, on one device and in one language, and the sheets with them.
class Series {
 public:
  // `name` is the first member and so is put together before the two strings are moved away. If it
  // were declared after them, it would be built from strings already moved from. An example is
  // "phone-en".
  Series(std::string device, std::string language, bool draws)
      : name(device + "-" + language), device(std::move(device)), language(std::move(language)), draws(draws) {}

  // Inspects every state, at most `jobs` of them at the same time, and draws the sheets. Returns all blemishes.
  std::vector<std::string> Go(const std::vector<Screens::State>& states, size_t jobs) {
    std::deque<ChildProcess> running;
    for (const Screens::State& state : states) {
      if (running.size() == jobs) {
        running.front().Wait();
        running.pop_front();
      }
      // The exit code doesn't matter here, since Inspect reports through its note.
      running.emplace_back([&] { return Inspect(state); });
    }
    for (ChildProcess& child : running) child.Wait();

    std::vector<std::string> all;
    std::vector<Sheet::Tile> tiles;
    for (const Screens::State& state : states) {
      std::vector<std::string> found = Strings::Split(notes.Read(FileName(state)), '\n');
      // Inspect writes kDone as the very last line, so a note without it means that the child
      // ended early.
      if (found.back() != kDone) found.insert(found.begin(), "the game has crashed");
      // Takes off the mark, which is no blemish. After a crash there are at least two entries, so
      // the message in front remains.
      found.pop_back();
      for (const std::string& line : found) all.push_back(Concat(name, " ", state.name, ": ", line));
      tiles.push_back({state.name, FileOf(state), int(found.size())});
    }
    // The sheets, such as "phone-en-1.png", lie beside the folder "phone-en" with the single
    // pictures.
    if (draws) Sheet::DrawAll(tiles, *Device::Named(device), PicturesFolder() / name);
    return all;
  }

 private:
  static constexpr std::string_view kDone = "done";

  // A slash would lead into a subfolder, so "a/b" becomes "a-b". Two states must not differ in
  // that character alone, or they would share a picture and a note.
  static std::string FileName(const Screens::State& state) { return Strings::Replace(state.name, "/", "-"); }
  std::filesystem::path FileOf(const Screens::State& state) const {
    return PicturesFolder() / name / (FileName(state) + ".png");
  }

  // Runs in a child process. An exception becomes a blemish like any other, and the picture is
  // still taken, as it shows where the state got stuck.
  int Inspect(const Screens::State& state) const {
    const TempFolder data;
    Game game({.data = data.Path(), .device = *Device::Named(device), .language = language});
    std::vector<std::string> found;
    try {
      Screens::Show(game, state);
      found = Screens::Inspect(state);
    } catch (const std::exception& failure) {
      found.emplace_back(failure.what());
    }
    if (draws) Fault::Guard("picture", state.name, [&] { game.SavePicture(FileOf(state)); });
    // Comes after the picture, so that a fault while saving it is reported too.
    for (const std::string& fault : Fault::Take()) found.push_back("fault: " + fault);
    found.emplace_back(kDone);
    // The note is written in one go at the end: if the game crashes before, nothing of it exists
    // and Go notices.
    notes.Write(FileName(state), Strings::Join(found, "\n"));
    return 0;
  }

  std::string name;
  std::string device;
  std::string language;
  bool draws;
  TempFolder notes;
};

}  // namespace

int main(int count, char** words) {
  // Works only as the first word, with an optional name after it. ReadWishes doesn't know this
  // option.
  if (count > 1 && words[1] == std::string_view("--power-ups")) {
    return DrawPowerUpSheet(count > 2 ? words[2] : "", PicturesFolder() / "power-ups.png") ? 0 : 1;
  }
  std::string problem;
  const std::optional<Wishes> wishes = ReadWishes(std::span(words + 1, count - 1), problem);
  if (!wishes) return std::fprintf(stderr, "%s\n./test --help lists the options.\n", problem.c_str()), 2;
  if (wishes->tellsStory) {
    // The story is drawn for one device and one language, the first of each list.
    const Device device = *Device::Named(wishes->devices.front());
    const std::string& language = wishes->languages.front();
    return DrawStorySheets(wishes->name, device, language, wishes->jobs, PicturesFolder() / "story") ? 0 : 1;
  }
  std::vector<Screens::State> states = Screens::All();
  // A name such as "a,b" keeps the states that contain "a" or "b".
  std::erase_if(states, [&](const Screens::State& state) {
    return std::ranges::none_of(Strings::Split(wishes->name, ','),
                                [&](const std::string& part) { return state.name.find(part) != part.npos; });
  });
  // A mistyped language ends up as a name in ReadWishes, so the message mentions both meanings.
  if (states.empty())
    return std::fprintf(stderr, "\"%s\" is no language, and no screen has it in its name\n", wishes->name.c_str()), 2;

  std::string list;
  for (const std::string& device : wishes->devices) {
    for (const std::string& language : wishes->languages) {
      // Go returns its list by value, so the loop doesn't depend on the temporary Series.
      for (const std::string& line : Series(device, language, wishes->draws).Go(states, wishes->jobs))
        list += line + "\n";
    }
  }
  // With "--list" no picture is saved, so the folder may not exist yet, and ofstream wouldn't
  // create it.
  create_directories(PicturesFolder());
  std::ofstream(PicturesFolder() / "blemishes.txt") << list;
  // Each blemish is one line of the list, so counting the line ends counts the blemishes.
  std::printf("%s%zu screens%s; %zu blemishes\n", list.c_str(), states.size(),
              wishes->draws ? ", each also at full size in build/pictures/<device>-<language>/" : "",
              size_t(std::ranges::count(list, '\n')));
  return list.empty() ? 0 : 1;
}
