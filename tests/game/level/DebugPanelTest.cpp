#include "engine/draw/SpriteView.h"
#include "engine/ui/Dropdown.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/views/MyCandySquareBorderView.h"
#include "game/level/debug/Match3CandyDebugManager.h"
#include "tests/driver/BoardPlay.h"

namespace {

TEST(DebugPanel, TheChosenRimIsDrawnAlsoAroundGeneratedLevels) {
  PlayBoard(LevelPicture("r g b y"), [](Board& board) {
    Match3CandyDebugManager& panel = *Match3CandyDebugManager::Instance;
    const auto sides = [&] {
      board.game.Step(2);
      return std::ranges::count_if(Scenes::FindAll<MyCandySquareBorderView>(), [&](MyCandySquareBorderView* tile) {
        return tile->Object().Get<SpriteView>()->GetSprite() == panel.GetSelectedBoardSprites()[BoardViewBGSets::Side];
      });
    };
    panel.ShowDebugUI();
    Scenes::Find("boardSet")->Get<Dropdown>()->SetValue(1);
    ASSERT_EQ(panel.selectedBoardSet, 1);
    EXPECT_EQ(sides(), 6);
    for (const char* const button : {"commands/testLevel", "commands/random"}) {
      const auto before = MyCandyLevelMaster::Instance->currentLevelNoData;
      board.game.Tap(button);
      EXPECT_NE(MyCandyLevelMaster::Instance->currentLevelNoData, before) << button;
      EXPECT_GT(sides(), 6) << button;
    }
  });
}

}  // namespace
