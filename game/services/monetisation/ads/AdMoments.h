#pragma once

// When ads are in the way, or would be.
namespace AdMoments {

// A film, a cutscene or a choice has the main scene to itself.
bool IsStoryOnScreen();
// A video, an interstitial or the app-open ad of either provider.
bool IsFullScreenAdUp();

}  // namespace AdMoments
