#include "engine/files/Preferences.h"

#include <gmock/gmock.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <functional>
#include <map>
#include <thread>

#include "engine/files/Sqlite.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "tests/support/ChildProcess.h"
#include "tests/support/EngineTest.h"
#include "tests/support/PowerCut.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using Entries = std::map<std::string, Preferences::Value>;

Entries All() {
  Entries all;
  for (const std::string& key : Preferences::Keys()) all[key] = *Preferences::Get(key);
  return all;
}

void CopyFolder(const std::filesystem::path& from, const std::filesystem::path& to) {
  std::filesystem::remove_all(to);
  std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
}

class PreferencesTest : public EngineTest, public Tracked {
 protected:
  PreferencesTest() {
    Log::OnLine.Add(this, [this](LogKind, const std::string& line) { lines.push_back(line); });
  }

  void ExpectInBothFiles(const Entries& entries) {
    app.reset();
    const TempFolder left;
    CopyFolder(data.Path(), left.Path());
    for (const std::string_view lost : {Preferences::kFile, Preferences::kSpareFile}) {
      app.reset();
      CopyFolder(left.Path(), data.Path());
      std::filesystem::remove(data.Path() / lost);
      Restart();
      EXPECT_EQ(All(), entries) << "without " << lost;
    }
  }

  // Runs `body` in a child process and returns its exit code. Root can open all files, whatever their permissions. If
  // the tests run as root, the child therefore runs as the user "nobody", who becomes the owner of the data folder.
  int RunWhereFilesCanBeShut(const std::function<int()>& body) {
    constexpr uid_t kNobody = 65534;
    const bool isRoot = getuid() == 0;
    std::vector<std::filesystem::path> paths{data.Path()};
    for (const auto& file : std::filesystem::directory_iterator(data.Path())) paths.push_back(file.path());
    for (const std::filesystem::path& path : paths) {
      if (isRoot) EXPECT_EQ(chown(path.c_str(), kNobody, kNobody), 0);
    }
    return ChildProcess([&] { return isRoot && setuid(kNobody) != 0 ? 1 : body(); }).Wait();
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

TEST_F(PreferencesTest, WhatHasBeenSavedOutlivesAPowerCut) {
  setup.workers = true;
  Restart();
  for (int change = 1; change < 4; ++change) {
    Preferences::SetInt("coins", change);
    bool isSaved = false;
    Preferences::OnceSaved([&] { isSaved = true; });
    while (!isSaved) Step();
    for (const std::string_view file : {Preferences::kFile, Preferences::kSpareFile})
      EXPECT_TRUE(PowerCut::Spares(data.Path() / Concat(file, "-wal"))) << file;
  }
}

// Stores as much as a player has after some months.
void StoreMonths() {
  for (int i = 0; i < 100; ++i) {
    Preferences::SetInt(Concat("number", i), i);
    Preferences::SetFloat(Concat("fraction", i), float(i) / 3);
    Preferences::SetText(Concat("text", i), std::string(2 * i, 'x'));
  }
  for (int change = 0; change < 3; ++change) {
    Preferences::SetText("records", std::string(30'000, char('a' + change)));
    EXPECT_TRUE(Preferences::Save());
  }
}

TEST_F(PreferencesTest, NothingIsLostWhicheverFileIsDamaged) {
  constexpr size_t kPage = 4096;
  const TempFolder killed;
  StoreMonths();
  const Entries saved = All();
  // Copies the files as a kill would leave them: the newest changes are still in the write-ahead logs.
  CopyFolder(data.Path(), killed.Path());

  const auto expectAll = [&](const std::string& file, const std::string& bytes, const std::string& what) {
    app.reset();
    CopyFolder(killed.Path(), data.Path());
    data.Write(file, bytes);
    // Starts twice, because the repaired files must also work at the next start.
    for (int start = 0; start < 2; ++start) {
      Restart();
      EXPECT_TRUE(All() == saved) << file << ": " << what << ", start " << start;
      EXPECT_NE(Preferences::FoundDamage(), Preferences::Damage::Partial);
      Preferences::SetInt("number1", 1 - Preferences::GetInt("number1"));
      Preferences::SetInt("number1", 1);
      EXPECT_TRUE(Preferences::Save());
    }
  };
  std::vector<std::string> files;
  for (const auto& entry : std::filesystem::directory_iterator(killed.Path())) files.push_back(entry.path().filename());
  EXPECT_EQ(files.size(), 4);
  for (const std::string& file : files) {
    const std::string whole = killed.Read(file);
    for (size_t page = 0; page < whole.size(); page += kPage) {
      std::string zeroed = whole;
      std::fill_n(zeroed.begin() + page, std::min(kPage, whole.size() - page), '\0');
      expectAll(file, zeroed, Concat("zeros from ", page));
    }
    for (int tenth = 0; tenth < 10; ++tenth) expectAll(file, whole.substr(0, whole.size() * tenth / 10), "cut");
  }
}

// A folder in the file's place can't be opened as a file. This stands for a file whose disk sectors fail, or that
// belongs to another user.
TEST_F(PreferencesTest, AFileThatCannotBeOpenedIsReplaced) {
  for (const std::string_view refused : {Preferences::kFile, Preferences::kSpareFile}) {
    Preferences::SetInt("coins", 5);
    app.reset();
    std::filesystem::remove(data.Path() / refused);
    std::filesystem::create_directories(data.Path() / refused / "full");
    Restart();
    EXPECT_EQ(Preferences::GetInt("coins"), 5);
    Preferences::SetInt("coins", 6);
    EXPECT_TRUE(Preferences::Save());
    EXPECT_FALSE(Preferences::HasFailedToSave());
    for (const std::string_view lost : {Preferences::kFile, Preferences::kSpareFile}) {
      app.reset();
      std::filesystem::remove(data.Path() / lost);
      Restart();
      EXPECT_EQ(Preferences::GetInt("coins"), 6) << refused << " refused, " << lost << " lost";
    }
  }
}

TEST_F(PreferencesTest, WithBothFilesDamagedWhatCanBeReadIsThereAndTheFilesAreKept) {
  StoreMonths();
  const Entries saved = All();
  app.reset();
  for (const std::string_view file : {Preferences::kFile, Preferences::kSpareFile}) {
    std::string bytes = data.Read(file);
    const size_t text = bytes.find("text7");
    ASSERT_NE(text, bytes.npos);
    bytes[text + 1] = 'E';
    data.Write(file, bytes);
  }
  Restart();
  EXPECT_EQ(Preferences::FoundDamage(), Preferences::Damage::Partial);
  EXPECT_THAT(lines, ElementsAre(HasSubstr("preferences.db.unreadable-1")));
  EXPECT_EQ(All().size(), saved.size() - 1);
  Restart();
  EXPECT_EQ(Preferences::FoundDamage(), Preferences::Damage::None);
  EXPECT_EQ(All().size(), saved.size() - 1);

  app.reset();
  for (const std::string_view file : {Preferences::kFile, Preferences::kSpareFile}) data.Write(file, "rubbish");
  lines.clear();
  Restart();
  EXPECT_TRUE(Preferences::Keys().empty());
  EXPECT_EQ(Preferences::FoundDamage(), Preferences::Damage::Lost);
  EXPECT_THAT(lines, ElementsAre(HasSubstr("preferences.db.unreadable-2")));
  // The files are damaged again at each start, as on a failing disk. At most four damaged copies are kept.
  for (int start = 0; start < 6; ++start) {
    app.reset();
    for (const std::string_view file : {Preferences::kFile, Preferences::kSpareFile}) data.Write(file, "rubbish");
    Restart();
    EXPECT_EQ(Preferences::FoundDamage(), Preferences::Damage::Lost);
  }
  EXPECT_TRUE(UserFiles::Exists("preferences.db.unreadable-4"));
  EXPECT_FALSE(UserFiles::Exists("preferences.db.unreadable-5"));
  EXPECT_THAT(UserFiles::Read("preferences.db.unreadable-1"), testing::Optional(HasSubstr("text8")));
  UserFiles::Write("cloud/copies.db.unreadable-1", "his documents");
  Preferences::DeleteDamaged();
  EXPECT_THAT(UserFiles::List("cloud"), testing::IsEmpty());
  EXPECT_THAT(UserFiles::List(""), testing::Each(testing::Not(HasSubstr("unreadable"))));
}

// `kHarms` lists the ways in which a test damages a file. Only from a file that was cut off can the game still read
// some entries.
constexpr std::string_view kCut = "cut";
const std::pair<std::string_view, void (*)(const std::filesystem::path&)> kHarms[] = {
    {"missing", [](const auto& file) { std::filesystem::remove(file); }},
    {"empty", [](const auto& file) { std::filesystem::resize_file(file, 0); }},
    {kCut, [](const auto& file) { std::filesystem::resize_file(file, std::filesystem::file_size(file) * 94 / 100); }},
    {"garbage", [](const auto& file) { std::ofstream(file) << std::string(50'000, 'x'); }},
    {"of a later version",
     [](const auto& file) {
       std::fstream stream(file, std::ios::in | std::ios::out);
       // Byte 18 tells which version of the file format is needed. Sets a version that does not exist yet.
       stream.seekp(18) << "\x9\x9";
     }},
    {"unreadable", [](const auto& file) {
       std::filesystem::remove(file);
       std::filesystem::create_directories(file / "full");
     }}};

TEST_F(PreferencesTest, WhateverBefallsBothFilesTheRestIsThereAndTheGameIsTold) {
  using enum Preferences::Damage;
  StoreMonths();
  const size_t all = All().size();
  app.reset();
  const TempFolder closed;
  CopyFolder(data.Path(), closed.Path());
  for (const auto& [inMain, harmMain] : kHarms) {
    for (const auto& [inSpare, harmSpare] : kHarms) {
      SCOPED_TRACE(Concat("main ", inMain, ", spare ", inSpare));
      app.reset();
      CopyFolder(closed.Path(), data.Path());
      harmMain(data.Path() / Preferences::kFile);
      harmSpare(data.Path() / Preferences::kSpareFile);
      Restart();
      const bool isSomeLeft = inMain == kCut || inSpare == kCut;
      const bool isNew = inMain == "missing" && inSpare == "missing";
      EXPECT_EQ(Preferences::FoundDamage(), isNew ? None : isSomeLeft ? Partial : Lost);
      EXPECT_GE(All().size(), isSomeLeft ? all * 9 / 10 : 0);
      // The game must be able to go on and save again.
      Preferences::SetInt("later", 1);
      const Entries rest = All();
      EXPECT_TRUE(Preferences::Save());
      Restart();
      EXPECT_TRUE(All() == rest);
    }
  }
}

TEST_F(PreferencesTest, AFirstStartOnAFullDiskIsNoDamage) {
  for (const rlim_t room : {0, 4096, 30'000}) {
    SCOPED_TRACE(room);
    app.reset();
    std::filesystem::remove_all(data.Path());
    ChildProcess child([&] {
      signal(SIGXFSZ, SIG_IGN);
      const rlimit limit{room, RLIM_INFINITY};
      setrlimit(RLIMIT_FSIZE, &limit);
      app.emplace(setup);
      Preferences::SetText("large", std::string(50'000, 'x'));
      const bool isSaved = Preferences::Save() || Preferences::LockFiles() == Preferences::LockResult::Outdated;
      return isSaved || Preferences::FoundDamage() != Preferences::Damage::None;
    });
    EXPECT_EQ(child.Wait(), 0);
    Restart();
    EXPECT_EQ(Preferences::FoundDamage(), Preferences::Damage::None);
  }
}

TEST_F(PreferencesTest, WhatWasDeletedOnPurposeDoesNotComeBack) {
  StoreMonths();
  Preferences::DeleteAll();
  Preferences::SetInt("new", 1);
  for (const std::string_view lost : {Preferences::kFile, Preferences::kSpareFile}) {
    app.reset();
    std::filesystem::remove(data.Path() / lost);
    Restart();
    EXPECT_THAT(Preferences::Keys(), ElementsAre("new"));
  }
}

TEST_F(PreferencesTest, AnEmptyStoreIsNoDamage) {
  for (const bool deletes : {false, true}) {
    if (deletes) Preferences::SetInt("gone", 1);
    Preferences::Save();
    Preferences::Delete("gone");
    Restart();
    EXPECT_EQ(Preferences::FoundDamage(), Preferences::Damage::None);
  }
}

TEST_F(PreferencesTest, ASecondGameGetsTheStoreAsTheFirstHasLeftIt) {
  Preferences::SetInt("coins", 5);
  app.reset();
  ChildProcess first([&] {
    app.emplace(setup);
    Preferences::SetInt("coins", 6);
    Preferences::Save();
    ChildProcess::SayReady();
    pause();
    return 0;
  });
  ASSERT_TRUE(first.WaitUntilReady());
  Restart();
  EXPECT_TRUE(Preferences::AreInUse());
  Preferences::SetInt("coins", 7);
  Step();
  EXPECT_EQ(Preferences::LockFiles(), Preferences::LockResult::Refused);
  first.Kill();
  EXPECT_EQ(Preferences::LockFiles(), Preferences::LockResult::Outdated);
  Preferences::SetInt("coins", 8);
  Step();
  Preferences::Reload();
  EXPECT_EQ(Preferences::GetInt("coins"), 6);
  EXPECT_FALSE(Preferences::AreInUse() || Preferences::HasFailedToSave());
  Preferences::SetInt("stars", 1);
  ExpectInBothFiles({{"coins", 6}, {"stars", 1}});
}

TEST_F(PreferencesTest, NobodyElseOnTheMachineReadsThem) {
  using std::filesystem::perms;
  const auto rights = [&] { return std::filesystem::status(data.Path() / Preferences::kFile).permissions(); };
  Preferences::SetInt("coins", 5);
  app.reset();
  std::filesystem::permissions(data.Path() / Preferences::kFile, perms(0644));
  Restart();
  Preferences::SetInt("coins", 6);
  Step();
  EXPECT_EQ(rights(), perms(0600));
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

TEST_F(PreferencesTest, OnAFullDiskTheyTakeTheReserve) {
  static int blocks = 0;
  blocks = 2;
  UserFiles::SetReserve([] {
    if (blocks == 0) return false;
    if (--blocks == 0) UserFiles::PretendFreeSpace(1000);
    return true;
  });
  UserFiles::PretendFreeSpace(0);
  Preferences::SetInt("a", 1);
  Step();
  EXPECT_TRUE(UserFiles::HasTakenReserve() && blocks == 0);
  EXPECT_FALSE(Preferences::HasFailedToSave());
  UserFiles::PretendFreeSpace(0);
  Preferences::SetInt("b", 1);
  Step();
  EXPECT_TRUE(Preferences::HasFailedToSave());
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
  Preferences::SetInt("coins", 5);
  app.reset();
  std::filesystem::permissions(data.Path(), perms(0555));
  std::filesystem::permissions(data.Path() / Preferences::kFile, perms(0444));
  setup.content.clear();
  const int coins = RunWhereFilesCanBeShut([&] {
    app.emplace(setup);
    Preferences::SetInt("coins", Preferences::GetInt("coins") + 1);
    Step();
    return lines.size() == 1 ? Preferences::GetInt("coins") : 2;
  });
  EXPECT_EQ(coins, 6);
  std::filesystem::permissions(data.Path(), perms::owner_all);
}

TEST_F(PreferencesTest, NothingTakesThePlaceOfFilesThatMayNotBeRead) {
  using std::filesystem::perms;
  Preferences::SetInt("coins", 5);
  setup.content.clear();
  for (const std::string missing : {"", "preferences-spare.db", "preferences.db"}) {
    Restart();
    app.reset();
    if (!missing.empty()) std::filesystem::remove(data.Path() / missing);
    const auto allow = [&](perms rights) {
      for (const std::string file : {"preferences.db", "preferences-spare.db"}) {
        if (file != missing) std::filesystem::permissions(data.Path() / file, rights);
      }
    };
    allow(perms::none);
    const int code = RunWhereFilesCanBeShut([&] {
      app.emplace(setup);
      Preferences::SetInt("coins", 1);
      const bool isTold = !Preferences::Save() && Preferences::LockFiles() == Preferences::LockResult::Refused;
      return isTold && Preferences::FoundDamage() == Preferences::Damage::None ? 0 : 2;
    });
    EXPECT_EQ(code, 0) << missing;
    allow(perms::owner_read | perms::owner_write);
    Restart();
    EXPECT_EQ(Preferences::GetInt("coins"), 5) << missing;
  }
}

TEST_F(PreferencesTest, LockedFolderIsReadOnceItIsUnlocked) {
  using std::filesystem::perms;
  Preferences::SetInt("coins", 5);
  Preferences::SetInt("stars", 3);
  app.reset();
  setup.content.clear();
  const int code = RunWhereFilesCanBeShut([&] {
    std::filesystem::permissions(data.Path(), perms::none);
    app.emplace(setup);
    Preferences::SetInt("coins", 1);
    if (Preferences::Save() || Preferences::LockFiles() != Preferences::LockResult::Refused) return 2;
    std::filesystem::permissions(data.Path(), perms::owner_all);
    if (Preferences::LockFiles() != Preferences::LockResult::Outdated) return 3;
    Preferences::Reload();
    Preferences::SetInt("coins", Preferences::GetInt("coins") + 1);
    return Preferences::Save() ? 0 : 4;
  });
  EXPECT_EQ(code, 0);
  ExpectInBothFiles({{"coins", 6}, {"stars", 3}});
}

}  // namespace
