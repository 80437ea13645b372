#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Vec.h"

class Game;
class TimeSpan;

// Column and row on the board.
struct Square {
  int column = 0;
  int row = 0;
};

// What the driver knows of the game itself; the rest of this folder knows only the engine.
namespace GameSteps {

// Only where the player's data holds this key has a driven game without a window an ad network.
inline constexpr char kAdsKey[] = "DrivenWithAds";
// As its value: an ad is always ready. Else they come as in a window.
inline constexpr int kAdsReady = 2;

// Brings the game to where popups can show, if it is not there yet, and opens one.
void OpenPopup(Game& game, const std::string& name);
// Through the real start-up to the main scene, until its session has started. A player who has not seen the opening
// story counts as having seen it; nor is he asked for his language.
void GoHome(Game& game);
// The same from wherever the game is, with nothing left out: taps the start screen's buttons until it is gone.
void PassStartScreen(Game& game);
// The front-most last.
std::vector<std::string> OpenPopups();
// Writes the defaults of a first start if they are missing, so that what is stored next is not wiped by it.
void PrepareStore();
// No event waits for its delay or its turn any more.
void SkipEventDelays();
// As if the player had chosen it earlier; called before the first scene.
void SetLanguage(const std::string& code);
// Fails with a sentence that names those there are.
void DemandLanguage(const std::string& code);
// Makes it the player's level and enters it behind the curtain, as the play button does.
void EnterLevel(Game& game, int level);
// Moves the game's own clock, which does not follow the device's.
void SkipTime(TimeSpan span);

// Where to tap first, if the object of that name, or with that text in quotation marks, waits in a closed drawer.
std::optional<Vec2> DrawerPointFor(const std::string& what);

// On the screen; none without a board or off it.
std::optional<Vec2> PointOf(Square square);

}  // namespace GameSteps
