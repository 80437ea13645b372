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

// Plays a burst; content/README.md tells how they are written. Among widgets a unit of the burst is 100 canvas units.
// The first particles are born in the frame's pass, so the object may be placed after Play. Deactivating clears them.
// Their chance is their own: they never change a draw of the game.
// Fields: burst, playOnEnable, whenDone, speed, unscaled. Operations: PlayBurst, StopBurst.
class Particles final : public Drawable, public Animated {
 public:
  // What becomes of the object when the last particle, those below it included, has gone.
  NAMED_ENUM_IN_CLASS(WhenDone, Stay, Deactivate, Destroy);

  static void Describe(Description<Particles>& type);
  // A new object that plays the burst at this place in the world and then destroys itself.
  static Particles& Spawn(std::string_view burst, Vec3 position, GameObject* parent = nullptr);

  Particles();
  ~Particles() override;

  // Clears what flies.
  void SetBurst(BurstPtr burst);
  void SetBurst(std::string_view path);
  const BurstPtr& GetBurst() const { return burst; }

  // From the beginning, beside what still flies; after Pause it goes on instead. Nothing on an inactive object.
  void Play(bool withChildren = true);
  void Pause(bool withChildren = true);
  // What flies lives out.
  void Stop(bool withChildren = true);
  // Takes away what flies; the emitters go on.
  void Clear(bool withChildren = true);
  // Whether anything flies or is still to come.
  bool IsAlive(bool withChildren = true) const;
  bool IsEmitting() const;
  bool IsPaused() const { return paused; }
  int Count() const;
  // From Play until the last particle has gone, at the latest; of a loop, one round and a life.
  float Duration(bool withChildren = true) const;

  void SetTint(Color tint, bool withChildren = true);
  // Degrees, added to the rotation of those that are born from now on.
  void SetStartRotation(float degrees, bool withChildren = true);

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnEnabled() override;
  void OnDisabled() override { Reset(); }
  void OnParentChanged() override;
  void OnUseEnded() override { Reset(); }

  bool playOnEnable = true;
  WhenDone whenDone = WhenDone::Stay;
  // The last particle, those below it included, has gone.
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
  // The burst that `swarms` were made for.
  BurstPtr shown;
  std::vector<Swarm> swarms;
  Random random;
  float unit = 1;
  float startRotation = 0;
  bool playing = false;
  bool paused = false;
};
