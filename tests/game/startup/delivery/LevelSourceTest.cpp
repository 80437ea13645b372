#include "engine/json/Json.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/source/LevelLoadFromJsonHandler.h"
#include "game/board/core/source/LoadLevelFromScriptable.h"
#include "game/board/core/source/UserFirebaseGroupHandler.h"
#include "game/startup/delivery/levels/LevelAssetBundleManager.h"
#include "tests/driver/LevelPicture.h"
#include "tests/game/startup/delivery/Delivery.h"
#include "tools/driver/BoardSight.h"

namespace {

constexpr int kBuiltInMoves = 11;
constexpr int kRetunedMoves = 33;
constexpr char kLevel57[] = "LevelData/A/Level57.json";

std::string LevelText(int moves) { return Json::Write(LevelPicture("g b y b\nb y g y\nr r g r").Moves(moves).Data()); }

int MovesOf(int level) {
  const auto data = LoadLevelFromScriptable::GetLevel(level);
  return data ? data->totalMoves : -1;
}

// Runs `body` on iOS. Levels 57 and 1234 are built in, and the server has no newer versions of levels.
void PlayWithLevels(const std::function<void(Game&)>& body, int level = 3) {
  const TempFolder content;
  for (const char* const file : {"0-999/Master_57", "1000-1999/Master_1234"}) {
    content.Write(Concat("collections/ScriptableLevels/", file, "_WXYZ.json"), LevelText(kBuiltInMoves));
  }
  const auto adjust = [&](Setup& setup) { setup.content.insert(setup.content.begin(), content.Path()); };
  DataFolder data = Player().Level(level);
  data.Prepare([&] { FakeWeb::Current().Serve(Concat(kAndroid, "LevelData/"), content.Path() / "none"); });
  AtHome({.data = data, .device = {.platform = Platform::IOS}, .adjust = adjust}, body);
}

// Enters the player's level, makes one move and comes home. Returns the number of moves that the level then showed.
int MovesAfterOneSwap(Game& game) {
  SwitchTo(game, "Match3Scene");
  game.Advance(4);
  game.Swipe({3, 0}, {2, 0});
  game.Until("the board has settled", BoardSight::Settled());
  const int moves = std::stoi(game.Text("LevelHud/moves"));
  SwitchTo(game, "MainScene");
  return moves;
}

}  // namespace

TEST(LevelSource, TheSecondAttemptPlaysTheDownloadedBoard) {
  const auto body = [](Game& game) {
    game.Web().ServeText(Concat(kAndroid, kLevel57), "<html>Not here</html>");
    EXPECT_EQ(MovesAfterOneSwap(game), kBuiltInMoves - 1);
    EXPECT_THAT(Fetched(game), testing::Contains(kLevel57));

    // The answer arrives only after the board was built.
    game.Web().ServeText(Concat(kAndroid, kLevel57), LevelText(kRetunedMoves)).SetDelay(3);
    EXPECT_EQ(MovesAfterOneSwap(game), kBuiltInMoves - 1);
    EXPECT_EQ(MovesAfterOneSwap(game), kRetunedMoves - 1);
  };
  PlayWithLevels(body, 57);
}

TEST(LevelSource, TheBuiltInLevelComesFirstAndTheDownloadedOneNextTime) {
  PlayWithLevels([](Game& game) {
    game.Web().ServeText(Concat(kAndroid, kLevel57), LevelText(kRetunedMoves));
    EXPECT_EQ(MovesOf(57), kBuiltInMoves);
    EXPECT_EQ(MovesOf(1234), kBuiltInMoves);
    game.Advance(0.2);
    EXPECT_THAT(Fetched(game), ElementsAre(kLevel57));

    const auto first = LoadLevelFromScriptable::GetLevel(57);
    first->totalMoves = 1;
    const auto second = LoadLevelFromScriptable::GetLevel(57);
    EXPECT_EQ(first->totalMoves, 1);
    EXPECT_EQ(second->totalMoves, kRetunedMoves);
    EXPECT_EQ(first->name, second->name);

    EXPECT_EQ(MovesOf(100000), -1);
    game.Advance(0.2);
    EXPECT_EQ(MovesOf(57), kRetunedMoves);
  });
}

TEST(LevelSource, WhatIsNoLevelChangesNothing) {
  PlayWithLevels([](Game& game) {
    for (const char* const text : {"<html>Not here</html>", "", "{}", R"({"boardWidth":9,"boardHeight":9})"}) {
      game.Web().ServeText(Concat(kAndroid, kLevel57), text);
      EXPECT_EQ(MovesOf(57), kBuiltInMoves);
      game.Advance(0.2);
    }
    EXPECT_EQ(Fetched(game).size(), 4u);
  });
}

TEST(LevelSource, FollowsGroupLevelLimitAndServerSwitch) {
  PlayWithLevels([](Game& game) {
    EXPECT_EQ(LevelAssetBundleManager::MaxLevelInBuild(), Manager().GetMaxLevelOfAssetBundle());
    EXPECT_THAT(LoadLevelFromScriptable::PathOf(999), testing::EndsWith("/0-999/Master_999_WXYZ"));
    EXPECT_THAT(LoadLevelFromScriptable::PathOf(100000), testing::EndsWith("//Master_100000_WXYZ"));

    for (const char* const group : {"B", "A", ""}) {
      UserFirebaseGroupHandler::SetGroup(group);
      game.Advance(0.2);
    }
    EXPECT_EQ(game.Prefs().GetText("MyUserGroupId"), "B");
    LevelLoadFromJsonHandler::instance->useServerMove = false;
    EXPECT_EQ(MovesOf(57), kBuiltInMoves);
    game.Advance(0.2);
    EXPECT_THAT(Fetched(game), ElementsAre("LevelData/A/Level3.json"));
  });
}
