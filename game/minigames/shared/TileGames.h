#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Ref.h"

class IAdRewardProvider;
struct Sprite;
enum class WatchAdTypes;

// Functions that both tile games use.
namespace TileGames {

inline constexpr int kFaceCount = 20;

// Changes the scene with a fade, and restores the normal time scale. Does nothing if a scene is already being loaded,
// so a second tap does no harm. `onCovered` runs when the screen is dark.
void Load(std::string_view scene, Callback<> onCovered = {});
// These two return to the main screen. They load the start screen, which starts the game up again.
void GoHome();
void GoHomeAfter(Callback<> onCovered);

// Returns true if the back key was pressed and the scene should react to it. If a popup of the main game or the
// no-internet panel is open, the key closes that instead, and the result is false. Call this only once a frame.
bool ConsumeBackKey();

// Call this when the player taps an offer to watch an ad. Calls the receiver's WatchAds, or shows the scene's
// no-internet panel if there is no connection.
void OfferAd(IAdRewardProvider& receiver);
void RequestAd(Ref<IAdRewardProvider> receiver, WatchAdTypes kind);

// Returns the height of a flight's arc in the world. It depends on the camera's size, so that the flying object never
// leaves the screen.
float ArcHeight(float jumpPower);

// Returns the picture of a tile. `index` is from 0 to kFaceCount - 1. The first pictures are the easiest to tell apart.
std::shared_ptr<const Sprite> Face(int index);
// Plays a sound from `content/sound/tiles.json`. Leave out "tiles/" in its name.
void Sound(std::string_view name);
void StartMusic();

}  // namespace TileGames
