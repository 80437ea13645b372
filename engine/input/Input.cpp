#include "engine/input/Input.h"

#include <deque>

#include "engine/draw/DesktopWindow.h"
#include "engine/input/Finger.h"
#include "engine/input/InputFeed.h"
#include "engine/input/Targets.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"
#include "engine/ui/InputField.h"

namespace {

constexpr std::pair<std::string_view, Key> kKeyNames[] = {{"Escape", Key::Back},
                                                          {"AC Back", Key::Back},
                                                          {"F1", Key::Home},
                                                          {"Return", Key::Enter},
                                                          {"Keypad Enter", Key::Enter},
                                                          {"Tab", Key::Tab},
                                                          {"Backspace", Key::Backspace},
                                                          {"Delete", Key::Delete},
                                                          {"Left", Key::Left},
                                                          {"Right", Key::Right},
                                                          {"Up", Key::Up},
                                                          {"Down", Key::Down},
                                                          {"Home", Key::LineStart},
                                                          {"End", Key::LineEnd}};

// In seconds. A card of the device ignores touches for this long after it has opened. The player may still be tapping
// on what was there before, and can't have read the card yet.
constexpr double kSecondsBeforeCardHears = 0.4;

struct Fed {
  enum class Kind { Press, Move, Release, Cancel, Wheel, Key };

  Kind kind;
  int finger = 0;
  Vec2 point;
  Vec2 notches;
  KeyPress key;
};

struct TimedBlock {
  std::string key;
  double until;
};

struct State {
  std::deque<Fed> fed;
  double lastPress = 0;
  // `touches[i]` and `fingers[i]` belong to the same finger.
  std::vector<Touch> touches;
  std::vector<Finger> fingers;
  std::vector<KeyPress> keys;
  // True if a text field or one of `backKeyCaptures` has used the back key in this frame. BackPressed is then false.
  // The text field itself finds the key in Keys, and ends editing.
  bool isBackTaken = false;
  Vec2 wheel;
  bool multiTouch = false;
  Ref<GameObject> selected;
  LockSet blocks{"input", LockSet::Counted};
  std::vector<TimedBlock> timedBlocks;
  int lastBlock = 0;
  // The callbacks given to CaptureInput. A callback whose owner is gone stays until the next frame begins. Otherwise
  // the touch that closes a card would also reach the game.
  std::vector<Callback<>> inputCaptures;
  std::vector<Callback<>> backKeyCaptures;
  // When the newest card of the device begins to take touches, on the unscaled clock.
  double cardHearsFrom = 0;
};

PerApp<State> state;

bool IsIn(const Touch& touch, Touch::Phase phase) { return touch.phase == phase; }

bool IsCaptured() { return !state->inputCaptures.empty(); }

bool AnyIn(Touch::Phase phase) {
  return std::ranges::any_of(Input::Touches(), [=](const Touch& touch) { return IsIn(touch, phase); });
}

Touch* TouchOf(int finger) {
  const auto touch = std::ranges::find(state->touches, finger, &Touch::finger);
  return touch == state->touches.end() ? nullptr : &*touch;
}

Finger& FingerOf(const Touch& touch) { return state->fingers[&touch - state->touches.data()]; }

void BeginFrame() {
  std::erase_if(state->inputCaptures, [](const Callback<>& back) { return !back; });
  state->keys.clear();
  state->isBackTaken = false;
  state->wheel = {};
  for (size_t i = state->touches.size(); i-- > 0;) {
    Touch& touch = state->touches[i];
    touch.delta = {};
    if (std::exchange(touch.phase, Touch::Phase::Resting) != Touch::Phase::Ended) continue;
    state->touches.erase(state->touches.begin() + i);
    state->fingers.erase(state->fingers.begin() + i);
  }
}

void EndTimedBlocks() {
  // End one block at a time, because the end of a block (LockSet::OnFreed) can run code that blocks again.
  while (true) {
    auto& blocks = state->timedBlocks;
    const auto over =
        std::ranges::find_if(blocks, [](const TimedBlock& block) { return block.until <= Clock::Unscaled(); });
    if (over == blocks.end()) return;
    const std::string key = std::move(over->key);
    blocks.erase(over);
    state->blocks.Remove(key);
  }
}

void Move(Touch& touch, Vec2 point) {
  if (point == touch.position) return;
  touch.delta += point - touch.position;
  touch.position = point;
  touch.phase = Touch::Phase::Moved;
}

void Cancel(Touch& touch) {
  if (std::exchange(touch.phase, Touch::Phase::Ended) != Touch::Phase::Ended) FingerOf(touch).Cancel(touch);
}

void Lift(Touch& touch) {
  touch.phase = Touch::Phase::Ended;
  FingerOf(touch).Lift(touch);
}

bool IsHeardAt(Vec2 point) {
  const Hit hit = Input::HitAt(point);
  return hit.target && Input::IsInteractable(*hit.target) && !(hit.isWidget && Input::IsBlocked());
}

// Handles a finger that comes down. Returns false if this must wait for the next frame.
bool Begin(const Fed& fed) {
  const auto other = std::ranges::find_if(state->touches, [](const Touch& t) { return !IsIn(t, Touch::Phase::Ended); });
  if (other != state->touches.end() && !state->multiTouch) {
    // The player may hold the phone with a thumb on the screen. That thumb must not keep the other hand from playing.
    const bool lifts = FingerOf(*other).LiftsOnNextPress();
    const bool yields = (lifts || FingerOf(*other).IsIdle(*other)) && IsHeardAt(fed.point);
    if (yields && !IsIn(*other, Touch::Phase::Began)) lifts ? Lift(*other) : Cancel(*other);
    return !yields;
  }
  state->touches.push_back(
      {.finger = fed.finger, .position = fed.point, .start = fed.point, .beganAt = Clock::Unscaled()});
  state->fingers.emplace_back().Press(state->touches.back());
  return true;
}

// Returns false if this input must wait for the next frame.
bool ApplyToFinger(const Fed& fed) {
  Touch* const touch = TouchOf(fed.finger);
  if (!touch) return fed.kind != Fed::Kind::Press || Begin(fed);
  if (IsIn(*touch, Touch::Phase::Began)) return false;
  if (fed.kind == Fed::Kind::Press) {
    Cancel(*touch);
    return false;
  }
  if (IsIn(*touch, Touch::Phase::Ended)) return true;
  Move(*touch, fed.point);
  if (fed.kind == Fed::Kind::Release) Lift(*touch);
  return true;
}

void TurnWheel(const Fed& fed) {
  const Hit hit = Input::HitAt(fed.point);
  if (hit.isWidget && Input::IsBlocked()) return;
  const GameObject* const user = Targets::First(hit.object, hit.isWidget, [&](GameObject& object, auto& target) {
    return Input::IsInteractable(object) && target.OnWheel(fed.notches);
  });
  if (!user && !hit.isWidget) state->wheel += fed.notches;
}

void PressKey(const KeyPress& press) {
  const bool isBack = press.key == Key::Back;
  const InputField* const field = Input::Selected() ? Input::Selected()->Get<InputField>() : nullptr;
  const bool isEditing = field && field->IsFocused();
  if (IsCaptured() && !isEditing) return isBack ? Callback<>(state->inputCaptures.back())() : void();
  state->keys.push_back(press);
  if (!isBack) return;
  std::erase_if(state->backKeyCaptures, [](const Callback<>& taker) { return !taker; });
  state->isBackTaken |= isEditing || !state->backKeyCaptures.empty();
  if (!isEditing && !state->backKeyCaptures.empty()) Callback<>(state->backKeyCaptures.back())();
}

bool Apply(const Fed& fed) {
  switch (fed.kind) {
    case Fed::Kind::Cancel: std::ranges::for_each(state->touches, Cancel); return true;
    case Fed::Kind::Wheel: TurnWheel(fed); return true;
    case Fed::Kind::Key: PressKey(fed.key); return true;
    default: return ApplyToFinger(fed);
  }
}

void TakeKey(const WindowEvent& event) {
  const auto named = std::ranges::find(kKeyNames, event.key, &std::pair<std::string_view, Key>::first);
  if (named != std::end(kKeyNames)) {
    // Ignore the repetitions of the back key. Otherwise, holding it would close one window after the other.
    if (event.repeated && named->second == Key::Back) return;
    return InputFeed::PressKey({named->second, "", event.shift, event.control});
  }
  if (event.control && event.key.size() == 1)
    InputFeed::PressKey({Key::Letter, Strings::Lower(event.key), event.shift, true});
}

}  // namespace

std::span<const Touch> Input::Touches() { return IsCaptured() ? std::span<Touch>() : state->touches; }

bool Input::TouchBegan() { return AnyIn(Touch::Phase::Began); }

bool Input::TouchEnded() { return AnyIn(Touch::Phase::Ended); }

bool Input::IsOverWidget(int finger) {
  const Touch* const touch = TouchOf(finger);
  return touch && FingerOf(*touch).IsOverWidget();
}

void Input::SetMultiTouch(bool on) { state->multiTouch = on; }

Vec2 Input::Wheel() { return state->wheel; }

std::span<const KeyPress> Input::Keys() { return state->keys; }

bool Input::WasPressed(Key key) {
  if (key == Key::Back && state->isBackTaken) return false;
  return std::ranges::find(state->keys, key, &KeyPress::key) != state->keys.end();
}

GameObject* Input::Selected() {
  return state->selected && state->selected->IsActiveInTree() ? state->selected.Get() : nullptr;
}

void Input::Select(GameObject* widget) { state->selected = widget; }

Lock Input::Block(Owner owner, float seconds) {
  if (std::isinf(seconds)) return state->blocks.Take("block", owner);
  const std::string key = Concat("block ", ++state->lastBlock, " for ", seconds, " s");
  state->timedBlocks.push_back({key, Clock::Unscaled() + seconds});
  return state->blocks.Take(key, owner);
}

bool Input::IsBlocked() { return IsCaptured() ? Clock::Unscaled() < state->cardHearsFrom : !state->blocks.IsFree(); }

// Deselects the game's text field, so that typed text goes to the card.
void Input::CaptureInput(Callback<> back) {
  state->inputCaptures.push_back(std::move(back));
  state->cardHearsFrom = Clock::Unscaled() + kSecondsBeforeCardHears;
  Select(nullptr);
}

void Input::CaptureBackKey(Callback<> back) { state->backKeyCaptures.push_back(std::move(back)); }

void Input::Run() {
  BeginFrame();
  EndTimedBlocks();
  while (!state->fed.empty() && Apply(state->fed.front())) state->fed.pop_front();
  for (Touch& touch : state->touches) {
    if (IsIn(touch, Touch::Phase::Moved) || IsIn(touch, Touch::Phase::Resting)) FingerOf(touch).Hold(touch);
  }
}

void InputFeed::Press(Vec2 point, int finger) {
  state->fed.push_back({Fed::Kind::Press, finger, point});
  state->lastPress = Clock::Unscaled();
}

double InputFeed::SecondsSincePress() { return Clock::Unscaled() - state->lastPress; }

void InputFeed::Move(Vec2 point, int finger) { state->fed.push_back({Fed::Kind::Move, finger, point}); }

void InputFeed::Release(Vec2 point, int finger) { state->fed.push_back({Fed::Kind::Release, finger, point}); }

// Puts the release before all input that is still waiting. Otherwise it could end the finger's next press.
void InputFeed::LetGo(int finger) {
  if (const Touch* const touch = TouchOf(finger)) state->fed.push_front({Fed::Kind::Release, finger, touch->position});
}

void InputFeed::YieldToNextPress(int finger) {
  if (const Touch* const touch = TouchOf(finger)) FingerOf(*touch).YieldToNextPress();
}

void InputFeed::LiftOnNextPress(int finger) {
  if (const Touch* const touch = TouchOf(finger)) FingerOf(*touch).LiftOnNextPress();
}

void InputFeed::Cancel() { state->fed.push_back({Fed::Kind::Cancel}); }

void InputFeed::Wheel(Vec2 point, Vec2 notches) { state->fed.push_back({Fed::Kind::Wheel, 0, point, notches}); }

void InputFeed::PressKey(KeyPress press) {
  state->fed.push_back({.kind = Fed::Kind::Key, .key = std::move(press)});
  state->lastPress = Clock::Unscaled();
}

void InputFeed::Type(std::string_view text) { PressKey({Key::Text, std::string(text)}); }

void InputFeed::HandleEvent(const WindowEvent& event) {
  // The mouse may pass over the window while the game is in the background. Forget that. Otherwise a list would jump by
  // all turns of the wheel when the player returns. Only the press that brings the player back counts.
  const bool onlyPasses = event.kind == WindowEvent::Kind::Wheel || event.kind == WindowEvent::Kind::PointerMoved;
  if (onlyPasses && App::Current()->IsInBackground()) return;
  switch (event.kind) {
    case WindowEvent::Kind::PointerDown: return Press(event.point, event.finger);
    case WindowEvent::Kind::PointerMoved: return Move(event.point, event.finger);
    case WindowEvent::Kind::PointerUp: return Release(event.point, event.finger);
    case WindowEvent::Kind::Wheel: return Wheel(event.point, event.amount);
    case WindowEvent::Kind::KeyDown: return TakeKey(event);
    case WindowEvent::Kind::Text: return Type(event.text);
    default: return;
  }
}
