#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Burst.h"
#include "engine/math/Transform.h"

class Painter;
class Random;

// The living particles of one Emitter. Only Particles uses this class.
class Swarm {
 public:
  // Where new particles are created.
  struct Origin {
    // `unit` converts from authored units to the object's space, and `toWorld` from there to the world.
    float unit = 1;
    Transform toWorld;
    float rotation = 0;
  };

  static constexpr size_t kMaxParticles = 1000;
  // Set this to false in tools that never draw, to save time. Then no particles are created, and a burst is done as
  // soon as its emitters are.
  static inline bool createsParticles = true;

  // The emitter must outlive the swarm.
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
  // In authored units. If the emitter's space is World, `position` and `velocity` are in world units instead, and
  // `unit` is the size of an authored unit in the world.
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
    // Random numbers from 0 to 1 that are chosen at birth. They decide which value of a range or list the particle
    // gets.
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
  // The fraction of a particle that `rate` and `perUnit` have added up so far. At 1, a particle is created.
  float owed = 0;
  // The object's position in the world, one frame ago. Empty until the first frame after Start.
  std::optional<Vec2> lastPlace;
};
