#include "engine/files/UserFiles.h"

#include <gmock/gmock.h>

#include "tests/support/EngineTest.h"
#include "tests/support/PowerCut.h"

namespace {

using testing::ElementsAre;
using UserFilesTest = EngineTest;

TEST_F(UserFilesTest, WritesAppendsMovesAndLists) {
  EXPECT_TRUE(UserFiles::Write("levels/b.json", "one"));
  EXPECT_TRUE(UserFiles::Append("levels/b.json", " two"));
  EXPECT_TRUE(UserFiles::Write("levels/a.json", ""));
  EXPECT_TRUE(UserFiles::Move("levels/b.json", "levels/old/b.json"));
  EXPECT_EQ(UserFiles::Read("levels/old/b.json"), "one two");
  EXPECT_EQ(UserFiles::Read("levels/a.json"), "");
  EXPECT_EQ(UserFiles::Read("levels"), std::nullopt);
  EXPECT_THAT(UserFiles::List("levels"), ElementsAre("a.json"));
  EXPECT_THAT(UserFiles::ListFolders("levels"), ElementsAre("old"));
  EXPECT_TRUE(UserFiles::Delete("levels"));
  EXPECT_FALSE(UserFiles::Exists("levels"));
}

TEST_F(UserFilesTest, NoPathLeavesTheDataFolder) {
  setup.dataFolder = data.Path() / "inner";
  Restart();
  data.Write("secret", "kept");
  ASSERT_TRUE(UserFiles::Write("a/file", "kept"));
  for (const std::string& path : std::vector<std::string>{"../secret", "a/../../secret", data.Path() / "secret", "..",
                                                          "", ".", "./", std::string("..\0", 3)}) {
    EXPECT_EQ(UserFiles::Read(path), std::nullopt) << path;
    EXPECT_FALSE(UserFiles::Write(path, "x") || UserFiles::Append(path, "x") || UserFiles::Delete(path)) << path;
    EXPECT_FALSE(UserFiles::Move("a/file", path) || UserFiles::Move(path, "b")) << path;
  }
  EXPECT_EQ(data.Read("secret"), "kept");
  EXPECT_EQ(data.Read("inner/a/file"), "kept");
}

TEST_F(UserFilesTest, AFullDiskLeavesTheOldFile) {
  UserFiles::PretendFreeSpace(5);
  EXPECT_TRUE(UserFiles::Write("file", "old"));
  EXPECT_FALSE(UserFiles::Write("file", "new"));
  EXPECT_EQ(UserFiles::FreeSpace(), 2);
  EXPECT_EQ(UserFiles::Read("file"), "old");
}

TEST_F(UserFilesTest, WhatIsKeptOutlivesADamagedFileAndAFullDiskButNotItsDeletion) {
  EXPECT_TRUE(UserFiles::WriteDurably("game", "level 7"));
  EXPECT_TRUE(UserFiles::Write("game", "lev"));
  EXPECT_THAT(UserFiles::ReadCopies("game"), ElementsAre("lev", "level 7"));

  UserFiles::PretendFreeSpace(0);
  EXPECT_FALSE(UserFiles::WriteDurably("game", "level 8"));
  UserFiles::SetReserve([] {
    UserFiles::PretendFreeSpace(100);
    return true;
  });
  EXPECT_TRUE(UserFiles::WriteDurably("game", "level 8") && UserFiles::HasTakenReserve());
  EXPECT_THAT(UserFiles::ReadCopies("game"), ElementsAre("level 8", "level 8"));
  EXPECT_TRUE(UserFiles::Delete("game"));
  EXPECT_TRUE(UserFiles::ReadCopies("game").empty());
}

TEST_F(UserFilesTest, WhatIsKeptOutlivesAPowerCut) {
  setup.workers = true;
  Restart();
  EXPECT_TRUE(UserFiles::WriteDurably("game", "level 7"));
  for (const char* const file : {"game", "game.second"}) EXPECT_TRUE(PowerCut::Spares(data.Path() / file)) << file;
}

TEST_F(UserFilesTest, OnlyWhatADeadProcessHasLeftUnfinishedGoes) {
  constexpr int kNoProcess = 1 << 30;
  for (const int writer : {1, kNoProcess}) data.Write(Concat(".unfinished/", writer, "-1"), "half");
  Restart();
  UserFiles::List("");
  EXPECT_EQ(data.Read(".unfinished/1-1"), "half");
  EXPECT_EQ(data.Read(Concat(".unfinished/", kNoProcess, "-1")), "");
}

}  // namespace
