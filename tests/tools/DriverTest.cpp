/*
 * Tests the command driver from outside: a script goes in through a file descriptor, and the
 * answers come back on standard output, where they are compared line by line. Several tests go
 * through Drive, which runs a script on the scene "Practice" with a data folder of its own. That
 * scene's component keeps its counts in the preferences, so a script can read them with `get` even
 * after the game was killed. The last two tests use no script: they start the game through Play,
 * to check the finder of blemishes and the way a failure inside a play reaches the test.
 */
#include <fcntl.h>
#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "tests/driver/Play.h"
#include "tools/driver/Blemishes.h"
#include "tools/driver/Session.h"

namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;
using testing::UnorderedElementsAre;

// A component of the scene "Practice". Counts in the preferences how often its button was tapped, and how often the
// game has ended properly.
class Practice final : public Component {
 public:
  static void Describe(Description<Practice>& type) {
    type.Field("count", &Practice::count).Call("Add", &Practice::Add);
  }

  // Changes only the preference. OnUpdate writes the label from it, so the label also follows a
  // value that a script sets.
  void Add() { Preferences::SetInt("taps", Preferences::GetInt("taps") + 1); }
  void OnUpdate() override { count->SetText(Concat("Taps: ", Preferences::GetInt("taps"))); }
  void OnLowMemory() override { Preferences::SetInt("asked", 1); }
  // A kill must not come through here, so the stored count tells a proper end from a kill.
  void OnQuit() override { Preferences::SetInt("goodbyes", Preferences::GetInt("goodbyes") + 1); }

 private:
  Ref<Text> count;
};
REGISTER(Practice);

void AddPractice(Setup& setup) { setup.content.push_back(Setup::ProjectFolder() / "tests/data/driver"); }

struct Transcript {
  bool allOk;
  std::string whole;
  std::vector<std::string> answers;
};

// Runs the script in a game whose data, script and pictures share one temporary folder. The folder
// object lives only as long as this call, so tests compare the paths in the answers but don't open
// the files.
Transcript Drive(std::string_view script, std::string language = "") {
  const TempFolder folder;
  folder.Write("script", script);
  const int input = open((folder.Path() / "script").c_str(), O_RDONLY);
  testing::internal::CaptureStdout();
  // DriveGame sets only `allOk`. The other two members start empty and are filled once the capture
  // has ended.
  Transcript transcript{DriveGame({.data = folder.Path() / "data",
                                   .open = "Practice",
                                   .language = language,
                                   .files = folder.Path(),
                                   .adjust = AddPractice},
                                  input)};
  transcript.whole = testing::internal::GetCapturedStdout();
  close(input);
  transcript.answers = Strings::Split(transcript.whole, '\n');
  // Further lines of an answer are indented. Without them one line is left for each command, and
  // the tests rely on that when they compare by position.
  std::erase_if(transcript.answers, [](const std::string& line) { return line.empty() || line.starts_with(' '); });
  return transcript;
}

// The button is named in three ways: by its object, by its caption and by a point. Its box starts
// at 810,480 and measures 300x120, so 960,540 is its centre and the count reaches 3. The line with
// "#" gets no answer, which leaves ten. The second `clock` still says 15:00, so the added hours
// outlive both the kill and the restart.
TEST(Driver, KillKeepsTheLastFrameButSaysNoGoodbyeAndTheClockCarriesOver) {
  const Transcript run = Drive(R"(tap add
    tap "One more"
    # the middle of the screen
    tap 960,540
    clock +3h
    kill
    wait "Taps: 3"
    get goodbyes
    restart
    get goodbyes
    clock)");
  EXPECT_THAT(run.answers,
              ElementsAre("ok", "ok", "ok", StartsWith("ok 2026-03-04 15:00"), "ok", StartsWith("ok"),
                          StartsWith("no nothing is stored"), "ok", "ok 1", StartsWith("ok 2026-03-04 15:00")));
  // One refusal is enough to make this false: the first `get goodbyes` finds nothing stored, as
  // the kill skipped OnQuit.
  EXPECT_FALSE(run.allOk);
}

TEST(Driver, LowMemoryIsHeardAndARelativePictureLiesInTheScriptsFolder) {
  const Transcript run = Drive("low-memory\nget asked\nshot here.png\nmove\n");
  EXPECT_THAT(run.answers, ElementsAre("ok", "ok 1", AllOf(StartsWith("ok /"), testing::EndsWith("/here.png")),
                                       "no the board takes no move"));
}

TEST(Driver, TheFirstLevelPlaysByItselfAndLeavesItsPictures) {
  const TempFolder folder;
  const int input = open((Setup::ProjectFolder() / "tools/driver/first-level.txt").c_str(), O_RDONLY);
  testing::internal::CaptureStdout();
  // The folder for files copies the script's place in the project, tools/driver, but below the
  // temporary folder. So the pictures land in build/first-level there, and not in the project.
  const bool allOk = DriveGame({.data = folder.Path() / "data", .files = folder.Path() / "tools/driver"}, input);
  const std::string said = testing::internal::GetCapturedStdout();
  close(input);
  EXPECT_TRUE(allOk) << said;
  for (const char* const name : {"1-board", "2-match", "3-won", "4-home"})
    EXPECT_THAT(said, HasSubstr(Concat("ok ", (folder.Path() / "build/first-level" / name).native(), ".png\n")));
}

TEST(Driver, WhoEndsTheSessionEndsTheGame) {
  const TempFolder folder;
  // Nothing is ever written to `lives`. It only shows, by its end of file, that each process with
  // the writing end open has ended.
  int lives[2];
  int commands[2];
  ASSERT_TRUE(pipe(lives) == 0 && pipe(commands) == 0);
  const pid_t session = fork();
  if (session == 0) {
    DriveGame({.data = folder.Path() / "data", .open = "Practice", .files = folder.Path(), .adjust = AddPractice},
              commands[0]);
    // Leaves at once, or the forked process would go on with the remaining tests as a second test
    // run.
    _exit(0);
  }
  // The test's own copy of the writing end must go, or the `read` below would wait forever.
  close(lives[1]);
  EXPECT_EQ(write(commands[1], "shot up.png\n", 12), 12);
  // The picture proves that the game is running before its session is ended. The wait is at most
  // 100 times 0.1 s, so about 10 s.
  for (int tenth = 0; tenth < 100 && !std::filesystem::exists(folder.Path() / "up.png"); ++tenth) usleep(100'000);
  kill(session, SIGTERM);
  waitpid(session, nullptr, 0);
  // The game's process has the other end of this pipe open. So `read` waits until the game has ended, and then returns
  // 0.
  char nothing = 0;
  EXPECT_EQ(read(lives[0], &nothing, 1), 0);
}

TEST(Driver, RefusalsSayWhy) {
  const std::pair<std::string, std::string> cases[] = {
      {"tap hidden", "canvas/blanket lies over it"},
      {"tap nothing", "nothing like it is on the screen"},
      {"tap count", "it takes no touches"},
      {"tap 5000,1", "off the screen"},
      {"wait gone #add 2", "not within 2.0 s"},
      {"dance", "the verbs are: "},
      {"set Levl 5", "there is no key \"Levl\"; did you mean \"Level\"? \"set new Levl ..\""},
      {"operate Button", "expected \"Type.Op"},
      {"operate Slider.SetValue", "no Slider is running here"},
      {"sleep long", "usage: sleep SECONDS"},
      {"type \"open", "a quote is not closed"},
  };
  std::string script;
  for (const auto& [command, reason] : cases) script += command + "\n";
  const Transcript run = Drive(script);
  // Has to be an ASSERT, since the loop below uses the index of a case for the answers too.
  ASSERT_EQ(run.answers.size(), std::size(cases)) << run.whole;
  for (size_t i = 0; i < std::size(cases); ++i)
    EXPECT_THAT(run.answers[i], AllOf(StartsWith("no "), HasSubstr(cases[i].second)));
  // No case sends `look`, so it is a refusal that brings this line along.
  EXPECT_THAT(run.whole, HasSubstr("Practice (active)"));
  EXPECT_THAT(Drive("look", "xx").whole, HasSubstr("there is no language \"xx\""));
}

TEST(Driver, LookTellsWhatCanBePressedAndSetKeepsTheForm) {
  // 41 is stored as a number and "7", with its quotes, as a text. The pause gives OnUpdate a frame
  // to show the new count before `look`.
  const Transcript run = Drive("set taps 41\nset name \"7\"\nsleep 0.1\nlook\nget name\n");
  EXPECT_TRUE(run.allOk) << run.whole;
  EXPECT_THAT(run.whole, HasSubstr("canvas/add  Button  \"One more\"  810,480 300x120  can be pressed\n"));
  // The line break right after the size matters: it proves that "can be pressed" is missing for
  // the covered button.
  EXPECT_THAT(run.whole, HasSubstr("canvas/hidden  Button  310,480 300x120\n"));
  EXPECT_THAT(run.whole, HasSubstr("\"Taps: 41\""));
  EXPECT_EQ(run.answers.back(), "ok \"7\"");
}

TEST(Driver, FindsEveryKindOfBlemish) {
  Play({.device = Device::LongPhone(), .open = "Practice", .adjust = AddPractice}, [](Game& game) {
    game.UntilQuiet();
    // A seventh finding would fail too, so whoever changes the scene must keep it at these six.
    EXPECT_THAT(FindBlemishes(),
                UnorderedElementsAre(HasSubstr("tiny: is too small"), HasSubstr("a box\" is cut"),
                                     HasSubstr("\"Below\" lies under"), HasSubstr("\"Veiled\" is hidden in part by"),
                                     HasSubstr("\"A cat\" has a line with a single letter"),
                                     HasSubstr("edge\" is outside the safe area")));
  });
}

TEST(Driver, WhatFailsInAPlayFailsTheTestEvenWhenTheGameIsKilled) {
  const auto practise = [](const std::function<void(Game&)>& body) {
    Play({.open = "Practice", .adjust = AddPractice}, body);
  };
  // The failure is recorded before the kill and has to be handed on to the test in spite of it.
  const auto failAndKill = [](Game& game) {
    ADD_FAILURE() << "before the kill";
    game.Kill();
  };
  EXPECT_NONFATAL_FAILURE(practise(failAndKill), "before the kill");
  EXPECT_NONFATAL_FAILURE(practise([](Game&) { Fault::Report("ours"); }), "fault: ours");
  // Even `_exit` in the body doesn't end the test program. Play reports it as a failure.
  EXPECT_NONFATAL_FAILURE(practise([](Game&) { _exit(3); }), "crashed");
}

}  // namespace
