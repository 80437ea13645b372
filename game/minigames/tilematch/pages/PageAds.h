#pragma once

class GameObject;
enum class WatchAdTypes;

namespace tilematch {

// Call this when a screen with an ad offer opens. Starts loading the ad, or hides the offer if the game has no ads.
void PrepareAdOffer(GameObject& offer, WatchAdTypes kind);

// Call this when the player leaves a finished level. Shows an interstitial ad if one is ready.
// With `alwaysPaced`, there must be some time since the last ad. The second ad provider always keeps that pause.
void AdOnInvervalsSetups(bool alwaysPaced);

}  // namespace tilematch
