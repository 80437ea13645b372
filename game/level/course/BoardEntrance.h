#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Lets the candies pour onto the board while the goals are shown. Only their pictures move: each candy is in its square
// all the time, and obstacles are there from the start. A touch puts all candies in their places at once.
class BoardEntrance final : public Component {
 public:
  // Hides the candies above the board. Call this before the loading screen opens.
  void Prepare();
  void Play();
  void Finish();

  void OnUpdate() override;

 private:
  struct Candy {
    Lease<GameObject> picture;
    // The distance from this candy's square to the board's upper rim, in squares.
    float headroom = 0;
    float start = 0;
  };

  void Place(const Candy& candy) const;
  void LightRim(float share) const;

  std::vector<Candy> candies;
  // How many squares above its place each candy starts. The distance is the same for all, so that they don't overlap.
  float height = 0;
  bool isPlaying = false;
  float elapsed = 0;
};
