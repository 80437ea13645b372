#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>

#include "engine/files/UserFiles.h"
#include "game/core/guards/MyDiskUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "tests/driver/Player.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

// Makes the game lose an entry of the local store, by changing the first letter of its key in both of the store's
// files.
void Damage(const DataFolder& data, std::string_view key) {
  for (const std::string_view name : {Preferences::kFile, Preferences::kSpareFile}) {
    const std::filesystem::path file = data.Path() / name;
    std::string bytes = ReadWholeFile(file).value();
    // Where the key is in quotes, it is part of another entry's text, and stays.
    for (size_t at = bytes.find(key); at != bytes.npos; at = bytes.find(key, at + 1))
      if (bytes[at - 1] != '"') bytes[at] = '?';
    std::ofstream(file, std::ios::binary) << bytes;
  }
}

std::string Program() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "cinnamon-manor"; }

TEST(SaveTrouble, WithoutAHomeNothingLandsInTheCurrentFolder) {
  const TempFolder here;
  const std::string command =
      Concat("cd ", here.Path().string(), "; env -u HOME -u XDG_DATA_HOME ", Program(), " 2> said");
  EXPECT_NE(std::system(command.c_str()), 0);
  EXPECT_NE(here.Read("said").find("HOME is not set"), std::string::npos);
  EXPECT_FALSE(std::filesystem::exists(here.Path() / ".local"));
}

TEST(SaveTrouble, AFullDiskIsToldOnceOnTheScreenInThePlayersLanguage) {
  Play({.data = Player().Level(12), .language = "de"}, [](Game& game) {
    GameSteps::GoHome(game);
    MyDiskUtilities::AllocateBufferFileInternal(0);
    UserFiles::PretendFreeSpace(0);
    game.Prefs().Set("anything", 1);
    game.UntilShows("kann nicht gespeichert werden");
    game.Tap("SaveTroublePopup/yes");
    game.Prefs().Set("anything", 2);
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("SaveTroublePopup"));

    // The player makes room. Days later the disk is full again, and the phone still has the game in memory.
    UserFiles::PretendFreeSpace(std::nullopt);
    game.Prefs().Set("anything", 3);
    game.Advance(2);
    EXPECT_EQ(MyDiskUtilities::AllocatedBlockCount(), MyDiskUtilities::DefaultBlockCount);
    game.Background(3 * 24 * 3600);
    MyDiskUtilities::AllocateBufferFileInternal(0);
    UserFiles::PretendFreeSpace(0);
    game.Prefs().Set("anything", 4);
    game.UntilShows("kann nicht gespeichert werden");
  });
}

TEST(SaveTrouble, OnAFullDiskTheReserveTakesWhatIsWon) {
  const DataFolder data = Player().Level(12);
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    UserFiles::PretendFreeSpace(0);
    game.Prefs().Set("Level", 13);
    game.Step(2);
    EXPECT_EQ(MyDiskUtilities::AllocatedBlockCount(), MyDiskUtilities::DefaultBlockCount - 1);
    game.UntilShows("run out of storage");
    game.Kill();
  });
  Play({.data = data}, [](Game& game) { EXPECT_EQ(game.Prefs().GetInt("Level"), 13); });
}

TEST(SaveTrouble, ASecondWindowGoesOnWhereTheFirstHasEnded) {
  const DataFolder data = Player().Level(12);
  // The first run creates the local store.
  Play({.data = data}, [](Game& game) { GameSteps::GoHome(game); });
  const TempFolder signs;
  const std::string script =
      Concat("cd ", signs.Path().string(),
             "; (printf 'home\nset Level 13\nsleep 1\n'; until [ -e end ]; do sleep 0.1; done) | ", Program(),
             " --drive --data ", data.Path().string(), " > said &");
  ASSERT_EQ(std::system(script.c_str()), 0);
  const auto isPlaying = [&] { return Strings::Split(signs.Read("said"), '\n').size() > 3; };
  for (int tries = 0; tries < 600 && !isPlaying(); ++tries) usleep(100'000);

  Play({.data = data}, [&](Game& game) {
    game.UntilShows("open in another window");
    game.Advance(5);
    EXPECT_FALSE(Scenes::Get("MainScene") || game.Find("start"));
    signs.Write("end", "");
    for (int tries = 0; tries < 600 && !game.Shows("just as you left it"); ++tries) {
      usleep(10'000);
      game.Advance(0.5);
    }
    EXPECT_TRUE(game.Shows("just as you left it"));
    GameSteps::GoHome(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 13);
    game.Prefs().Set("Level", 14);
  });
  Play({.data = data}, [](Game& game) { EXPECT_EQ(game.Prefs().GetInt("Level"), 14); });
}

TEST(SaveTrouble, ADamagedFileCostsNothingAndIsTold) {
  const DataFolder data = Player().Level(12).Coins(4321);
  Play({.data = data}, [](Game& game) { GameSteps::GoHome(game); });
  // The file is empty, as after a fault of the disk. The game must not take this for a first start.
  std::ofstream(data.Path() / Preferences::kFile, std::ios::trunc).close();
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilShows("restored it from a backup");
    EXPECT_EQ(game.Prefs().GetInt("Level"), 12);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), 4321);
  });
}

TEST(SaveTrouble, WhoEndsTheGameBeforeHeHasReadOfItReadsItNextTime) {
  const DataFolder data = Player().Level(12);
  Play({.data = data}, [](Game& game) { GameSteps::GoHome(game); });
  for (const std::string_view file : {Preferences::kFile, Preferences::kSpareFile})
    std::filesystem::resize_file(data.Path() / file, 0);
  Play({.data = data}, [](Game& game) {
    game.Step(3);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    game.UntilShows("could not be read", 20);
    game.Tap("SaveTroublePopup/yes");
    game.Advance(1);
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("SaveTroublePopup"));
  });
}

// Cuts the files of the data folder to ten different lengths. Each time, one of the local store's two files stays
// whole.
TEST(SaveTrouble, NoCutFileCostsLevelCoinsOrPurchases) {
  const DataFolder data = SignedIn(Player().Level(30).Coins(4321).With(DBKeys::isBoughtNoAds, 1));
  const auto whatHeHas = [](Game& game) {
    std::string has;
    for (const char* const key : {"Level", DBKeys::CoinStorage, DBKeys::isBoughtNoAds})
      has += Concat(game.Prefs().GetInt(key), " ");
    return has;
  };
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(5);
    EXPECT_EQ(whatHeHas(game), "30 4321 1 ");
  });
  const TempFolder whole;
  std::filesystem::copy(data.Path(), whole.Path(), std::filesystem::copy_options::recursive);
  for (int tenth = 0; tenth < 10; ++tenth) {
    std::filesystem::remove_all(data.Path());
    std::filesystem::copy(whole.Path(), data.Path(), std::filesystem::copy_options::recursive);
    const std::string_view spared = tenth % 2 == 0 ? Preferences::kFile : Preferences::kSpareFile;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(data.Path())) {
      if (entry.is_regular_file() && entry.path().filename() != spared)
        std::filesystem::resize_file(entry, entry.file_size() * tenth / 10);
    }
    Play({.data = data}, [&](Game& game) {
      GameSteps::GoHome(game);
      game.Advance(1);
      EXPECT_EQ(whatHeHas(game), "30 4321 1 ") << "cut at " << tenth << " tenths";
    });
  }
}

TEST(SaveTrouble, WhatTheDiskHasLostComesFromTheCloud) {
  const SharedCloud cloud;
  const PlayOptions phone =
      cloud.On("phone", SignedIn(Player().Level(30).Coins(4321).With("Login_UserName", "<b></b>")));
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(1);
  });
  for (const char* const lost : {DBKeys::CoinStorage, DBKeys::IsFreshGameInstalled, "Level"}) Damage(phone.data, lost);
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    game.UntilShows("<b></b>'s cloud save", 40);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 30);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), 4321);
  });
}

TEST(SaveTrouble, ALostSaveIsToldBeforeANewGameBegins) {
  const DataFolder data = Player().Level(12);
  for (const std::string_view file : {Preferences::kFile, Preferences::kSpareFile})
    std::ofstream(data.Path() / file) << std::string(5000, '?');
  Play({.data = data}, [](Game& game) {
    game.Begin();
    game.UntilPopup("LanguageSelectPopup", 40);
    game.Tap("LanguageSelectPopup/close");
    game.UntilShows("“Save progress” will bring it back");
    game.Tap("SaveTroublePopup/yes");
    EXPECT_TRUE(game.Find("signIn"));
    GameSteps::PassStartScreen(game);
    game.Advance(4);
    EXPECT_FALSE(game.IsPopupOpen("SaveTroublePopup"));
  });
}

TEST(SaveTrouble, AnUnreadableSaveIsTold) {
  Play({.data = Player().Level(12).With(DBKeys::GameDataModelKey, "{ cut o")}, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilShows("could not be read");
  });
}

}  // namespace
