#include "game/liveops/hunts/HuntHintInfo.h"

#include "engine/objects/GameObject.h"

REGISTER(HuntHintInfo);

void HuntHintInfo::Describe(Description<HuntHintInfo>& type) {
  type.Base<HintInfo>().Field("blackBg", &HuntHintInfo::blackBg);
}

void HuntHintInfo::StartAnimation() {
  constexpr float kDarkness = 0.75f, kFadeSeconds = 0.2f;
  Tween::Fade(blackBg, kDarkness, kFadeSeconds).From(0);
  HintInfo::StartAnimation();
}

void HuntHintInfo::CloseHint() {
  HintInfo::CloseHint();
  if (waitForClose) hintParent->SetActive(false);
}

HintInfo::CornerMotion HuntHintInfo::MotionOf(int corner, float restY) const {
  constexpr CornerMotion kFromHeight[] = {{200, 0.5f, 10}, {200, 0.6f, 10}, {-200, 0.7f, -10}, {-200, 0.8f, -10}};
  CornerMotion motion = kFromHeight[corner];
  motion.drop -= restY;
  return motion;
}
