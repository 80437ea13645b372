/*
 * Runs one coroutine that slides the listed texts in one after another, shows each for its hold
 * time and hides it again. Execute stops the running coroutine before it starts another.
 * RunningIndex is the shared position: MoveAll advances it, Execute resumes from it, and the reset
 * and test methods set it back to 0.
 */
#include "game/meta/shelf/StoryTextMover.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(StoryTextMover);

void StoryTextMover::Movements::Describe(Description<Movements>& type) {
  type.Field("WaitDuration", &Movements::WaitDuration)
      .Field("targetPosition", &Movements::targetPosition)
      .Field("rectTransform", &Movements::rectTransform)
      .Field("HoldDuration", &Movements::HoldDuration);
}

void StoryTextMover::Describe(Description<StoryTextMover>& type) {
  type.Field("duration", &StoryTextMover::duration)
      .Field("MoveEase", &StoryTextMover::MoveEase)
      .Field("AllTextMovements", &StoryTextMover::AllTextMovements)
      .Call("TestExecute", &StoryTextMover::TestExecute);
}

void StoryTextMover::Execute() {
  moving.Stop();
  // MoveAll reads its entry before it checks for the last one, so an empty list or an index past
  // the end must be stopped here.
  if (RunningIndex < std::ssize(AllTextMovements)) moving = Run(MoveAll());
}

void StoryTextMover::TestExecute() {
  RunningIndex = 0;
  Execute();
}

Routine StoryTextMover::MoveAll() {
  for (;; ++RunningIndex) {
    Movements& entry = AllTextMovements[RunningIndex];
    entry.StartPosition = entry.rectTransform->AnchoredPosition().x;
    co_await Seconds(entry.WaitDuration);
    entry.rectTransform->Object().SetActive(true);
    co_await Tween::MoveLocalX(entry.rectTransform->Object(), entry.targetPosition, duration).SetEase(MoveEase);
    co_await Seconds(entry.HoldDuration);
    entry.rectTransform->Object().SetActive(false);
    // Ends without stepping past the last entry: with three texts RunningIndex stays 2, so a
    // further Execute replays the third.
    if (RunningIndex + 1 == std::ssize(AllTextMovements)) co_return;
  }
}

void StoryTextMover::ResetAllTextMovements() {
  moving.Stop();
  RunningIndex = 0;
  for (const Movements& entry : AllTextMovements) {
    // A tween still in flight would overwrite the x restored below, so it is finished first.
    Tween::CompleteAll(entry.rectTransform->Object());
    if (entry.StartPosition) Tween::MoveAnchoredX(entry.rectTransform, *entry.StartPosition, 0);
  }
}
