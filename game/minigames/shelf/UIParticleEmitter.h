#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/minigames/kit/pool/Pool.h"
#include "game/minigames/shelf/UIParticle.h"
#include "game/minigames/shelf/UIParticleSettings.h"

class Rect;

namespace tilematch {

// Base class of the two emitters below. Moves their particles in every frame, and creates new ones.
class UIParticleEmitter : public Component {
 public:
  static void Describe(Description<UIParticleEmitter>& type);
  void OnLateUpdate() override;

  bool IsPlaying = false;
  // If true, the emitter's object is deactivated when its last particle has died.
  bool DisableWhenReady = false;

 protected:
  virtual void Spawn(float timeSpend) = 0;
  virtual void FireBursts() {}

  std::shared_ptr<UIParticleSettings> settings;
  std::vector<Ref<UIParticle>> particles;
  double lastSpawnTime = 0;
};

// Creates particles around its own place, steadily and in bursts.
class UIParticleSystem final : public UIParticleEmitter {
 public:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  struct BurstData {
    bool isActive = false;
    BurstSettings burstSettings;
    int counter = 0;
    double timeToSpawn = 0;
  };

  void Spawn(float timeSpend) override;
  void FireBursts() override;
  Vec2 RandomPosition() const;

  std::optional<RuntimeGenericPool<UIParticle>> particlesPool;
  std::vector<BurstData> burstsData;
};

// Creates particles steadily, at the place of `targetRect`. It needs a pool: call SetPool first.
class UIParticleTrail final : public UIParticleEmitter {
 public:
  static void Describe(Description<UIParticleTrail>& type);

  void SetPool(std::shared_ptr<PoolGeneric<UIParticle>> pool) { particlePool = std::move(pool); }
  void Init();
  void OnCreated() override { Init(); }

  Vec3 NormalizedVelocity{0, 1};

 private:
  void Spawn(float timeSpend) override;

  Ref<Rect> targetRect;
  std::shared_ptr<PoolGeneric<UIParticle>> particlePool;
};

}  // namespace tilematch
