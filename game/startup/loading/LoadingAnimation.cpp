#include "game/startup/loading/LoadingAnimation.h"

#include "engine/draw/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/LevelPlayPort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/startup/loading/LoadingTutorialSelector.h"

REGISTER(LoadingAnimation);

namespace {

constexpr int kAnySkin = -1;
constexpr int kSkinCount = 8;

struct LevelSkins {
  int level;
  int entering;
  int leaving;
};

constexpr LevelSkins kLevelSkins[] = {{1, 0, kAnySkin}, {2, 3, 0}, {3, 1, 4}, {4, 5, 2}, {5, 7, 6}, {6, kAnySkin, 7}};

constexpr float kClosingSeconds = 1;
constexpr float kBarScaleSeconds = 0.5f;
constexpr float kBarFillSeconds = 1.5f;
constexpr float kCaptionInSeconds = 1;

}  // namespace

std::optional<int> FindLevelToLoad() {
  const std::optional<int> chosen = LevelPlayPort::Get().GetLevelNumberToLoad();
  const int level = chosen ? *chosen : LevelProgressPort::Get().GetLevel();
  if (level == 0) DebugClass::DebugErrorMessage("ssqq");
  if (LevelPlayPort::Get().IsInCatalogue(level)) return level;
  DebugClass::DebugErrorMessage("s is null");
  return std::nullopt;
}

void LoadingAnimation::Describe(Description<LoadingAnimation>& type) {
  type.Field("skeletonAnimation", &LoadingAnimation::skeletonAnimation)
      .Field("loadingSlider", &LoadingAnimation::loadingSlider)
      .Field("LoadingText", &LoadingAnimation::LoadingText)
      .Field("LDIC", &LoadingAnimation::LDIC)
      .Field("tips", &LoadingAnimation::tips);
}

std::string LoadingAnimation::ChooseSkin(std::optional<int> level, bool entersLevel) {
  int skin = kAnySkin;
  for (const LevelSkins& row : kLevelSkins) {
    if (row.level == level) skin = entersLevel ? row.entering : row.leaving;
  }
  return std::to_string(skin == kAnySkin ? Random::Range(1, kSkinCount) : skin);
}

void LoadingAnimation::OnCreated() {
  if (LoadingManager::Instance) LoadingManager::Instance->SetLoadingAnimation(this);
}

Promise<> LoadingAnimation::PlayEnter(std::string_view scene) {
  const bool entersLevel = scene == SceneNames::kLevel;
  levelInfo = FindLevelToLoad();
  if (tips) tips->SetMode(entersLevel);
  AudioManager::Instance->StopMusic();

  // All these tweens ignore the time scale, because the player can leave a level while it is paused.
  Tween::ScaleX(loadingSlider, 1, kBarScaleSeconds).From(0).SetUnscaled();
  Tween::Slide(loadingSlider, 1, kBarFillSeconds).SetUnscaled();
  Tween::Fade(LoadingText, 1, kCaptionInSeconds).From(0).SetUnscaled();
  skeletonAnimation->SetSkin(ChooseSkin(levelInfo, entersLevel));
  skeletonAnimation->Restart();
  skeletonAnimation->Play(0, "Entry");
  skeletonAnimation->Queue(0, "Closed", true);

  _enter = {};
  Tween::After(this, kClosingSeconds, [this] {
    Closed = true;
    _enter.Resolve();
  });
  return _enter;
}

Promise<> LoadingAnimation::PlayExit() {
  _exit = {};
  Tween::After(this, 0, [] { DebugClass::DebugNormalMessage("|=>| 1 lOADING CLOSED!!!!"); });
  DebugClass::DebugNormalMessage("|=>| 2 lOADING CLOSED!!!!");
  loadingSlider->Object().SetActive(false);
  LoadingText->SetActive(false);
  LDIC->SetEnabled(false);
  skeletonAnimation->Play(0, "Exit")->OnComplete(this, [this] {
    Closed = false;
    _exit.Resolve();
  });
  return _exit;
}
