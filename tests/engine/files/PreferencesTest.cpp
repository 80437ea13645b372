#include "engine/files/Preferences.h"

#include <gmock/gmock.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "tests/support/ChildProcess.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class PreferencesTest : public EngineTest, public Tracked {
 protected:
  PreferencesTest() {
    Log::OnLine.Add(this, [this](LogKind, const std::string& line) { lines.push_back(line); });
  }

  std::vector<std::string> lines;
};

TEST_F(PreferencesTest, EntriesKeepTheirFormAcrossARestart) {
  const std::string text("12\0\xff", 4);
  Preferences::SetInt("old", 1);
  Step();
  Preferences::DeleteAll();
  Preferences::SetInt("int", INT32_MIN);
  Preferences::SetFloat("float", 3);
  Preferences::SetText("text", text);
  Preferences::SetText("empty", {});
  Preferences::SetInt("gone", 1);
  Step();
  Preferences::Delete("gone");
  Restart();

  EXPECT_THAT(Preferences::Keys(), ElementsAre("empty", "float", "int", "text"));
  EXPECT_EQ(Preferences::GetInt("int"), INT32_MIN);
  EXPECT_EQ(Preferences::GetFloat("float"), 3);
  EXPECT_EQ(Preferences::GetText("text"), text);
  EXPECT_EQ(Preferences::GetText("empty", "default"), "");
  EXPECT_EQ(Preferences::GetInt("float", 7), 7);
  EXPECT_EQ(Preferences::GetFloat("int", 7), 7);
  EXPECT_EQ(Preferences::GetText("int", "default"), "default");
}

TEST_F(PreferencesTest, WhatIsSavedOnPauseOutlivesAKillAndAnUnfinishedFrameDoesNot) {
  app.reset();
  ChildProcess([&] {
    app.emplace(setup);
    App::OnPause.Add(this, [] { Preferences::SetInt("paused", 1); });
    app->SetInBackground(true);
    Preferences::SetInt("late", 1);
    return raise(SIGKILL);
  }).Wait();
  Restart();
  EXPECT_THAT(Preferences::Keys(), ElementsAre("paused"));
}

TEST_F(PreferencesTest, NoKillPartsTheChangesOfAFrame) {
  for (int round = 0; round < 6; ++round) {
    app.reset();
    setup.workers = round % 2 == 0;
    ChildProcess child([&] {
      app.emplace(setup);
      for (int frame = 0;; ++frame) {
        Preferences::SetInt("coins", Preferences::GetInt("coins") + 1);
        Preferences::SetText("reason", std::string(20'000, 'x') + Concat(Preferences::GetInt("coins")));
        Step();
        if (frame == 0 && Preferences::Save()) ChildProcess::SayReady();
      }
      return 0;
    });
    ASSERT_TRUE(child.WaitUntilReady());
    std::this_thread::sleep_for(std::chrono::milliseconds(3 * round));
    child.Kill();
    Restart();
    ASSERT_GT(Preferences::GetInt("coins"), round);
    EXPECT_EQ(Preferences::GetText("reason").substr(20'000), Concat(Preferences::GetInt("coins")));
  }
}

TEST_F(PreferencesTest, UnreadableFilesAreKeptBesideTheNewOne) {
  for (const char* rubbish : {"first rubbish", "second rubbish"}) {
    app.reset();
    data.Write(Preferences::kFile, rubbish);
    Restart();
    EXPECT_FALSE(Preferences::Has("coins"));
    Preferences::SetInt("coins", 5);
    Restart();
    EXPECT_EQ(Preferences::GetInt("coins"), 5);
  }
  EXPECT_EQ(data.Read("preferences.db.unreadable-1"), "first rubbish");
  EXPECT_EQ(data.Read("preferences.db.unreadable-2"), "second rubbish");
}

TEST_F(PreferencesTest, AFullDiskIsMentionedOnceAndNothingIsLostWhenRoomComesBack) {
  UserFiles::PretendFreeSpace(0);
  for (const char* key : {"a", "b"}) {
    Preferences::SetInt(key, 1);
    Step();
  }
  EXPECT_FALSE(Preferences::Save());
  EXPECT_THAT(lines, ElementsAre(HasSubstr("cannot be saved")));
  UserFiles::PretendFreeSpace(std::nullopt);
  Restart();
  EXPECT_THAT(Preferences::Keys(), ElementsAre("a", "b"));
}

TEST_F(PreferencesTest, AWriteThatTheSystemRefusesIsTriedAgain) {
  app.reset();
  ChildProcess child([&] {
    app.emplace(setup);
    Preferences::SetText("large", std::string(1'000'000, 'x'));
    signal(SIGXFSZ, SIG_IGN);
    rlimit limit{100'000, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &limit);
    const bool refused = !Preferences::Save();
    limit.rlim_cur = RLIM_INFINITY;
    setrlimit(RLIMIT_FSIZE, &limit);
    Preferences::SetInt("small", 1);
    return refused && Preferences::Save() ? 0 : 1;
  });
  EXPECT_EQ(child.Wait(), 0);
  Restart();
  EXPECT_THAT(Preferences::Keys(), ElementsAre("large", "small"));
}

TEST_F(PreferencesTest, AReadOnlyFolderIsReadAndTheGameGoesOnInMemory) {
  using std::filesystem::perms;
  constexpr uid_t kNobody = 65534;
  Preferences::SetInt("coins", 5);
  app.reset();
  std::filesystem::permissions(data.Path(), perms(0555));
  std::filesystem::permissions(data.Path() / Preferences::kFile, perms(0444));
  setup.content.clear();
  ChildProcess child([&] {
    if (getuid() == 0 && setuid(kNobody) != 0) return 1;
    app.emplace(setup);
    Preferences::SetInt("coins", Preferences::GetInt("coins") + 1);
    Step();
    return lines.size() == 1 ? Preferences::GetInt("coins") : 2;
  });
  EXPECT_EQ(child.Wait(), 6);
  std::filesystem::permissions(data.Path(), perms::owner_all);
}

}  // namespace
