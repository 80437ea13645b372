/*
 * Controls a cheat button that jumps past the first level. OnStart hides the button and connects
 * the click, and the unloading of the preloader scene decides whether it appears. A click changes
 * the player's progress first and then switches to the main scene.
 */
#include "game/startup/screen/SkipIntroButton.h"

#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "game/core/app/SceneNames.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(SkipIntroButton);

namespace {

constexpr int kGiftedStars = 1000;

}  // namespace

void SkipIntroButton::Describe(Description<SkipIntroButton>& type) { type.Field("Button", &SkipIntroButton::Button); }

void SkipIntroButton::OnCreated() { Scenes::OnUnloaded.Add(this, &SkipIntroButton::OnSceneUnloaded); }

void SkipIntroButton::OnStart() {
  Button->Object().SetActive(false);
  if (DevToolsPort::Get().CanCheat()) Button->OnClick.Add(this, &SkipIntroButton::OnClick);
}

void SkipIntroButton::OnSceneUnloaded(const std::string& scene) {
  // The permission is tested here too, because OnCreated subscribes this handler without asking
  // for it.
  if (!DevToolsPort::Get().CanCheat() || !Strings::EqualIgnoringCase(scene, SceneNames::kPreloader)) return;
  Button->Object().SetActive(LevelProgressPort::Get().GetLevel() == 1);
}

void SkipIntroButton::OnClick() {
  // A second click while the scene is still changing would raise the level again, so only the
  // first one counts.
  if (std::exchange(_isClicked, true)) return;
  DataStoreManager::SetAmount(ScoreTypeEnum::Star, kGiftedStars);
  LevelProgressPort::Get().IncreaseAndCommitLevel();
  CutscenePort::Get().DestroyCutsceneManager();
  LoadingManager::Instance->LoadMainScene();
}
