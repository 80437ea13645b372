/*
 * Plays the hands-on tasks by feeding finger input to the game. Solve repeats Work until the
 * task's record changes or its controller stops showing. Work makes one gesture through
 * MakeGesture, which offers the running, unfinished steps to WorkOn one after another and turns to
 * a cover if none accepts. The gestures move a WorkingFinger, which runs game frames as it goes,
 * so steps and covers can vanish in the middle of a gesture. That is why the longer ones hold them
 * as Ref and test them again.
 */
#include "tools/driver/Hands.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Scratch.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/kinds/ObjectMoveInteractableTaskController.h"
#include "game/meta/makeover/interactions/kinds/ParticlePlayOnTriggerInteractableTaskController.h"
#include "game/meta/makeover/interactions/kinds/RubbingTaskController.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationDurationChangeOnITC.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayOnTapOnObject.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayOnTriggerInteractableTaskController.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayWithMultiObjects.h"
#include "game/meta/makeover/interactions/props/ObjectDragScript.h"
#include "game/meta/makeover/interactions/scratch/DovraneMaskUI.h"
#include "game/meta/makeover/interactions/scratch/EraseBlock.h"
#include "tools/driver/Game.h"
#include "tools/driver/Monkey.h"
#include "tools/driver/Script.h"

namespace {

// One of the things that the player must do in a hands-on task, such as wiping a spot or tapping an object.
using HandsStep = BaseInteractableTaskController;

constexpr double kTaskTimeoutSeconds = 90;
constexpr double kHandsPause = 0.2;
// How far the finger moves in each frame, in world units. The two lengths below are in world units too.
constexpr float kFingerSpeed = 0.2f;
constexpr float kRubRadius = 0.25f;
constexpr float kStrokeLength = 2.5f;
// At 20 degrees a frame, 400 frames make about 22 circles. A step that is still unfinished then
// gets a new gesture from the next Work.
constexpr int kMaxRubFrames = 400;
constexpr float kRubDegreesPerFrame = 20;
constexpr int kScratchRows = 8;
// A dragged tool follows the finger with a delay. After this many frames it has caught up.
constexpr int kToolLagFrames = 10;

// A finger that touches the screen when it is created, and lifts when it goes out of scope. Its points are in world
// units.
class WorkingFinger {
 public:
  // The frame after the press lets the game see the touch at its starting point before the finger
  // moves.
  WorkingFinger(Game& game, Vec2 start) : game(game), at(start) {
    InputFeed::Press(OnScreen());
    game.Step();
  }
  // Runs no frame, so the game sees the lift only in the next frame that the caller runs, such as
  // in the pause of Work.
  ~WorkingFinger() { InputFeed::Release(OnScreen()); }

  void JumpTo(Vec2 point) {
    at = point;
    InputFeed::Move(OnScreen());
    game.Step();
  }
  // Covers long ways in steps of 0.2 so that the game sees the points between. A way of 0.5 takes
  // three frames: 0.2, 0.2 and the remaining 0.1.
  void GlideTo(Vec2 point) {
    while ((point - at).Length() > kFingerSpeed) JumpTo(at + (point - at).Normalized() * kFingerSpeed);
    JumpTo(point);
  }

 private:
  Vec2 OnScreen() const { return Camera::Main() ? Camera::Main()->WorldToScreen(at) : Vec2(); }

  Game& game;
  Vec2 at;
};

// Searches again on every call, because the controller may change whenever a frame runs. Returns
// null if none shows.
CharacterSpinePlayableController* ShowingTasks() {
  for (auto* const controller : Scenes::FindAll<CharacterSpinePlayableController>()) {
    if (controller->IsShowing()) return controller;
  }
  return nullptr;
}

// A controller can show before it has a task in play, so this waits for both before it reads the
// id.
int AwaitTask(Game& game) {
  game.Until("a hands-on task", [] { return ShowingTasks() && ShowingTasks()->TaskInPlay(); });
  return ShowingTasks()->CurrentSpineID;
}

Vec2 MiddleOf(const GameObject& object) {
  const HitArea* const area = object.Get<HitArea>();
  return area ? area->WorldBox().Center() : object.Position().XY();
}

// Expects a running tool to have a HitArea, which is read without a check for null.
bool CanBeTaken(const ObjectDragScript* tool) {
  return tool && tool->IsRunning() && tool->Object().Get<HitArea>()->IsRunning();
}

// Returns the object that must reach the area of `step`, such as the tip of a tool. Returns null if `step` needs no
// tool.
GameObject* TipFor(HandsStep& step) {
  if (auto* const rubbed = dynamic_cast<RubbingTaskController*>(&step)) return rubbed->Tip();
  if (auto* const move = dynamic_cast<ObjectMoveInteractableTaskController*>(&step)) return move->TriggerObect;
  if (auto* const burst = dynamic_cast<ParticlePlayOnTriggerInteractableTaskController*>(&step))
    return burst->cleanerObject;
  if (auto* const trigger = dynamic_cast<SpineAnimationPlayOnTriggerInteractableTaskController*>(&step))
    return trigger->TriggerObject;
  const auto* const multi = dynamic_cast<SpineAnimationPlayWithMultiObjects*>(&step);
  // This kind of step doesn't name its tool, so the first hit area that would fire it is taken.
  // For other kinds the loop finds nothing.
  for (const HitArea* const area : HitArea::All()) {
    if (multi && area && multi->IsFiredBy(*area)) return &area->Object();
  }
  return nullptr;
}

// Returns false before it touches the screen if the step has no tool or the tool can't be taken.
bool BringTool(Game& game, Ref<HandsStep> step) {
  const GameObject* const tip = TipFor(*step);
  const ObjectDragScript* const tool = tip ? tip->GetAbove<ObjectDragScript>() : nullptr;
  if (!CanBeTaken(tool)) return false;
  // The tool hangs at the finger plus _dragOffset, and the tip sits at its own distance from the
  // tool. Both are subtracted so that the tip, not the finger, reaches the step. With the step at
  // x 5, the tip 1 right of the tool and an offset of 0.5, the finger goes to 3.5.
  const Vec2 aim = MiddleOf(step->Object()) - (tip->Position() - tool->Object().Position() + tool->_dragOffset).XY();
  // Asked before the first frame runs, because the step may be gone afterwards.
  const bool rubs = dynamic_cast<RubbingTaskController*>(step.Get());
  WorkingFinger finger(game, MiddleOf(tool->Object()));
  finger.GlideTo(aim);
  game.Step(kToolLagFrames);
  for (int frame = 0; rubs && step && !step->isComplete && frame < kMaxRubFrames; ++frame) {
    finger.JumpTo(aim + Vec2::OfAngle(float(frame) * kRubDegreesPerFrame) * kRubRadius);
  }
  return true;
}

bool WorkOn(Game& game, HandsStep& step) {
  if (dynamic_cast<SpineAnimationPlayOnTapOnObject*>(&step)) {
    // The finger lifts at the return, so the touch lasts the one frame that its constructor runs.
    const WorkingFinger finger(game, MiddleOf(step.Object()));
    return true;
  }
  if (const auto* const scrub = dynamic_cast<SpineAnimationDurationChangeOnITC*>(&step)) {
    const Vec2 wanted = scrub->DragDirection;
    // The stroke follows one axis, and x wins if it isn't 0. A DragDirection of (-3, 1) gives
    // (-2.5, 0), so the stroke runs 5 units to the left through the middle. (0, 0) gives a stroke
    // downwards.
    const Vec2 way = (wanted.x != 0 ? Vec2(wanted.x, 0).Normalized() : Vec2(0, wanted.y > 0 ? 1 : -1)) * kStrokeLength;
    const Vec2 middle = MiddleOf(step.Object());
    // The temporary finger lives to the end of this statement, so it lifts only after the glide.
    WorkingFinger(game, middle - way).GlideTo(middle + way);
    return true;
  }
  return BringTool(game, &step);
}

const ObjectDragScript* ToolFor(const Dovrane::DovraneMaskUI& mask) {
  return mask.dragTools.empty() ? nullptr : mask.dragTools.front().Get();
}

// Returns the cover that the player must rub away now, with a finger or a tool. Returns null if there is none.
Dovrane::DovraneMaskUI* ShowingCover() {
  for (auto* const mask : Scenes::FindAll<Dovrane::DovraneMaskUI>()) {
    const ObjectDragScript* const tool = ToolFor(*mask);
    if (mask->IsRunning() && !mask->IsRevealed() && (!tool || CanBeTaken(tool))) return mask;
  }
  return nullptr;
}

// Wipes the cover in rows from top to bottom, and stops between rows once it is revealed or gone.
void ScratchAway(Game& game, Ref<Dovrane::DovraneMaskUI> mask) {
  const ObjectDragScript* const tool = ToolFor(*mask);
  const Box cover = mask->Object().Get<Scratch>()->Bounds();
  const Vec2 offset = tool ? tool->_dragOffset.XY() : Vec2();
  WorkingFinger finger(game, tool ? MiddleOf(tool->Object()) : cover.Center());
  for (int row = 0; row < kScratchRows && mask && mask->IsRunning() && !mask->IsRevealed(); ++row) {
    // Aims at the middle of each row. A cover from y 0 to 4 is wiped at 3.75, 3.25 and so on down
    // to 0.25.
    const float y = Lerp(cover.max.y, cover.min.y, (float(row) + 0.5f) / kScratchRows);
    // Row 0 runs to the left and row 1 to the right, so each row starts on the side where the last
    // one ended.
    const bool rightwards = row % 2 == 1;
    finger.GlideTo(Vec2(rightwards ? cover.min.x : cover.max.x, y) - offset);
    finger.GlideTo(Vec2(rightwards ? cover.max.x : cover.min.x, y) - offset);
  }
}

void MakeGesture(Game& game) {
  const auto* const record = ShowingTasks() ? ShowingTasks()->TaskInPlay() : nullptr;
  if (!record) return;
  for (HandsStep* const step : record->PlayableSpineObjects) {
    // WorkOn returns false only before it has run a frame, and the loop ends when it returns true.
    // So the loop never goes on over a list that the game may have changed meanwhile.
    if (step && step->IsRunning() && !step->isComplete && WorkOn(game, *step)) return;
  }
  if (auto* const cover = ShowingCover()) ScratchAway(game, cover);
}

const bool kHandsVerb = Script::AddVerb("hands [skip|step]", [](Game& game, Words& words) {
  const bool skips = words.Take("skip");
  const bool steps = !skips && words.Take("step");
  words.End();
  if (steps && !ShowingTasks() && Hands::Uncover(game)) return Script::Answer{"a hidden picture"};
  // The id is read before the work, because the gesture or the skip may end the task.
  const int record = AwaitTask(game);
  steps ? Hands::Work(game) : void(skips ? Hands::Skip(game) : Hands::Solve(game));
  return Script::Answer{Concat("task ", record)};
});

const bool kHandsTrick = Monkey::AddTrick(0.4f, [](Random&) -> std::optional<std::string> {
  // If a controller shows without a task in play, the trick passes, because "hands step" would
  // then have to wait for one.
  const bool isAsked = ShowingTasks() ? ShowingTasks()->TaskInPlay() != nullptr : ShowingCover() != nullptr;
  return isAsked ? std::optional<std::string>("hands step") : std::nullopt;
});

const bool kHandsCondition =
    Script::AddCondition("hands", [](Game& game, Words&) { return [&game] { return Hands::IsShowing(game); }; });

}  // namespace

bool Hands::IsShowing(Game&) { return ShowingTasks() != nullptr; }

void Hands::Work(Game& game) {
  MakeGesture(game);
  game.Advance(kHandsPause);
}

int Hands::Solve(Game& game) {
  if (!IsShowing(game)) AwaitTask(game);
  const int record = ShowingTasks()->CurrentSpineID;
  const double limit = Clock::Unscaled() + kTaskTimeoutSeconds;
  while (IsShowing(game) && ShowingTasks()->CurrentSpineID == record) {
    // Checked between gestures only, so a gesture that has begun still runs to its end.
    if (Clock::Unscaled() > limit)
      throw DriverFailure(Concat("hands-on task ", record, " cannot be finished"), game.Describe());
    Work(game);
  }
  return record;
}

bool Hands::Uncover(Game& game) {
  auto* const cover = ShowingCover();
  if (cover) ScratchAway(game, cover);
  // Only tells whether there was a cover. The object itself may be gone after the rubbing, so
  // don't use it here.
  return cover;
}

int Hands::Skip(Game& game) {
  const int record = AwaitTask(game);
  game.Tap("skipTask");
  // Waits until no controller shows at all, whereas Solve also stops at a change of the record.
  game.Until("the end of the skipped task", [&game] { return !IsShowing(game); });
  return record;
}
