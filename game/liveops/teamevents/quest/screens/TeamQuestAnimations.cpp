/*
 * Plays the motion on the quest board: a note's progress bar filling up, the scroll that brings a
 * note into view, and the star that flies from a note to the team's bar. The component for the
 * whole board keeps its running sequence in `playing` and awaits the note's own routines from
 * there, so that scroll, fill, completion clip and claim follow one another. The star's flight is
 * kept apart in `flight` and ends by redrawing the board. The waits in the routines count unscaled
 * time.
 */
#include "game/liveops/teamevents/quest/screens/TeamQuestAnimations.h"

#include "engine/device/System.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/hud/tweens/ClickAnimation.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/teamevents/quest/screens/SingleTeamQuestInfoUI.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestMainPopUp.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestProgressView.h"

REGISTER(SingleQuestViewUIAnimations);
REGISTER(TeamQuestMainPopUpUIAnimation);

namespace {

// PlayScrollAnimation divides a quest's index by this to find its row, so it has to match the
// layout of the notes on the board.
constexpr int kNotesInRow = 3;
constexpr float kSecondsOfQuestSparks = 3;
// With a completion clip of 1 second, the sparks start after 0.8 seconds.
constexpr float kSparksBeforeClipEnd = 0.2f;
constexpr float kSecondsBeforeTryout = 0.5f;

// An earlier burst may still be waiting to hide the sparks. Without KillAll, a burst that starts 2
// seconds after another would be cut off after 1 second. The object is switched off first because
// it may still be active, and then switching it on would change nothing.
void ShowQuestSparks(GameObject& sparks) {
  Tween::KillAll(sparks);
  sparks.SetActive(false);
  sparks.SetActive(true);
  Tween::After(sparks, kSecondsOfQuestSparks, [&sparks] { sparks.SetActive(false); });
}

}  // namespace

void SingleQuestViewUIAnimations::Describe(Description<SingleQuestViewUIAnimations>& type) {
  using Self = SingleQuestViewUIAnimations;
  type.Field("mySingleQuestInfoUI", &Self::mySingleQuestInfoUI)
      .Field("starParticles", &Self::starParticles)
      .Field("questAnimator", &Self::questAnimator)
      .Field("fillAnimationTime", &Self::fillAnimationTime)
      .Field("extraClipDelay", &Self::extraClipDelay)
      .Call("Test_ProgressAnimation", &Self::Test_ProgressAnimation)
      .Call("Test_TaskCompleteAnimation", &Self::Test_TaskCompleteAnimation);
}

// Play is not awaited, so the routine waits for the clip's length itself, plus a short rest. A
// clip of 0.5 seconds with the default delay takes 0.7 seconds. `state` is passed by value so that
// the routine owns it during the wait.
Routine SingleQuestViewUIAnimations::PlayAndRest(std::string state) {
  questAnimator->Play(state);
  co_await UnscaledSeconds(questAnimator->ClipLength(state) + extraClipDelay);
}

// Sets the bar to the old score before the clip brings it in, then fills it, then takes it away.
// With the values of `testStep` the bar starts at 2 of 10 and fills up to 7.
Routine SingleQuestViewUIAnimations::OnPlayProgressAnimation(SingleQuestViewProgressAnimationData step) {
  starParticles->SetActive(false);
  mySingleQuestInfoUI->progressFillBar->InitializeProgressView(step.totalScore, step.startValue);
  co_await PlayAndRest("ProgressIn");
  co_await mySingleQuestInfoUI->progressFillBar->SetProgressAnimation(step.startValue, step.endValue,
                                                                      fillAnimationTime);
  co_await PlayAndRest("ProgressOut");
}

Routine SingleQuestViewUIAnimations::OnPlayTaskCompleteAnimation() {
  questAnimator->Play("Complete");
  // The caller goes on while the last 0.2 seconds of the clip are still playing. The sparks hide
  // themselves later.
  co_await UnscaledSeconds(questAnimator->ClipLength("Complete") - kSparksBeforeClipEnd);
  ShowQuestSparks(*starParticles);
}

void SingleQuestViewUIAnimations::Swing() { questAnimator->Play("Swing"); }

void SingleQuestViewUIAnimations::Test_ProgressAnimation() {
  if (System::IsDevelopmentBuild())
    Tween::After(this, kSecondsBeforeTryout, [this] { Run(OnPlayProgressAnimation(testStep)); });
}

void SingleQuestViewUIAnimations::Test_TaskCompleteAnimation() {
  if (System::IsDevelopmentBuild())
    Tween::After(this, kSecondsBeforeTryout, [this] { Run(OnPlayTaskCompleteAnimation()); });
}

void TeamQuestMainPopUpUIAnimation::Describe(Description<TeamQuestMainPopUpUIAnimation>& type) {
  using Self = TeamQuestMainPopUpUIAnimation;
  type.Field("teamQuestMainPopUp", &Self::teamQuestMainPopUp)
      .Field("tasksScroll", &Self::tasksScroll)
      .Field("starObject", &Self::starObject)
      .Field("targetPos", &Self::targetPos)
      .Field("starParticle", &Self::starParticle)
      .Field("barClickAnimation", &Self::barClickAnimation)
      .Field("starStartScale", &Self::starStartScale)
      .Field("starMidScale", &Self::starMidScale)
      .Field("starEndScale", &Self::starEndScale)
      .Field("midJumpDuration", &Self::midJumpDuration)
      .Field("midInterval", &Self::midInterval)
      .Field("endJumpPower", &Self::endJumpPower)
      .Field("endJumpDuration", &Self::endJumpDuration)
      .Field("scrollAnimationTime", &Self::scrollAnimationTime)
      .Field("Tst_TargetUI", &Self::Tst_TargetUI)
      .Field("Tst_prevVal", &Self::Tst_prevVal)
      .Field("Tst_AddVal", &Self::Tst_AddVal)
      .Field("Tst_targetVal", &Self::Tst_targetVal)
      .Field("Tst_isTaskCompleted", &Self::Tst_isTaskCompleted)
      .Call("Tst_PlayProgressAnimation", &Self::Tst_PlayProgressAnimation)
      .Call("Tst_PlayStartAnimation", &Self::Tst_PlayStartAnimation)
      .Call("Tst_ScrollAnimation", &Self::Tst_ScrollAnimation);
}

void TeamQuestMainPopUpUIAnimation::OnPlayProgressAnimation(const TeamQuestProgressAnimationData& step) {
  // One sequence runs at a time, so two of them can't scroll the board against each other. A
  // sequence stopped here doesn't get to its claim.
  playing.Stop();
  playing = Run(PlayStep(step));
}

void TeamQuestMainPopUpUIAnimation::ShowOwnNote(Ref<SingleTeamQuestInfoUI> note) {
  playing.Stop();
  playing = Run(ScrollAndClaim(note));
}

// Used when there is no new progress to animate. The quest may still wait to be claimed, for example if the game was
// restarted after it was finished.
Routine TeamQuestMainPopUpUIAnimation::ScrollAndClaim(Ref<SingleTeamQuestInfoUI> note) {
  // Scroll first, so that the note is in view when it is claimed.
  co_await PlayScrollAnimation(note);
  ClaimIfDue(*note);
}

// Claims the quest, unless the player's own tap has been faster. If the device's clock is wrong, the quest stays
// unclaimed until the player taps it.
void TeamQuestMainPopUpUIAnimation::ClaimIfDue(SingleTeamQuestInfoUI& note) {
  // This asks about the player's active quest, not about `note`, so the answer fits only if `note`
  // shows that quest. ShowPanel looks up the note for ShowOwnNote by the same ID.
  const bool isDue = TeamQuestEvent::Instance->IsRewardCollectionPending(TeamQuestEvent::Instance->GetActiveTaskID());
  if (isDue && !TimeCheck::IsTimeMismatchFound()) note.OnButtonClick_ShowQuest();
}

// Takes `step` by value, because the one in ShowPanel is a local variable and is gone before the
// routine ends.
Routine TeamQuestMainPopUpUIAnimation::PlayStep(TeamQuestProgressAnimationData step) {
  const Ref<SingleTeamQuestInfoUI> note = teamQuestMainPopUp->GetSingleQuestUIOfIndex(step.taskID);
  if (!note) co_return;
  // The order is start, end, total: an old score of 2, with 5 added and a target of 10, gives {2,
  // 7, 10}.
  const SingleQuestViewProgressAnimationData fill{
      step.previousScoreValue, step.previousScoreValue + step.totalAddedProgress, step.totalTargetProgress};
  // Draws the note as a running quest with its old score, so that the result isn't given away
  // while the board scrolls.
  note->SetUIData({.questProgress = fill.startValue, .isQuestActive = true});
  // Leave the team's total as it is. It gets the quest's stars only when the quest is claimed.
  co_await PlayScrollAnimation(note);
  co_await note->singleQuestViewUIAnimations->OnPlayProgressAnimation(fill);
  // The redraw replaces the state that was forced on the note above with the real one.
  if (!step.isTaskCompleted) co_return teamQuestMainPopUp->UpdateView();
  co_await note->singleQuestViewUIAnimations->OnPlayTaskCompleteAnimation();
  ClaimIfDue(*note);
}

Routine TeamQuestMainPopUpUIAnimation::PlayScrollAnimation(Ref<SingleTeamQuestInfoUI> targetUI) {
  const int index = TeamQuestEvent::Instance->teamQuestData->GetQuestIndex(targetUI->GetAssignedData());
  // Keeps one row visible above the quest where there is one. Index 7 is in row 2, so the board
  // scrolls down by one note's height. Rows 0 and 1 both give 0, and the clamp stops row 0 from
  // giving -1.
  const int rowsAbove = std::max(index / kNotesInRow - 1, 0);
  tasksScroll->ScrollTo({0, float(rowsAbove) * targetUI->Object().Get<Rect>()->Height()}, scrollAnimationTime);
  // ScrollTo is not awaited, so this wait holds back the caller until the scroll time is over.
  co_await UnscaledSeconds(scrollAnimationTime);
}

void TeamQuestMainPopUpUIAnimation::OnPlayStarCollectAnimation(const SingleTeamQuestInfoUI& singleTeamQuestInfoUI) {
  // All flights share one star object, so an earlier flight has to end before the star is moved
  // back to a note.
  flight.Kill();
  starParticle->SetActive(false);
  starObject->SetActive(true);
  starObject->SetPosition(singleTeamQuestInfoUI.starSceneObject->Position());
  starObject->SetLocalScale(starStartScale);
  // The star and its target have the same parent, so a local position will do.
  const Tween jump = Tween::JumpLocal(starObject, targetPos->LocalPosition(), endJumpPower, 1, endJumpDuration);
  // With the default times the star grows for 0.3 seconds, rests for 0.15 and jumps for 0.55,
  // which makes 1 second. Join lets it shrink during the jump.
  flight = Tween::Sequence(this)
               .SetUnscaled()
               .Append(Tween::Scale(starObject, starMidScale, midJumpDuration).SetEase(Ease::OutBack))
               .Interval(midInterval)
               .Append(jump.SetEase(Ease::InQuad))
               .Join(Tween::Scale(starObject, starEndScale, endJumpDuration))
               .Call([this] { OnAnimationOver(); });
}

void TeamQuestMainPopUpUIAnimation::OnAnimationOver() {
  starObject->SetActive(false);
  ShowQuestSparks(*starParticle);
  barClickAnimation->DoClickAnimation();
  // Redraws the total, the bar and the chests as the star arrives, not when it sets off.
  teamQuestMainPopUp->UpdateView();
}

void TeamQuestMainPopUpUIAnimation::TryOnNote(std::function<void(SingleTeamQuestInfoUI&)> play) {
  if (!System::IsDevelopmentBuild()) return;
  // The note is looked up after the delay, and an index without a note plays nothing. `play` is
  // moved into the callback because this method has returned by then.
  Tween::After(this, kSecondsBeforeTryout, [this, play = std::move(play)] {
    if (SingleTeamQuestInfoUI* const note = teamQuestMainPopUp->GetSingleQuestUIOfIndex(Tst_TargetUI)) play(*note);
  });
}

void TeamQuestMainPopUpUIAnimation::Tst_PlayProgressAnimation() {
  TryOnNote([this](SingleTeamQuestInfoUI& note) {
    const TeamSingleQuestData& quest = note.GetAssignedData();
    // Takes the same way as real progress, so it also stops the running sequence. With
    // `Tst_isTaskCompleted` set it goes on to the claim check.
    OnPlayProgressAnimation({TeamQuestEvent::Instance->teamQuestData->GetQuestIDOf(quest), Tst_prevVal, Tst_AddVal,
                             Tst_targetVal, Tst_isTaskCompleted, quest.starRewardOfQuest});
  });
}

void TeamQuestMainPopUpUIAnimation::Tst_PlayStartAnimation() {
  TryOnNote([this](SingleTeamQuestInfoUI& note) { OnPlayStarCollectAnimation(note); });
}

void TeamQuestMainPopUpUIAnimation::Tst_ScrollAnimation() {
  // This run is not stored in `playing`, so it neither stops the current sequence nor is stopped
  // by the next one.
  TryOnNote([this](SingleTeamQuestInfoUI& note) { Run(PlayScrollAnimation(&note)); });
}
