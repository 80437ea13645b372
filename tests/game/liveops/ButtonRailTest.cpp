/*
 * Fills the button rail with eight buttons and checks which ones it shows, in what order, and for
 * how long the rest slide out.
 */
#include "engine/objects/Scenes.h"
#include "engine/ui/Rect.h"
#include "game/liveops/panel/ButtonRail.h"
#include "tests/driver/Play.h"

namespace {

TEST(ButtonRail, ShowsFiveWithTheClaimableFirstAndSlidesTheRestOutForAWhile) {
  Play({}, [](Game& game) {
    Manor::GoHome(game);
    GameObject* const holder = Scenes::Find("hud/toOpen");
    const ButtonRail& rail = *holder->GetAbove<ButtonRail>();
    std::vector<GameObject*> buttons;
    for (int i = 0; i < 8; ++i) {
      buttons.push_back(GameObject::Spawn("button/event", holder));
      buttons.back()->SetName(Concat("extra", i));
    }
    game.Advance(1);
    EXPECT_EQ(game.Text("rightRail/moreCount"), "+3");
    EXPECT_FALSE(game.Find("extra7"));

    // The badge moves the last button to the first place. With one button switched off, seven
    // remain, so two are left over.
    buttons[7]->Find("badge")->SetActive(true);
    buttons[0]->SetActive(false);
    game.Advance(1);
    EXPECT_EQ(buttons[7]->Get<Rect>()->AnchoredPosition(), Vec2(0, 0));
    EXPECT_EQ(game.Text("rightRail/moreCount"), "+2");

    // Button 6 is beyond the five places, and seven seconds after the tap it is hidden again.
    EXPECT_TRUE(rail.Hides(*buttons[6]));
    game.Tap("extra6");
    EXPECT_TRUE(game.Find("extra6"));
    game.Advance(7);
    EXPECT_FALSE(game.Find("extra6"));
  });
}

}  // namespace
