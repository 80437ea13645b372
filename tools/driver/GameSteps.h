#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Vec.h"

class Game;
class TimeSpan;

// A square of the board. Column 0 and row 0 are at the lower left.
struct Square {
  int column = 0;
  int row = 0;
};

// Steps that need knowledge of the game's own scenes, popups and settings, such as the way to the main scene.
namespace GameSteps {

// A key in the local store. A driven game without a window has an ad network only if this key is set.
inline constexpr char kAdsKey[] = "DrivenWithAds";
// The value of kAdsKey with which an ad is always ready. With any other value, ads load as they do in a window.
inline constexpr int kAdsReady = 2;

// Opens a popup. If the game has not yet reached a scene that can show popups, loads one first.
void OpenPopup(Game& game, const std::string& name);
// Goes through the real start-up to the main scene, and returns when the player can use it. The language question, the
// opening story and the first offers count as seen.
void GoHome(Game& game);
// Goes on from the start screen to whatever the game shows next. Taps the buttons of the start screen, closes an ad or
// the language question, and leaves nothing else out.
void PassStartScreen(Game& game);
// Returns the names of the open popups, the front-most one last.
std::vector<std::string> OpenPopups();
// Call this before you store anything for a new player. It writes the defaults of a first start, which would otherwise
// wipe what you have stored.
void PrepareStore();
// Lets every event run as soon as its day comes, without its delay or its turn after other events.
void SkipEventDelays();
// Call this before the first scene loads. Sets the language as if the player had chosen it earlier.
void SetLanguage(const std::string& code);
// Throws if the game doesn't have that language. The message lists the languages that it has.
void DemandLanguage(const std::string& code);
// Makes this the player's current level, and enters it behind the curtain as the play button does.
void EnterLevel(Game& game, int level);
// Moves the game's own clock, which doesn't follow the device's clock.
void SkipTime(TimeSpan span);

// If the object `what` waits in a closed drawer, returns the point to tap first, which opens the drawer. `what` is a
// name, or a text in quotation marks.
std::optional<Vec2> DrawerPointFor(const std::string& what);

// Returns the middle of the square in pixels of the screen. Returns nothing if there is no board or no such square.
std::optional<Vec2> PointOf(Square square);

}  // namespace GameSteps
