#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Burst.h"
#include "engine/math/Transform.h"

class Painter;
class Random;

// The living particles of one Emitter. For Particles only.
class Swarm {
 public:
  // Where new particles are born.
  struct Origin {
    // From authored units to the object's space, and from there to the world.
    float unit = 1;
    Transform toWorld;
    float rotation = 0;
  };

  static constexpr size_t kMaxParticles = 1000;
  // For tools that never draw: when off, a burst lasts as long as ever, but throws nothing.
  static inline bool throwsParticles = true;

  // The emitter must outlive it.
  explicit Swarm(const Emitter& emitter) : emitter(&emitter) {}

  void Start();
  void Stop() { emitting = false; }
  void Clear() { particles.clear(); }
  void Advance(float seconds, const Origin& origin, Random& random);

  bool IsEmitting() const { return emitting; }
  bool Loops() const { return emitting && emitter->loop; }
  int Count() const { return int(particles.size()); }
  // In the object's space.
  std::optional<Box> Bounds(const Origin& origin) const;
  void Draw(Painter& painter, const Origin& origin, BlendMode usualBlend) const;

 private:
  // In authored units; in world space, times `unit`.
  struct Particle {
    Vec2 position;
    Vec2 velocity;
    float unit = 1;
    float age = 0;
    float life = 1;
    float rotation = 0;
    float spin = 0;
    float tumble = 0;
    float scale = 1;
    // Drawn at birth, from 0 to 1.
    float pictureLot = 0;
    float sizeLot = 0;
    float colorLot = 0;
    float alphaLot = 0;
    float phase = 0;
  };

  void Step(float seconds, const Origin& origin, Random& random);
  void Emit(float seconds, const Origin& origin, Random& random);
  void Add(int count, const Origin& origin, Vec2 wayBack, Random& random);
  Particle Make(const Origin& origin, float angleLot, Random& random) const;
  const Sprite& PictureOf(const Particle& particle, Box& cell) const;
  Vec2 SizeOf(const Particle& particle, const Sprite& sprite) const;
  bool IsInWorld() const { return emitter->space == Emitter::Space::World; }

  const Emitter* emitter;
  std::vector<Particle> particles;
  bool emitting = false;
  float time = 0;
  int rounds = 0;
  // The part of a particle that rate and distance have earned so far.
  float owed = 0;
  // In the world, a frame ago; none until the first frame after Start.
  std::optional<Vec2> lastPlace;
};
