/*
 * Opens and closes a group of buttons, with one shared reference, `openOne`, as the only record of
 * which drawer is open. Open, Close and Toggle change it, and OnUpdate closes the drawer when a
 * popup opens or a press lands outside. If `seconds` is positive, a routine also closes it after
 * that time without a new touch.
 */
#include "game/shell/widgets/Drawer.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(Drawer);

void Drawer::Describe(Description<Drawer>& type) {
  type.Field("opener", &Drawer::opener)
      .Field("contents", &Drawer::contents)
      .Field("seconds", &Drawer::seconds)
      .Call("Open", &Drawer::Open)
      .Call("Close", &Drawer::Close)
      .Call("Toggle", &Drawer::Toggle);
}

GameObject& Drawer::SeenAt(GameObject& object) {
  const auto* const drawer = object.GetAbove<Drawer>();
  return drawer && drawer->Hides(object) ? drawer->Opener() : object;
}

bool Drawer::CloseOpenOne() {
  if (!openOne) return false;
  openOne->Close();
  return true;
}

void Drawer::Open() {
  if (IsOpen()) return;
  // The other drawer must close before `openOne` changes. Its Close returns early once it is no
  // longer the open one, and its buttons would stay visible.
  if (openOne) openOne->Close();
  openOne = this;
  Show(true);
  if (seconds > 0) closing = RunAlways(CloseLater());
}

void Drawer::Close() {
  if (!IsOpen()) return;
  openOne = {};
  closing.Stop();
  Show(false);
}

void Drawer::Toggle() {
  if (doubleTap.IsOn()) return;
  doubleTap.Begin();
  IsOpen() ? Close() : Open();
}

Routine Drawer::CloseLater() {
  co_await UnscaledSeconds(seconds);
  Close();
}

bool Drawer::Hides(const GameObject& object) const {
  // If the opener itself is inactive, the object doesn't count as hidden, so SeenAt doesn't send
  // anything to a button that isn't there.
  return !IsOpen() && opener->IsActive() && object.IsBelow(*contents);
}

void Drawer::Show(bool open) {
  if (auto* const animator = Object().Get<Animator>()) animator->Play(open ? "Open" : "Close");
}

void Drawer::OnUpdate() {
  if (!IsOpen()) return;
  const bool isCovered = PopupManager::Instance && PopupManager::Instance->IsAnyPopupOpen();
  if (isCovered || IsPressedBeside()) return Close();
  // Each new touch replaces the running countdown with a fresh one.
  if (Input::TouchBegan() && seconds > 0) closing = RunAlways(CloseLater());
}

bool Drawer::IsPressedBeside() const {
  return std::ranges::any_of(Input::Touches(), [this](const Touch& touch) {
    if (touch.phase != Touch::Phase::Began) return false;
    const Hit hit = Input::HitAt(touch.position);
    // A press that hits nothing counts as outside. The opener counts as inside only if it lies
    // below this object.
    return !hit || !hit.object->IsBelow(Object());
  });
}
