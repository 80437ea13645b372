/*
 * Draws one goal from a shared model and never changes that model. SetTargetView must come first,
 * because UpdateBoardView reads the model without a null check. Later changes to the model show
 * only after another UpdateBoardView, while AnimateDecrease adds effects and leaves the number
 * alone.
 */
#include "game/board/core/goals/Match3TargetObjectView.h"

#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(Match3TargetObjectView);

namespace {

constexpr float kBumpScale = 1.25f;
constexpr float kGrowSeconds = 0.1f;
constexpr float kShrinkSeconds = 0.2f;

}  // namespace

void Match3TargetObjectView::Describe(Description<Match3TargetObjectView>& type) {
  type.Field("targetObjectItemViewUI", &Match3TargetObjectView::targetObjectItemViewUI)
      .Field("targetItemText", &Match3TargetObjectView::targetItemText)
      .Field("completeImage", &Match3TargetObjectView::completeImage)
      .Field("particle", &Match3TargetObjectView::particle)
      .Field("minFrameDelayBetweenSound", &Match3TargetObjectView::minFrameDelayBetweenSound);
}

void Match3TargetObjectView::SetTargetView(GoalModelPtr goal) {
  targetItemBaseModel = std::move(goal);
  UpdateBoardView();
}

void Match3TargetObjectView::UpdateBoardView() {
  const Match3TargetItemBaseModel& goal = *targetItemBaseModel;
  targetObjectItemViewUI->SetDropType(goal.match3targetItemType, false);
  targetItemText->SetText(Concat(goal.Remaining()));
  // The number and the tick replace each other: 7 of 10 shows 3, and 10 of 10 shows only the tick.
  targetItemText->Object().SetActive(!goal.IsMet());
  completeImage->Object().SetActive(goal.IsMet());
}

void Match3TargetObjectView::AnimateDecrease() {
  particle->Play();
  // Stops a bounce that is still running, or two sequences would scale the same picture.
  currentSequence.Kill();
  // Only the sound is limited. With a delay of 3, a sound in frame 100 blocks others until frame
  // 104, because the comparison is strict.
  if (nextAllowedSoundFrame < Clock::Frame()) {
    nextAllowedSoundFrame = Clock::Frame() + minFrameDelayBetweenSound;
    AudioManager::Play(UIAudioClipEnum::CollectingTargets);
  }
  GameObject& picture = targetObjectItemViewUI->Object();
  // The last step scales to exactly 1, so an interrupted bounce still ends at normal size.
  currentSequence = Tween::Sequence(this)
                        .Append(Tween::Scale(picture, kBumpScale, kGrowSeconds))
                        .Append(Tween::Scale(picture, 1, kShrinkSeconds));
}

Box Match3TargetObjectView::PictureBox() const { return targetObjectItemViewUI->Object().Get<Rect>()->WorldBox(); }
