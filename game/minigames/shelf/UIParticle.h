#pragma once

#include <memory>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Image;

namespace tilematch {

struct UIParticleSettings;

// A picture on the canvas, which is moved by a UIParticleEmitter. Its object must have an Image.
class UIParticle final : public Component {
 public:
  // Starts the particle as if it had already lived for `timeSpend` seconds.
  void Init(std::shared_ptr<const UIParticleSettings> settings, float timeSpend, Vec2 targetAnchoredPosition,
            Vec2 normalizedVelocity);
  // Moves the particle. Returns true when its life is over.
  bool Tick();

 private:
  Vec2 RandomVelocity(Vec2 position, Vec2 direction) const;
  void Show(float share);

  std::shared_ptr<const UIParticleSettings> Settings;
  Ref<Image> image;
  double spawnTime = 0;
  float lifetime = 0;
  Color startColor;
  Vec2 startSize;
  Vec2 velocity;
  float angularVelocity = 0;
};

}  // namespace tilematch
