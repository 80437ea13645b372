#pragma once

#include <vector>

#include "engine/objects/Component.h"

// The candies pour onto the board while the goals are shown. Only their pictures move: each lies in its square all the
// time, and obstacles stand there from the start. A touch sets everything in its place in the same frame.
class BoardEntrance final : public Component {
 public:
  // Takes the candies out of sight, while the level is still behind its curtain.
  void Prepare();
  void Play();
  void Finish();

  void OnUpdate() override;

 private:
  struct Candy {
    Lease<GameObject> picture;
    // From its place up to the rim.
    float headroom = 0;
    float start = 0;
  };

  void Place(const Candy& candy) const;
  void LightRim(float share) const;

  std::vector<Candy> candies;
  // From how far above their places they come, which keeps them apart.
  float height = 0;
  bool isPlaying = false;
  float elapsed = 0;
};
