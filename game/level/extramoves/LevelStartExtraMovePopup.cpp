/*
 * Runs the panel that slides in from above and offers moves for an ad. Show stores the close
 * action, fills in the texts and starts the slide. Hide and WatchAds both end in SlideOut, which
 * runs the stored action and then switches the object off. The reward comes separately through
 * GiveAdWatchReward, so the close action can't tell whether moves were given.
 */
#include "game/level/extramoves/LevelStartExtraMovePopup.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/guards/ImmidiateClickDetect.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/guards/EscapeHelper.h"

REGISTER(LevelStartExtraMovePopup);

namespace {

constexpr float kAboveScreen = 1000;
constexpr float kDimming = 0.5f;
constexpr float kFadeSeconds = 0.2f;
constexpr float kPressGap = 1;

}  // namespace

void LevelStartExtraMovePopup::Describe(Description<LevelStartExtraMovePopup>& type) {
  using Self = LevelStartExtraMovePopup;
  type.Field("_rectTransform", &Self::_rectTransform)
      .Field("imgInnertext", &Self::imgInnertext)
      .Field("infotext", &Self::infotext)
      .Field("buttontext", &Self::buttontext)
      .Field("bg", &Self::bg)
      .Field("_moveSpeed", &Self::_moveSpeed)
      .Call("Hide", &Self::Hide)
      .Call("WatchAds", &Self::WatchAds);
}

void LevelStartExtraMovePopup::OnEnabled() {
  // The back key goes through Hide, so it passes the same check for hasty presses as a tap.
  if (EscapeHelper::Instance)
    EscapeHelper::Instance->OnFreePress.AddWhileEnabled(this, &LevelStartExtraMovePopup::Hide);
}

void LevelStartExtraMovePopup::Show(Callback<> closeAction) {
  const int moves = GlobalVariable::ExtraMoveInLevelStartExtraMovePopup;
  CloseAction = std::move(closeAction);
  Object().SetActive(true);
  imgInnertext->SetPlain(Concat("+", moves));
  infotext->SetTerm("extra-moves.offer", moves);
  buttontext->SetTerm("Add {0} Moves", moves);
  AudioManager::Play(UIAudioClipEnum::LevelGoal);
  // The panel starts 1000 units above its resting place at 0, and `_moveSpeed` is the duration of
  // the slide.
  _rectTransform->SetAnchoredPosition({0, kAboveScreen});
  Tween::MoveAnchoredY(_rectTransform, 0, _moveSpeed).SetEase(Ease::OutBack);
  Tween::Fade(bg, kDimming, kFadeSeconds);
}

void LevelStartExtraMovePopup::Hide() {
  if (!ImmidiateClickDetect::IsImmidiateClick(kPressGap)) SlideOut();
}

void LevelStartExtraMovePopup::WatchAds() {
  if (ImmidiateClickDetect::IsImmidiateClick(kPressGap)) return;
  GameUtilities::WatchAdToGetReward(this, WatchAdTypes::Match3SceneExtraMove);
  // This doesn't wait for the ad to end. It calls SlideOut directly, because Hide would check the
  // press a second time.
  SlideOut();
}

void LevelStartExtraMovePopup::GiveAdWatchReward() {
  LevelScreenExtraMoveHandler::Instance->AddExtraMoveFromSceneButton(
      GlobalVariable::ExtraMoveInLevelStartExtraMovePopup);
}

void LevelStartExtraMovePopup::SlideOut() {
  // The way out starts at the resting place, even if the panel was still sliding in.
  _rectTransform->SetAnchoredPosition({});
  Tween::MoveAnchoredY(_rectTransform, kAboveScreen, _moveSpeed).SetEase(Ease::InBack).OnComplete([this] {
    // The action is taken out before it runs, so a second slide-out can't run it again.
    std::exchange(CloseAction, {})();
    Object().SetActive(false);
  });
  Tween::Fade(bg, 0, kFadeSeconds);
}
