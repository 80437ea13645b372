#pragma once

// Tells when no ad may appear, and when an ad covers the game.
namespace AdMoments {

// Whether the main scene shows a film, a cutscene or a choice. Ads must not interrupt these.
bool IsStoryOnScreen();
// Whether either provider shows a rewarded video, an interstitial or the app-open ad.
bool IsFullScreenAdUp();

}  // namespace AdMoments
