#pragma once

namespace tilematch {

// Shows an interstitial as a finished level is left, if one is ready. The second provider always keeps the pause
// between two of them; the first one only with `alwaysPaced`.
void AdOnInvervalsSetups(bool alwaysPaced);

}  // namespace tilematch
