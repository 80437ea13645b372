#include "engine/ui/Scroll.h"

#include "engine/draw/Crop.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/List.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scrollbar.h"

REGISTER(Scroll);

namespace {

// In units per second. If the content moves faster than this, a finger only stops it, and presses nothing in it.
constexpr float kCatchingSpeed = 150;
constexpr float kPageFlickSpeed = 300;
constexpr float kPageSeconds = 0.5f;
constexpr float kWheelUnits = 150;
constexpr float kWheelSeconds = 0.35f;
// A smaller distance is only a rounding error.
constexpr float kMinUnits = 0.01f;

// An offset grows when the content moves to the left or up.
constexpr Vec2 kOffsetSigns{-1, 1};
constexpr Vec2 kUpperLeft{0, 1};

Vec2 UpperLeft(const Box& box) { return {box.min.x, box.max.y}; }

Box BoxInParent(const Rect& rect) {
  const Box box = rect.LocalBox();
  const Vec2 position = rect.Object().LocalPosition().XY();
  const Vec2 scale = rect.Object().LocalScale().XY();
  return {position + box.min * scale, position + box.max * scale};
}

Rect* FirstWidgetIn(const GameObject& object) {
  for (const auto& child : object.ChildList()) {
    if (Rect* const rect = child->Get<Rect>(); rect && !child->Get<Scrollbar>()) return rect;
  }
  return nullptr;
}

}  // namespace

void Scroll::Describe(Description<Scroll>& type) {
  type.Field("axis", &Scroll::axis)
      .Field("content", &Scroll::content)
      .Field("elastic", &Scroll::elastic)
      .Field("inertia", &Scroll::inertia)
      .Field("crop", &Scroll::crop)
      .Field("center", &Scroll::center)
      .Field("page", &Scroll::page)
      .Field("horizontalBar", &Scroll::horizontalBar)
      .Field("verticalBar", &Scroll::verticalBar)
      .Field("change", &Scroll::OnChanged)
      .Field("turn", &Scroll::OnPage);
}

Scroll* Scroll::Around(const GameObject& object, int along) {
  for (const GameObject* above = object.Parent(); above; above = above->Parent()) {
    if (Scroll* const scroll = above->Get<Scroll>(); scroll && scroll->IsRunning() && scroll->Moves(along))
      return scroll;
  }
  return nullptr;
}

Rect* Scroll::Content() const {
  if (!content && !Object().Get<List>()) content = FirstWidgetIn(Object());
  if (!content || !content->ParentRect()) return nullptr;
  if (adopted.Get() != content.Get()) Adopt();
  return content;
}

// Prepares new content. Anchors it at the upper left, so that it keeps its place when it or the view changes its size.
void Scroll::Adopt() const {
  adopted = content;
  Anchors anchors = content->GetAnchors();
  Vec2 pivot = content->Pivot();
  for (const int along : {0, 1}) {
    if (Moves(along)) anchors.min[along] = anchors.max[along] = pivot[along] = kUpperLeft[along];
  }
  content->SetAnchors(anchors);
  content->SetPivot(pivot);
  if (crop) content->Object().Parent()->GetOrAdd<Crop>();
  MoveTo({});
}

void Scroll::SetContent(Rect* rect) {
  content = rect;
  Stop();
  Content();
}

Rect* Scroll::Viewport() const { return Content() ? content->ParentRect() : nullptr; }

void Scroll::SetAxis(Axis value) {
  axis = value;
  Stop();
}

bool Scroll::Moves(int along) const { return axis == Axis::Both || (axis != Axis::None && along == MainAxis()); }

Vec2 Scroll::Position() const {
  const Vec2 offset = Offset();
  const Vec2 range = Range();
  return {range.x > 0 ? offset.x / range.x : 0, range.y > 0 ? 1 - offset.y / range.y : 1};
}

void Scroll::SetPosition(Vec2 position) {
  Jump(position);
  Announce();
}

void Scroll::SetQuietly(Vec2 position) {
  Jump(position);
  announced = Position();
  announcedPage = Page();
}

void Scroll::Jump(Vec2 position) {
  Stop();
  MoveTo(Range() * Vec2(Clamp01(position.x), Clamp01(1 - position.y)));
}

Vec2 Scroll::Excess() const { return Content() ? BoxInParent(*content).Size() - Viewport()->Size() : Vec2(); }

Vec2 Scroll::Offset() const {
  if (!Content()) return {};
  Vec2 offset = (UpperLeft(BoxInParent(*content)) - UpperLeft(Viewport()->LocalBox())) * kOffsetSigns;
  for (const int along : {0, 1}) {
    if (center) offset[along] -= std::min(Excess()[along], 0.0f) / 2;
    if (!Moves(along) || std::abs(offset[along]) < kMinUnits) offset[along] = 0;
  }
  return offset;
}

Vec2 Scroll::Range() const {
  Vec2 range = Excess();
  for (const int along : {0, 1}) {
    if (!Moves(along) || range[along] < kMinUnits) range[along] = 0;
  }
  return range;
}

void Scroll::ScrollTo(Vec2 offset, float seconds) {
  const Vec2 range = Range();
  for (const int along : {0, 1}) {
    offset[along] = std::clamp(offset[along], 0.0f, range[along]);
    if (seconds > 0 && Moves(along) && !dragged) glides[along].GoTo(offset[along], seconds);
  }
  if (seconds > 0) return;
  Stop();
  MoveTo(offset);
  Announce();
}

void Scroll::Show(const Rect& widget, float align, float seconds) {
  if (!Content()) return;
  const Box view = Viewport()->LocalBox();
  const Box box = widget.BoxIn(Viewport()->Object());
  const Vec2 fromStart = (UpperLeft(view) - UpperLeft(box)) * kOffsetSigns;
  ScrollTo(Offset() + fromStart - (view.Size() - box.Size()) * align, seconds);
}

void Scroll::Shift(Vec2 units) {
  MoveTo(Offset() + units);
  for (const int along : {0, 1}) glides[along].Shift(units[along]);
}

Vec2 Scroll::Velocity() const { return {glides[0].Speed(), glides[1].Speed()}; }

void Scroll::SetVelocity(Vec2 velocity) {
  const Vec2 offset = Offset();
  for (const int along : {0, 1}) {
    if (Moves(along)) glides[along].Fling(offset[along], velocity[along], TrackOf(along));
  }
}

void Scroll::Stop() {
  for (Glide& glide : glides) glide.Stop();
}

bool Scroll::IsMoving() const { return dragged || glides[0].IsMoving() || glides[1].IsMoving(); }

float Scroll::PageLength() const { return page >= 0 ? page : TrackOf(MainAxis()).view; }

int Scroll::Page() const {
  const float length = PageLength();
  if (length <= 0) return 0;
  const float range = Range()[MainAxis()];
  const float offset = std::clamp(Offset()[MainAxis()], 0.0f, range);
  // The last page may be shorter than the others. It is the present page as soon as the end of the content is reached.
  return int(range - offset < 1 ? std::ceil((range - 1) / length) : std::round(offset / length));
}

void Scroll::ShowPage(int index, float seconds) {
  Vec2 offset = Offset();
  offset[MainAxis()] = float(index) * PageLength();
  ScrollTo(offset, seconds);
}

bool Scroll::ClaimsDrag(const Touch& touch) const {
  return axis != Axis::None && (Moves(touch.MainAxis()) || !Around(Object(), touch.MainAxis()));
}

bool Scroll::InterceptsPress(const Touch&) {
  if (Velocity().Length() > kCatchingSpeed) return true;
  if (!HasGoal()) SetVelocity({});
  return false;
}

bool Scroll::OnWheel(Vec2 notches) {
  // Most mice have only a vertical wheel. Let it move this horizontal content too, unless there is a vertical scroll
  // around it.
  if (axis == Axis::Horizontal && notches.x == 0 && !Around(Object(), 1)) notches = {-notches.y, 0};
  const int along = std::abs(notches.x) > std::abs(notches.y) ? 0 : 1;
  if (Range()[along] <= 0) return false;
  Vec2 goal = Offset();
  if (glides[along].HasGoal()) goal[along] = glides[along].Goal();
  const float turned = -notches[along] * kOffsetSigns[along];
  const float length = PageLength();
  goal[along] = length > 0 ? (std::round(goal[along] / length) + std::copysign(1.0f, turned)) * length
                           : goal[along] + turned * kWheelUnits;
  ScrollTo(goal, kWheelSeconds);
  return true;
}

void Scroll::OnPressed(const Touch&) {
  held = true;
  Stop();
}

void Scroll::OnReleased(const Touch&) {
  if (std::exchange(held, false) && !IsMoving()) LetGo({});
}

void Scroll::OnDragBegan(const Touch& touch) {
  dragged = true;
  lastFinger = touch.position;
  Stop();
  OnDragBegin.Raise();
}

void Scroll::OnDragged(const Touch& touch) {
  if (!dragged || touch.position == lastFinger) return;
  const Vec2 moved = ToOffset(touch.position - lastFinger);
  lastFinger = touch.position;
  Vec2 offset = Offset();
  for (const int along : {0, 1}) offset[along] = Glide::Drag(offset[along], moved[along], TrackOf(along));
  MoveTo(offset);
}

void Scroll::OnDragEnded(const Touch& touch) {
  if (!std::exchange(dragged, false)) return;
  LetGo(touch.cancelled ? Vec2() : ToOffset(touch.velocity));
  OnDragEnd.Raise();
}

void Scroll::LetGo(Vec2 velocity) {
  const float length = PageLength();
  SetVelocity(inertia || length > 0 ? velocity : Vec2());
  if (length <= 0) return;
  const float speed = velocity[MainAxis()];
  const float place = Offset()[MainAxis()] / length;
  const bool flicked = std::abs(speed) >= kPageFlickSpeed;
  ShowPage(!flicked ? Page() : int(speed > 0 ? std::ceil(place) : std::floor(place)), kPageSeconds);
}

void Scroll::OnCreated() {
  Object().GetOrAdd<Rect>();
  Content();
  if (horizontalBar) horizontalBar->OnChanged.Add(this, &Scroll::SetHorizontal);
  if (verticalBar) verticalBar->OnChanged.Add(this, &Scroll::SetVertical);
}

void Scroll::OnDisabled() {
  held = dragged = false;
  Stop();
}

void Scroll::OnUpdate() {
  if (dragged || !IsMoving()) return;
  Vec2 offset = Offset();
  for (const int along : {0, 1})
    offset[along] = glides[along].Step(offset[along], Clock::UnscaledDelta(), TrackOf(along));
  MoveTo(offset);
}

void Scroll::OnLateUpdate() {
  KeepWithinEnds();
  ShowBars();
  Announce();
}

Glide::Track Scroll::TrackOf(int along) const {
  return {Range()[along], Viewport() ? Viewport()->Size()[along] : 0, elastic};
}

Vec2 Scroll::ToOffset(Vec2 screenDelta) const {
  const Rect* const view = Viewport();
  return view ? (view->FromScreen(screenDelta) - view->FromScreen({})) * kOffsetSigns : Vec2();
}

void Scroll::MoveTo(Vec2 offset) const {
  if (!Content()) return;
  Vec2 shift = (offset - Offset()) * kOffsetSigns;
  for (const int along : {0, 1}) {
    if (!Moves(along)) shift[along] = 0;
  }
  if (shift != Vec2()) content->SetAnchoredPosition(content->AnchoredPosition() + shift);
}

// Moves the content back between its ends, if it has shrunk or other code has moved it.
void Scroll::KeepWithinEnds() {
  if (held || IsMoving()) return;
  const Vec2 offset = Offset();
  const Vec2 range = Range();
  const Vec2 within(std::clamp(offset.x, 0.0f, range.x), std::clamp(offset.y, 0.0f, range.y));
  if ((within - offset).Length() > kMinUnits) MoveTo(within);
}

void Scroll::Announce() {
  const Vec2 position = Position();
  if (position == announced) return;
  announced = position;
  OnChanged.Raise(position);
  if (!IsAlive() || Page() == announcedPage) return;
  announcedPage = Page();
  OnPage.Raise(announcedPage);
}

void Scroll::ShowBars() {
  for (const int along : {0, 1}) {
    Scrollbar* const bar = along == 0 ? horizontalBar : verticalBar;
    if (!bar) continue;
    const Glide::Track track = TrackOf(along);
    const float offset = Offset()[along];
    // While the content is pulled beyond an end, the handle gets shorter at that end.
    const float seen = track.view - std::abs(offset - std::clamp(offset, 0.0f, track.range));
    bar->SetSize(track.range > 0 ? seen / (track.view + track.range) : 1);
    bar->SetQuietly(Position()[along]);
  }
}
