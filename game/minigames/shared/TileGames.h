#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/Ref.h"

class IAdRewardProvider;
struct Sprite;
enum class WatchAdTypes;

// What both tile games do alike.
namespace TileGames {

inline constexpr int kFaceCount = 20;

// Through a fade, and at normal speed afterwards. Does nothing while a scene is on its way, so a second press is
// harmless. `onCovered` runs when nothing of the old scene is seen any more.
void Load(std::string_view scene, Callback<> onCovered = {});
// Through the start screen to the main scene.
void GoHome();
void GoHomeAfter(Callback<> onCovered);

// Whether the back key of this frame is the scene's to answer. What lies over both games gets it here first: the
// main game's popups and the no-internet panel. Ask once in a frame.
bool ConsumeBackKey();

// A tapped offer: the receiver's WatchAds, or without a connection the scene's no-internet panel.
void OfferAd(IAdRewardProvider& receiver);
void RequestAd(Ref<IAdRewardProvider> receiver, WatchAdTypes kind);

// The height in the world of a flight's arc, so that it stays on the screen whatever the camera's size.
float ArcHeight(float jumpPower);

// From 0; the first ones are the easiest to tell apart.
std::shared_ptr<const Sprite> Face(int index);
// A sound of content/sound/tiles.json, without "tiles/".
void Sound(std::string_view name);
void StartMusic();

}  // namespace TileGames
