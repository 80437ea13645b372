#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/math/Vec.h"
#include "engine/objects/Event.h"
#include "engine/time/Animated.h"
#include "engine/time/Random.h"

struct Burst;
class Swarm;
using BurstPtr = std::shared_ptr<const Burst>;

// Plays a burst; content/README.md describes how bursts are written. Among widgets, a unit of the burst is 100 canvas
// units. The first particles appear later in the frame, so you can still move the object after Play. Deactivating the
// object removes all particles. Particles have random numbers of their own, so they never change those of the game.
// Functions with `withChildren` also apply to the Particles of all objects below.
// Fields: burst, playOnEnable, whenDone, speed, unscaled. Operations: PlayBurst, StopBurst.
class Particles final : public Drawable, public Animated {
 public:
  // What happens to the object when the last particle is gone, including those of Particles below it.
  NAMED_ENUM_IN_CLASS(WhenDone, Stay, Deactivate, Destroy);

  static void Describe(Description<Particles>& type);
  // Creates an object that plays the burst at this position in the world and then destroys itself.
  static Particles& Spawn(std::string_view burst, Vec3 position, GameObject* parent = nullptr);

  Particles();
  ~Particles() override;

  // These two do nothing if the burst is the same as before. Otherwise they remove all particles and, if `playOnEnable`
  // is set, play the new burst.
  void SetBurst(BurstPtr burst);
  void SetBurst(std::string_view path);
  const BurstPtr& GetBurst() const { return burst; }

  // Starts the burst from its beginning. Older particles stay. After Pause, continues instead. Does nothing if the
  // object is inactive.
  void Play(bool withChildren = true);
  void Pause(bool withChildren = true);
  // Creates no more particles. Those that exist live on to their end.
  void Stop(bool withChildren = true);
  // Removes all particles, but lets the emitters continue.
  void Clear(bool withChildren = true);
  // Whether there are particles, or more will be created.
  bool IsAlive(bool withChildren = true) const;
  bool IsEmitting() const;
  bool IsPaused() const { return paused; }
  int Count() const;
  // Returns the maximum number of seconds from Play until the last particle is gone. For a loop, this is one round and
  // a particle's life.
  float Duration(bool withChildren = true) const;

  void SetTint(Color tint, bool withChildren = true);
  // In degrees. Added to the rotation of particles that are created from now on.
  void SetStartRotation(float degrees, bool withChildren = true);

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnEnabled() override;
  void OnDisabled() override { Reset(); }
  void OnParentChanged() override;
  void OnUseEnded() override { Reset(); }

  bool playOnEnable = true;
  WhenDone whenDone = WhenDone::Stay;
  // Raised when the last particle is gone, including those of Particles below this object.
  Event<> OnDone;

 private:
  void Advance(float seconds) override;
  bool IsSettled() const override;

  void OnFieldsChanged();
  void PlayAll() { Play(); }
  void StopAllBursts() { Stop(); }
  void Reset();
  std::vector<Particles*> Family(bool withChildren) const;

  BurstPtr burst;
  // The burst for which `swarms` were made.
  BurstPtr shown;
  std::vector<Swarm> swarms;
  Random random;
  float unit = 1;
  float startRotation = 0;
  bool playing = false;
  bool paused = false;
};
