#include "game/minigames/shared/SceneFade.h"

#include <utility>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"

REGISTER(SceneFade);

namespace {

constexpr float kSceneOutSeconds = 0.2f;
// The first frames of a new scene take longest. The screen stays dark for this time, so that the player doesn't see
// them stutter.
constexpr float kSceneInDelay = 0.05f;
constexpr float kSceneInSeconds = 0.3f;

}  // namespace

void SceneFade::Describe(Description<SceneFade>& type) { type.Field("veil", &SceneFade::veil); }

void SceneFade::To(std::string scene, Callback<> onCovered) {
  if (!instance) {
    instance = GameObject::Spawn("tiles/scene-fade")->Get<SceneFade>();
    instance->Object().KeepAcrossScenes();
  }
  instance->Darken(std::move(scene), std::move(onCovered));
}

void SceneFade::Darken(std::string scene, Callback<> onCovered) {
  isLeaving = true;
  veil->SetTakesTouches(true);
  Clock::SetScale(0);
  const auto change = [this, scene, onCovered, from = Ref<Scene>(&Scenes::Active())] {
    Clock::SetScale(1);
    // Something else has changed the scene in the meantime, such as a restart of the game.
    if (!from) return Brighten();
    onCovered();
    Scenes::Load(scene).OnDone(this, [this] { Brighten(); });
  };
  fade.Kill();
  fade = Tween::Fade(veil, 1, kSceneOutSeconds).SetUnscaled().OnComplete(this, change);
}

void SceneFade::Brighten() {
  isLeaving = false;
  veil->SetTakesTouches(false);
  fade = Tween::Fade(veil, 0, kSceneInSeconds).SetUnscaled().SetDelay(kSceneInDelay);
  fade.OnComplete(this, [this] { Object().Destroy(); });
}
