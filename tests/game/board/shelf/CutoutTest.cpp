#include "engine/draw/Cutout.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/board/shelf/BoardCandySpriteCutoutMask.h"
#include "tests/game/shell/popups/Stage.h"

namespace {

TEST(OverlayHole, LetsTouchesThroughWhileItIsEnabled) {
  OnStage([](Game& game, PopupManager&) {
    GameObject& root = Template::Parse("hole", R"({ "stretch": 0, "children": [
        { "name": "below", "stretch": 0, "image": "ui/card", "components": { "Button": {} } },
        { "name": "veil", "stretch": 0, "image": "ui/card",
          "components": { "Button": {}, "Cutout": {}, "BoardCandyCutoutRayFilter": { "m_TargetUnmask": "#gap" } },
          "children": [ { "name": "gap", "size": [200, 200],
                          "components": { "BoardCandySpriteCutoutMask": { "m_CheckUnmaskGraphic": true } } } ] } ] })")
                           ->Spawn(Scenes::Find("MainCanvas"));
    int reached = 0;
    root.Find("below")->Get<Button>()->OnClick.Add(&root, [&] { ++reached; });
    GameObject& gap = *root.Find("gap");
    const Vec2 middle = gap.Get<Rect>()->ScreenBox().Center();
    game.Step(2);
    game.TapAt(middle);
    game.TapAt(middle + Vec2(300, 0));
    EXPECT_EQ(reached, 1);
    EXPECT_TRUE(gap.Get<CutoutShape>()->isShown);

    auto& mask = *gap.Get<BoardCandySpriteCutoutMask>();
    mask.SetOnlyForChildren(true);
    EXPECT_TRUE(gap.Get<Cutout>()->IsRunning());
    mask.SetEnabled(false);
    game.Step(2);
    game.TapAt(middle);
    EXPECT_EQ(reached, 1);
    EXPECT_FALSE(gap.Get<Cutout>()->IsRunning() || gap.Get<CutoutShape>()->IsRunning());

    mask.SetEnabled(true);
    root.Destroy();
    game.Step(2);
  });
}

}  // namespace
