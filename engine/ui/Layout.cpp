/*
 * Keeps widgets at the size that their content, settings and surrounding layouts call for. A
 * change marks a rectangle and queues it, and climbs through the parents that may be affected. Run
 * works through the queue once per frame, and Settle does the same for one rectangle that is
 * needed earlier. Both go from the top down, because a parent's layout sizes its children before
 * these place their own. Size changes are collected on the way and told when no rectangle is being
 * arranged.
 */
#include "engine/ui/Layout.h"

#include "engine/draw/Screen.h"
#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/PerApp.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Fit.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Rect.h"

namespace {

// More than any screen needs. Only widgets that keep resizing each other reach this number.
constexpr size_t kMaxSteps = 100'000;

// A widget can be destroyed while it waits in a list, so the loops skip empty Refs. `arranging`
// and `telling` turn nested calls away.
struct State {
  std::vector<Ref<Rect>> unsettled;
  std::vector<Ref<Rect>> resized;
  bool arranging = false;
  bool telling = false;
  int64_t work = 0;
};

PerApp<State> state;
[[maybe_unused]] const bool kRunsBeforeCapture = (Screen::BeforeCapture(Layout::Run), true);

template <class T>
const T* EnabledOn(const GameObject& object) {
  const T* const component = object.Get<T>();
  return component && component->IsEnabled() ? component : nullptr;
}

// If a layout and a picture or text are on the same object, the layout decides how large the content is.
const LayoutElement* ContentOf(const GameObject& object) {
  if (const LayoutGroup* const group = object.Get<LayoutGroup>()) return group;
  return object.Get<LayoutElement>();
}

void ReportEndless(const Rect* rect) { Fault::Report("The layout does not come to rest at " + NameOf(rect)); }

}  // namespace

void Layout::Changed(const GameObject& object) {
  Rect* const rect = object.Get<Rect>();
  if (!rect) return;
  const Anchors& anchors = rect->anchors;
  // A widget with a fixed size of 200 x 50 and no Fit or AspectFit stays that large whatever its
  // text is, so only its own children need placing again. Otherwise the layout around it is
  // affected too.
  const bool matters = FollowsContent(*rect, 0) || FollowsContent(*rect, 1) || anchors.Stretches(0) ||
                       anchors.Stretches(1) || EnabledOn<AspectFit>(object);
  if (matters) return PlacementChanged(object);
  Unsettle(*rect);
}

void Layout::PlacementChanged(const GameObject& object) {
  Rect* const rect = object.Get<Rect>();
  if (!rect) return;
  rect->wantedFor = {Rect::kAuto, Rect::kAuto};
  Unsettle(*rect);
  // Climbs one step. Changed goes on upwards until a parent has a fixed size or isn't placed by a
  // layout.
  if (LayoutGroup::Arranging(object)) Changed(*object.Parent());
}

void Layout::SettleNow(const Rect& rect) { SettleNow(rect.Object()); }

void Layout::SettleNow(const GameObject& object) {
  if (state->arranging) return;
  // Marks the object first, because the two steps below pass over rectangles that aren't marked.
  Changed(object);
  SettleFromTop(object);
  SettleBelow(object);
  TellResized();
}

float Layout::WantedWidth(const Rect& rect, float room) { return Wanted(rect, 0, std::max(room, 0.0f)); }

float Layout::WantedHeight(const Rect& rect, float width) { return Wanted(rect, 1, std::max(width, 0.0f)); }

float Layout::Wanted(const Rect& rect, int axis, float width) {
  // Keeps one answer per axis, for the last width asked. Asking for the height at 200 twice
  // measures once, but asking for 150 in between makes it measure again.
  if (rect.wantedFor[axis] != width) {
    rect.wanted[axis] = Measure(rect, axis, width);
    rect.wantedFor[axis] = width;
  }
  return rect.wanted[axis];
}

float Layout::Measure(const Rect& rect, int axis, float width) {
  const GameObject& object = rect.Object();
  if (const auto* const aspect = EnabledOn<AspectFit>(object); aspect && aspect->Decides(axis)) {
    // With a ratio of 2, a width of 200 gives a height of 100, and a current height of 100 gives a
    // width of 200.
    return axis == 1 ? width / aspect->Ratio() : rect.box.Height() * aspect->Ratio();
  }
  const bool stretches = rect.anchors.Stretches(axis);
  if (!stretches && !FollowsContent(rect, axis)) return rect.size[axis];

  const Fit* const fit = EnabledOn<Fit>(object);
  const LayoutElement* const content = ContentOf(object);
  float length = stretches ? 0 : Rect::kDefaultLength;
  if (content && axis == 0) length = content->PreferredSize(fit ? fit->Limited(0, width) : width).x;
  if (content && axis == 1) length = content->PreferredHeight(width);
  return fit ? fit->Limited(axis, length) : length;
}

bool Layout::FollowsContent(const Rect& rect, int axis) {
  if (rect.anchors.Stretches(axis)) return false;
  const Fit* const fit = EnabledOn<Fit>(rect.Object());
  return rect.size[axis] == Rect::kAuto || (fit && fit->Fits(axis));
}

bool Layout::FollowsParent(const Rect& rect) { return EnabledOn<AspectFit>(rect.Object()); }

void Layout::Put(Rect& child, const Box& place) {
  // Drive comes first, because the child's box is read afterwards and depends on its size. If that
  // box starts at -50 and the place at 20, the child's position becomes 70.
  child.Drive(place.Size());
  const Vec2 position = place.min - child.box.min;
  const Vec3 before = child.Object().LocalPosition();
  if (before.XY() != position) child.Object().SetLocalPosition({position, before.z});
}

void Layout::Run() {
  Canvas::FollowAll();
  TellResized();
  // The queue can grow while it is worked through, so this goes by index and clears it only at the
  // end.
  for (size_t i = 0; i < state->unsettled.size(); ++i) {
    Rect* const rect = state->unsettled[i];
    if (!rect) continue;
    // Taken back before settling, so that a change made on the way can queue the rectangle again.
    rect->queued = false;
    if (i >= kMaxSteps) {
      ReportEndless(rect);
    } else if (rect->unsettled && rect->IsRunning()) {
      Settle(*rect);
    }
  }
  state->unsettled.clear();
}

int64_t Layout::WorkCount() { return state->work; }

// Marks the rectangle, so that it is laid out again. If it isn't running, it joins the queue when it is enabled.
void Layout::Unsettle(Rect& rect) {
  rect.unsettled = true;
  if (rect.IsRunning() && !std::exchange(rect.queued, true)) state->unsettled.emplace_back(&rect);
}

void Layout::Settle(const Rect& rect) {
  // An empty queue means that no running rectangle waits. One that isn't running doesn't join the
  // queue, so its marks have to be looked at.
  if (state->arranging || (state->unsettled.empty() && rect.IsRunning())) return;
  SettleFromTop(rect.Object());
  TellResized();
}

void Layout::SettleFromTop(const GameObject& object) {
  if (!object.IsAlive()) return;
  if (object.Parent()) SettleFromTop(*object.Parent());
  if (Rect* const rect = object.Get<Rect>(); rect && rect->unsettled) Arrange(*rect);
}

void Layout::SettleBelow(const GameObject& object) {
  for (const auto& child : object.ChildList()) {
    if (Rect* const rect = child->Get<Rect>(); rect && rect->unsettled) Arrange(*rect);
    SettleBelow(*child);
  }
}

void Layout::Arrange(Rect& rect) {
  ++state->work;
  state->arranging = true;
  Fault::Guard("Layout", "Arrange", [&] {
    if (!LayoutGroup::Arranging(rect.Object())) rect.Drive(OwnSize(rect));
    if (LayoutGroup* const group = LayoutGroup::Of(rect.Object())) group->Arrange(rect.box);
  });
  // Also drops a mark that the rectangle got while it was being arranged, so that it doesn't go
  // round again.
  rect.unsettled = false;
  state->arranging = false;
}

Vec2 Layout::OwnSize(const Rect& rect) {
  const LayoutGroup* const own = rect.Object().Get<LayoutGroup>();
  if (own && !own->IsEnabled()) return rect.driven;
  const AspectFit* const aspect = EnabledOn<AspectFit>(rect.Object());
  if (const Rect* const parent = rect.ParentRect(); aspect && parent && aspect->FollowsParent()) {
    return aspect->SizeIn(parent->box.Size() - BothSides(rect.stretch.margins));
  }
  Vec2 size = rect.driven;
  const auto decided = [&](int axis) { return FollowsContent(rect, axis) || (aspect && aspect->Decides(axis)); };
  // For an aspect ratio, Measure uses the current height, which the stored answers don't take into
  // account.
  if (aspect) rect.wantedFor = {Rect::kAuto, Rect::kAuto};
  if (decided(0)) size.x = WantedWidth(rect, LayoutElement::kUnbounded);
  if (decided(1)) size.y = WantedHeight(rect, decided(0) ? size.x : rect.box.Width());
  return size;
}

void Layout::Resized(Rect& rect) {
  if (!std::exchange(rect.resized, true) && rect.IsRunning()) state->resized.emplace_back(&rect);
}

// Calls OnResized for all rectangles whose size has changed. Waits until no layout is half done, because these handlers
// may read and change any widget.
void Layout::TellResized() {
  if (state->arranging || state->resized.empty() || std::exchange(state->telling, true)) return;
  for (size_t i = 0; i < state->resized.size(); ++i) {
    Rect* const rect = state->resized[i];
    // The flag is taken back before the handlers run, so that a new size set by one of them is
    // told in a later step.
    if (!rect || !rect->IsRunning() || !std::exchange(rect->resized, false)) continue;
    if (i >= kMaxSteps) {
      ReportEndless(rect);
      continue;
    }
    // Reads the size afresh each time, because a handler may add or remove components.
    for (size_t part = 0; part < rect->Object().Components().size(); ++part) {
      Component& component = *rect->Object().Components()[part];
      if (component.IsEnabled()) Lifecycle::CallHook(component, &Component::OnResized, "OnResized");
    }
  }
  state->resized.clear();
  state->telling = false;
}
