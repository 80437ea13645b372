#include <ebur128.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <limits>
#include <memory>
#include <numbers>
#include <ranges>

#include "engine/audio/Audio.h"
#include "engine/audio/Feed.h"
#include "engine/audio/Samples.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Game.h"

namespace {

constexpr int kStereo = 2;
constexpr int kBlockFrames = Feed::kRate / 10;
constexpr double kBlockSeconds = 0.1;
constexpr double kQuiet = -60;
constexpr float kFullScale = 32768;
constexpr int kFirstLevel = 21;
constexpr int kLevels = 10;
constexpr double kListenedSeconds = 60;
// The film's music is measured for this time. After it people talk, and the music gets quieter.
constexpr double kFilmSeconds = 18;
constexpr double kEndScreenSeconds = 15;

using Tape = std::vector<float>;

struct LoudnessMeter {
  explicit LoudnessMeter(int channels = kStereo)
      : state(ebur128_init(channels, Feed::kRate, EBUR128_MODE_I | EBUR128_MODE_M)) {}
  LoudnessMeter(const LoudnessMeter&) = delete;
  LoudnessMeter& operator=(const LoudnessMeter&) = delete;
  ~LoudnessMeter() { ebur128_destroy(&state); }

  void Add(const Tape& samples) {
    for (size_t at = 0; at + kBlockFrames * kStereo <= samples.size(); at += kBlockFrames * kStereo) {
      ebur128_add_frames_float(state, samples.data() + at, kBlockFrames);
      double now = kQuiet;
      ebur128_loudness_momentary(state, &now);
      loudest = std::max(loudest, now);
      silence = now > kQuiet ? 0 : silence + kBlockSeconds;
      longestSilence = std::max(longestSilence, silence);
    }
  }

  double Overall() const {
    double loudness = 0;
    ebur128_loudness_global(state, &loudness);
    return loudness;
  }

  ebur128_state* state;
  double loudest = -std::numeric_limits<double>::infinity();
  double longestSilence = 0;

 private:
  double silence = 0;
};

// The results, in LUFS and seconds. The process that runs the game sends them to its parent.
struct Heard {
  double home = 0;
  double film = 0;
  double play = 0;
  double loudestMoment = 0;
  double longestSilence = 0;
};

// Runs the game for this time and measures what is heard. Empties the tape.
void Listen(Game& game, Tape& tape, LoudnessMeter& meter, double seconds) {
  game.Advance(seconds);
  meter.Add(tape);
  tape.clear();
}

// Measures a level from the board's first frame on. The end screen has a meter of its own, because only its silences
// count.
void HearLevel(Game& game, Tape& tape, int level, LoudnessMeter& play, LoudnessMeter& endScreen) {
  GameSteps::EnterLevel(game, level);
  game.Until("the board stands", BoardSight::HasBoard, 40);
  tape.clear();
  const bool won = AutoPlay::PlayLevel(game);
  game.Until("the end screen", [&] { return game.IsPopupOpen(won ? "LevelSuccessPopup" : "OutOfMovePopUp"); }, 60);
  play.Add(tape);
  tape.clear();
  Listen(game, tape, endScreen, kEndScreenSeconds);
}

// Measures the opening film, which plays at the first visit to the manor.
void HearFilm(Game& game, Heard& heard) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 2);
  game.Prefs().Set("LanguageSelect", 1);
  game.Prefs().Set(DBKeys::GameStartFirstTime2, DBKeys::GameStartFirstTime2);
  game.Step();
  Tape& tape = *Audio::Record();
  GameSteps::PassStartScreen(game);
  game.Until("the film plays", [] { return Audio::IsPlaying("music/film"); }, 60);
  tape.clear();
  LoudnessMeter film;
  Listen(game, tape, film, kFilmSeconds);
  LoudnessMeter talk;
  Listen(game, tape, talk, kListenedSeconds - kFilmSeconds);
  heard.film = film.Overall();
  heard.longestSilence = std::max(film.longestSilence, talk.longestSilence);
}

void HearHomeAndLevels(Game& game, Heard& heard) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", kFirstLevel);
  game.Step();
  Tape& tape = *Audio::Record();
  GameSteps::GoHome(game);
  game.Advance(2);
  tape.clear();
  LoudnessMeter home;
  Listen(game, tape, home, kListenedSeconds);

  LoudnessMeter play;
  LoudnessMeter ends;
  for (int level = kFirstLevel; level < kFirstLevel + kLevels; ++level) HearLevel(game, tape, level, play, ends);
  heard.home = home.Overall();
  heard.play = play.Overall();
  heard.loudestMoment = play.loudest;
  heard.longestSilence = std::max(home.longestSilence, ends.longestSilence);
}

// Runs `hear` in a process of its own, because a process can have only one Game. Returns nothing if the game has
// failed.
std::optional<Heard> InChild(void (*hear)(Game&, Heard&)) {
  int ends[2];
  if (pipe(ends) != 0) return std::nullopt;
  const auto data = std::filesystem::temp_directory_path() / Concat("manor-bench-sound-", getpid());
  std::filesystem::create_directories(data);
  Heard heard;
  const pid_t child = fork();
  if (child == 0) {
    try {
      Game game({.data = data});
      game.SetUtc({2027, 3, 4, 12, 0, 0, DateTime::Kind::Utc});
      hear(game, heard);
      if (const auto faults = Fault::Take(); !faults.empty()) throw DriverFailure(faults.front());
      _exit(write(ends[1], &heard, sizeof heard) < 0);
    } catch (const DriverFailure& failure) {
      std::fprintf(stderr, "%s\n", failure.what());
      _exit(1);
    }
  }
  close(ends[1]);
  const bool hasAnswered = read(ends[0], &heard, sizeof heard) == ssize_t(sizeof heard);
  close(ends[0]);
  if (child > 0) waitpid(child, nullptr, 0);
  std::filesystem::remove_all(data);
  return hasAnswered ? std::optional(heard) : std::nullopt;
}

// Returns the samples of a sound's file, left and right in turn.
Tape Decode(const std::string& name) {
  auto reader = Samples::Stream(ContentFiles::Read("sounds/" + name + ".ogg").value_or(""));
  if (!reader) return {};
  Tape tape;
  const int channels = reader->channels;
  for (auto block = reader->NextBlock(); !block.empty(); block = reader->NextBlock()) {
    for (size_t at = 0; at < block.size(); at += size_t(channels)) {
      tape.push_back(float(block[at]) / kFullScale);
      tape.push_back(float(block[at + size_t(channels) - 1]) / kFullScale);
    }
  }
  return tape;
}

// Removes what a phone's speaker hardly plays, everything below 450 Hz. Uses two Butterworth filters in a row.
void KeepWhatAPhonePlays(Tape& tape) {
  constexpr double kPhoneHertz = 450;
  const double angle = 2 * std::numbers::pi * kPhoneHertz / Feed::kRate;
  const double alpha = std::sin(angle) / std::numbers::sqrt2;
  const double a0 = 1 + alpha, a1 = -2 * std::cos(angle) / a0, a2 = (1 - alpha) / a0;
  const double b0 = (1 + std::cos(angle)) / 2 / a0;
  for (int pass = 0; pass < 2; ++pass) {
    for (size_t side = 0; side < kStereo; ++side) {
      double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
      for (size_t at = side; at < tape.size(); at += kStereo) {
        const double x = tape[at];
        const double y = b0 * (x - 2 * x1 + x2) - a1 * y1 - a2 * y2;
        x2 = std::exchange(x1, x);
        y2 = std::exchange(y1, y);
        tape[at] = float(y);
      }
    }
  }
}

// Returns how loud the sound is on a phone in its loudest fifth of a second, in LUFS.
double PhoneLevel(const std::string& name) {
  constexpr unsigned long kWindow = 200;
  Tape tape = Decode(name);
  KeepWhatAPhonePlays(tape);
  tape.resize(tape.size() + Feed::kRate / 2 * kStereo);
  LoudnessMeter meter;
  double loudest = -std::numeric_limits<double>::infinity();
  constexpr size_t kStep = Feed::kRate / 50 * kStereo;
  for (size_t at = 0; at + kStep <= tape.size(); at += kStep) {
    ebur128_add_frames_float(meter.state, tape.data() + at, kStep / kStereo);
    double now = 0;
    if (ebur128_loudness_window(meter.state, kWindow, &now) == EBUR128_SUCCESS) loudest = std::max(loudest, now);
  }
  return loudest;
}

// Counts the power-ups that sound quieter on a phone than the next smaller one.
Figure PowerUpsOutOfOrder() {
  constexpr const char* kBySize[] = {
      "board/rocket",           "board/bomb",           "board/pair-rocket-rocket",
      "board/pair-rocket-bomb", "board/pair-bomb-bomb", "board/pair-multicolour-multicolour"};
  Figure figure{.name = "power-ups louder than a greater one, on a phone", .value = 0, .limit = 0};
  double last = -std::numeric_limits<double>::infinity();
  for (const char* const name : kBySize) {
    const double level = PhoneLevel(name);
    if (level < last) ++*figure.value;
    last = level;
    figure.note += Concat(figure.note.empty() ? "" : ", ", Rounded(level));
  }
  return figure;
}

// Returns two figures: the longest silence at the start of an effect, and the number of sounds that clip or are
// completely silent.
Figures FaultsOfFiles() {
  constexpr float kHeard = 0.1f;
  Figure start{.name = "the latest start of an effect", .value = 0, .limit = 2, .unit = "ms"};
  Figure clipped{.name = "sounds that clip", .value = 0, .limit = 0};
  for (const SoundClipPtr& clip : Assets::LoadAll<SoundClip>("")) {
    const Tape tape = Decode(clip->name);
    const auto size = [](float sample) { return std::abs(sample); };
    const float peak = tape.empty() ? 0 : std::ranges::max(tape | std::views::transform(size));
    if (peak >= 1 || peak == 0) {
      ++*clipped.value;
      clipped.note = clip->name;
    }
    if (clip->loop || clip->IsMusic()) continue;
    const auto first = std::ranges::find_if(tape, [&](float sample) { return size(sample) >= kHeard * peak; });
    const double milliseconds = double(first - tape.begin()) / kStereo / Feed::kRate * 1000;
    if (milliseconds <= *start.value) continue;
    start.value = milliseconds;
    start.note = clip->name;
  }
  return {start, clipped};
}

}  // namespace

Figures MeasureSound() {
  const std::optional<Heard> film = InChild(HearFilm);
  const std::optional<Heard> game = InChild(HearHomeAndLevels);
  Figure moment{.name = "the loudest moment of ten levels", .limit = -8, .unit = "LUFS"};
  Figure spread{.name = "home, film and play apart", .limit = 3, .unit = "dB"};
  Figure silence{.name = "the longest silence where there is music", .limit = 1, .unit = "s"};
  if (film && game) {
    const auto [quietest, loudest] = std::minmax({game->home, film->film, game->play});
    moment.value = game->loudestMoment;
    spread.value = loudest - quietest;
    spread.note = Concat(Rounded(game->home), ", ", Rounded(film->film), " and ", Rounded(game->play), " LUFS");
    silence.value = std::max(film->longestSilence, game->longestSilence);
  }
  const Bench bench(Setup::Drawing::Off);
  Figures figures{moment, spread, silence, PowerUpsOutOfOrder()};
  std::ranges::move(FaultsOfFiles(), std::back_inserter(figures));
  return figures;
}
