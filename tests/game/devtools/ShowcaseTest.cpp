#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "tests/driver/Play.h"

TEST(Showcase, LeadsToEverySheetAndBack) {
  Play({.open = "Showcase"}, [](Game& game) {
    const std::pair<const char*, const char*> kWays[] = {
        {"windows", "KitWindows"}, {"widgets", "KitWidgets"}, {"pieces", "KitPieces"}, {"scripts", "KitScripts"}};
    for (const auto& [button, scene] : kWays) {
      game.Tap(button);
      game.UntilScene(scene);
      game.Tap("back");
      game.UntilScene("Showcase");
    }
  });
}

TEST(Showcase, TheKitsControlsFollowTheFinger) {
  Play({.open = "KitWidgets"}, [](Game& game) {
    game.Tap("reminders/switch");
    EXPECT_TRUE(game.Find("reminders/switch")->Get<Toggle>()->IsOn());
    game.Tap("help");
    EXPECT_FALSE(game.Find("general")->Get<Toggle>()->IsOn());
    game.Tap("dropdown");
    game.TapText("Deutsch");
    EXPECT_EQ(game.Find("dropdown")->Get<Dropdown>()->Value(), 1);
    game.Tap("input");
    game.Type("Poppy\n");
    EXPECT_TRUE(game.Shows("Poppy"));
  });
}

TEST(Showcase, ALabelIsGreyOnlyWhileItsButtonIsDisabled) {
  Play({.open = "KitWidgets"}, [](Game& game) {
    const Text& label = *game.Find("disabled/label")->Get<Text>();
    EXPECT_EQ(label.Grey(), 1);
    game.Find("disabled")->Get<Button>()->SetInteractable(true);
    EXPECT_EQ(label.Grey(), 0);
  });
}
