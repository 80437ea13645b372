#pragma once

// When an ad that nobody asked for would be in the way.
namespace AdMoments {

// A film, a cutscene or a choice has the main scene to itself.
bool IsStoryOnScreen();

}  // namespace AdMoments
