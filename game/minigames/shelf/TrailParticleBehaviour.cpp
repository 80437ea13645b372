#include <vector>

#include "engine/draw/Trail.h"
#include "game/minigames/kit/effects/ParticleCase.h"

namespace tilematch {

// Clears the trails of an effect when it ends. Otherwise they would still be there when it plays again.
class TrailParticleBehaviour final : public ParticleBehaviour {
 public:
  static void Describe(Description<TrailParticleBehaviour>& type) {
    type.Field("trails", &TrailParticleBehaviour::trails);
  }

  void OnParticleActivated() override {}
  void OnParticleDisabled() override {
    for (const Ref<Trail>& trail : trails) trail->Clear();
  }

 private:
  std::vector<Ref<Trail>> trails;
};
REGISTER(TrailParticleBehaviour);

}  // namespace tilematch
