#pragma once

class GameObject;
enum class WatchAdTypes;

namespace tilematch {

// As a screen opens: has its rewarded ad loaded, or hides the offer where there are no ads.
void PrepareAdOffer(GameObject& offer, WatchAdTypes kind);

// Shows an interstitial as a finished level is left, if one is ready. The second provider always keeps the pause
// between two of them; the first one only with `alwaysPaced`.
void AdOnInvervalsSetups(bool alwaysPaced);

}  // namespace tilematch
