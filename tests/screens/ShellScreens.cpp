/*
 * Shows the user panel, settings, rating, quitting and intro popups. Each is opened directly, with
 * its preferences or its port set up first.
 */
#include "engine/objects/GameObject.h"
#include "game/ports/DailyRewardsPort.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "tools/driver/Screens.h"

namespace {

// Stands in for the daily rewards and gives a fixed target, so that the quit popup has a reward to
// show.
struct PlayTimeRewards final : Tracked, DailyRewardsPort {
  int NextPlayTimeTarget() const override { return 10; }
};

GameObject& OpenUserPanel(Game& game) {
  game.Open("PopupStage");
  game.Step();
  game.Prefs().Set("Level", 21);
  GameObject& panel = *GameObject::Spawn("screens/UserPanel", Scenes::Find("MainCanvas"));
  UserPanel::instance->ShowPanel();
  return panel;
}

}  // namespace

SCREEN("UserPanel", [](Game& game) { OpenUserPanel(game); });

SCREEN("SettingsPopup/everything", [](Game& game) {
  game.Open("PopupStage");
  game.Prefs().Set("GamePlayerName", "Rosalind");
  game.Prefs().Set("UserUniqueIDForDataSave", "7F3K-92QD-41");
  game.Open("SettingsPopup");
  game.Tap("HintsOnOffKey/on");
});

SCREEN("RateUs/four", [](Game& game) {
  game.Open("RateUs");
  // The stars count from 0, so "star3" is the fourth one.
  game.Tap("star3");
});

SCREEN("RateUs/feedback", [](Game& game) {
  game.Open("RateUs");
  game.Tap("star1");
  game.Tap("confirm");
});

SCREEN("GameQuit/reward", [](Game& game) {
  // Static, because the port keeps a pointer to it after this function has returned.
  static PlayTimeRewards rewards;
  DailyRewardsPort::StandIn(&rewards);
  game.Open("GameQuit");
});

SCREEN("IntroPopup", [](Game& game) {
  game.Open("IntroPopup");
  game.Advance(1);
  Tween::KillBelow(game.Find("IntroPopup"));
});
