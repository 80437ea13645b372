#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/panel/ButtonRail.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/Player.h"
#include "tools/driver/Sight.h"

namespace {

void GoToQuietHome(Game& game) {
  GameSteps::GoHome(game);
  for (int greeting = 0; greeting < 8; ++greeting) {
    game.Advance(1);
    PopupManager::Instance->HideActivePopup();
  }
  game.Advance(1);
}

TEST(MainScreen, HasFewThingsToPressAndAllOthersWaitBehindOne) {
  for (const auto& [level, most] : {std::pair(12, 14), {66, 20}}) {
    Play({.data = Player().Level(level)}, [level, most](Game& game) {
      GoToQuietHome(game);
      EXPECT_LE(std::ranges::count_if(Sight::Widgets(), &Sight::Widget::pressable), most) << "at level " << level;

      for (Button* const button : Scenes::Find("hud/safe")->GetBelow<Button>()) {
        GameObject& object = button->Object();
        const std::string name = Concat(object.Parent()->Name(), "/", object.Name());
        if (!game.Find(name))
          EXPECT_TRUE(GameSteps::DrawerPointFor(name)) << name << " is out of reach at level " << level;
      }

      game.TapText("Daily");
      game.Advance(1);
      EXPECT_TRUE(game.Find("dockCalendar"));
      game.Back();
      game.Advance(1);
      EXPECT_FALSE(game.Find("dockCalendar"));
      EXPECT_FALSE(game.IsPopupOpen("GameQuit")) << "the back key closes what is open first";
    });
  }
}

TEST(MainScreen, ARailShowsThreeInTheirOrderAndOpensForAPress) {
  Play({}, [](Game& game) {
    GameSteps::GoHome(game);
    GameObject* const holder = Scenes::Find("hud/toOpen");
    const ButtonRail& rail = *holder->GetAbove<ButtonRail>();
    std::vector<GameObject*> buttons;
    for (int i = 0; i < 8; ++i) {
      buttons.push_back(GameObject::Spawn("events/dock-button", holder));
      buttons.back()->SetName(Concat("extra", i));
    }
    game.Advance(1);
    EXPECT_EQ(game.Text("rightRail/moreCount"), "+7") << "a newcomer has two things on each edge";
    MyDB::SETDATA(DBKeys::Level, 30);
    buttons[7]->Find("mark")->SetActive(true);
    buttons[6]->Find("mark")->SetActive(true);
    buttons[0]->SetActive(false);
    game.Advance(1);
    EXPECT_EQ(buttons[1]->Get<Rect>()->AnchoredPosition(), Vec2(0, 0)) << "what can be claimed takes nobody's place";
    EXPECT_EQ(game.Text("rightRail/moreCount"), "+4");
    EXPECT_TRUE(game.Find("rightRail/moreMark"));

    EXPECT_TRUE(rail.Hides(*buttons[5]));
    const Vec2 more = game.Reach("rightRail/more");
    game.TapAt(more);
    game.TapAt(more);
    game.Advance(1);
    EXPECT_TRUE(game.Find("extra5")) << "a double tap opens too";
    game.Tap("hud/gear");
    game.Advance(1);
    EXPECT_FALSE(game.Find("extra5")) << "one drawer is open at a time";
    EXPECT_TRUE(game.Find("allSettings"));
  });
}

}  // namespace
