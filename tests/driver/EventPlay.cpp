/*
 * Takes a test through an event: arriving on the main screen, entering and winning levels, and
 * collecting rewards. Arrive sets the clock and the event's activation before it goes home, so
 * both are in place when the main screen loads. WinAndGoHome returns to the same quiet main
 * screen, so WinLevel can be called again and again. The waits watch the game's own state and then
 * add a short pause for animations.
 */
#include "tests/driver/EventPlay.h"

#include "engine/cloud/FakeCloud.h"
#include "engine/run/Device.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/ports/LevelEventsPort.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"

namespace {

constexpr double kRoadLimit = 40;

bool IsRewardScreenOpen(Game& game) {
  return game.IsPopupOpen("RibbonRewardScreen") || game.IsPopupOpen("RibbonRewardChestScreen");
}

void UntilRewardScreen(Game& game) {
  game.Until("a reward screen is open", [&] { return IsRewardScreenOpen(game); });
  game.Advance(0.5);
}

// Waits until the main screen has shown all that opens by itself. Closes the windows that have nothing to do with
// events.
void DismissQuestions(Game& game) {
  // An open popup ends the wait too, since its turn may last until somebody closes it.
  const auto hasSaidAll = [] { return !Turns::HasAnyTurn() || !GameSteps::OpenPopups().empty(); };
  game.Until("the main screen has said all", hasSaidAll, kRoadLimit);
  // Closing one window can let the next one open, so this looks three times, a second apart.
  for (int round = 0; round < 3; ++round) {
    game.Advance(1);
    for (const std::string popup : {"NotificationAllowPopup", "RateUs", "StarterPacksPanel"}) {
      // Back acts on the topmost popup, which is the last in the list. The check keeps it from
      // closing an event's window that lies above.
      if (game.IsPopupOpen(popup) && GameSteps::OpenPopups().back() == popup) game.Back();
    }
  }
}

}  // namespace

void EventPlay::Arrive(Game& game, const std::string& eventName, DateTime utc) {
  game.SetUtc(utc);
  GameSteps::PrepareStore();
  CheckEventActivateDeActivate::SetActivateFirstNextTime(eventName);
  GameSteps::GoHome(game);
  DismissQuestions(game);
}

void EventPlay::EnterLevel(Game& game) {
  // The popup may already be open, and then the door must not be tapped again.
  if (!game.IsPopupOpen("LevelEnterPopup")) LevelRoad::OpenDoor(game);
  game.Tap("LevelEnterPopup/play");
  LevelRoad::UntilPlaying(game);
}

void EventPlay::WinAndGoHome(Game& game) {
  LevelRoad::Win(game);
  game.Advance(2);
  game.Tap("LevelSuccessPopup/continue");
  game.UntilScene("MainScene", kRoadLimit);
  game.Until("the curtain is open", [] { return !LoadingManager::Instance->IsLoading(); }, kRoadLimit);
  game.Advance(4);
  DismissQuestions(game);
  // The popup for the next level can open by itself after a win. It is closed here, so that the
  // test finds the main screen free.
  if (!game.IsPopupOpen("LevelEnterPopup")) return;
  game.Tap("LevelEnterPopup/close");
  game.Advance(0.5);
}

void EventPlay::WinLevel(Game& game, const std::function<void()>& onBoard) {
  EnterLevel(game);
  if (onBoard) onBoard();
  WinAndGoHome(game);
}

void EventPlay::CountWin() {
  LevelEventsPort::Get().CountWonLevel(0);
  LevelEventsPort::Get().GameWonCallback(false);
}

void EventPlay::CollectReward(Game& game) {
  UntilRewardScreen(game);
  game.Advance(2);
  // Each of the two screens has its own button, so the tap goes to the one that is open.
  game.Tap(game.IsPopupOpen("RibbonRewardScreen") ? "RibbonRewardScreen/done" : "RibbonRewardChestScreen/done");
  game.Until("the reward screen is gone", [&] { return !IsRewardScreenOpen(game); });
  game.Advance(1);
}

void EventPlay::KillOnRewardScreen(Game& game) {
  UntilRewardScreen(game);
  // Wait until the player has seen the rewards arrive. Otherwise the game would show them again on the main screen.
  game.Advance(1.5);
  game.Kill();
}

void EventPlay::FindInInbox(Game& game, const std::string& text) {
  game.Open("NewsFeedPopUp");
  game.Advance(1);
  const Vec2 middle = game.PointOf("pages/rewards");
  // Looks before each drag, so a text that is already visible needs none. After at most four
  // drags, UntilShows below makes the test fail if the text still doesn't appear.
  for (int drag = 0; drag < 4 && !game.Shows(text); ++drag) game.Drag(middle, middle + Vec2(0, 200), 1);
  game.UntilShows(text);
}

void EventPlay::SetClockByHand(Game& game) {
  // Changes the setting while the game is in the background, as when a player leaves for the
  // device's settings. The game can then notice the change on its return.
  game.SetInBackground(true);
  Device device = Device::Current();
  device.automaticTime = false;
  Device::Change(device);
  game.SetInBackground(false);
}

std::vector<std::string> EventPlay::Reported(Game& game, std::string_view name, std::string_view parameter) {
  std::vector<std::string> values;
  for (const TelemetryEntry& entry : game.Cloud().Reported()) {
    // A missing parameter reads as an empty text here, so reports that sent it empty are left out
    // as well.
    if (entry.name == name && !entry[parameter].Text("").empty()) values.push_back(entry[parameter].Text(""));
  }
  return values;
}
