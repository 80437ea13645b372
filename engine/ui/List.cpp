#include "engine/ui/List.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"

REGISTER(List);

namespace {

// How far outside the view a line still has cells, because parts of a cell may stick out over its edges.
constexpr float kOverhang = 40;
// When cells are measured, other items can move into view and must be measured too. This is the maximum number of such
// rounds.
constexpr int kMaxRounds = 12;
constexpr int kMaxLinesInView = 300;
constexpr float kNearEnd = 2;
constexpr float kMinMove = 0.05f;

}  // namespace

void List::Describe(Description<List>& type) {
  type.Field("cell", &List::cellTemplate)
      .Field("sample", &List::sample)
      .Field("empty", &List::empty)
      .Field("spacing", &List::spacing)
      .Field("padding", &List::padding)
      .Field("lanes", &List::lanes);
}

void List::SetSource(Source newSource) {
  source = std::move(newSource);
  Reload();
}

void List::SetCell(TemplatePtr cell) {
  cellTemplate = std::move(cell);
  for (std::vector<Cell>* const group : {&cells, &spare}) {
    for (const Cell& old : std::exchange(*group, {})) {
      if (old.rect) old.rect->Object().Destroy();
    }
  }
  Reload();
}

void List::Reload(Place place) {
  if (reload != ToStart) reload = place;
  if (place == ToStart) aim.reset();
  Update();
}

void List::Refresh(int index) {
  if (Cell* const cell = FindCell(index)) cell->stale = true;
  Update();
}

void List::RefreshAll() {
  for (Cell& cell : cells) cell.stale = true;
  Update();
}

void List::Resized() { Update(); }

void List::ShowItem(int index, float align, float seconds) {
  aim = Aim{index, align, seconds};
  aimed = goesToEnd = false;
  Update();
}

void List::StickToEnd(bool on) {
  sticky = goesToEnd = on;
  if (on) aim.reset();
  Update();
}

bool List::IsAtEnd() const { return Offset() >= GetScroll().Range()[Along()] - kNearEnd; }

GameObject* List::CellAt(int index) const {
  const auto cell = std::ranges::find(cells, index, &Cell::index);
  return cell != cells.end() && cell->rect ? &cell->rect->Object() : nullptr;
}

int List::IndexOf(const GameObject& part) const {
  const auto cell =
      std::ranges::find_if(cells, [&](const Cell& c) { return c.rect && part.IsBelow(c.rect->Object()); });
  return cell == cells.end() ? -1 : cell->index;
}

Scroll& List::GetScroll() const {
  if (scroll) return *scroll;
  Scroll& own = Object().GetOrAdd<Scroll>();
  scroll = &own;
  return own;
}

void List::OnCreated() {
  lanes = std::max(lanes, 1);
  if (sample) sample->SetActive(false);
  Object().GetOrAdd<Rect>();
  // If this list is a copy of another one, the content and the cells were copied too. Delete them.
  if (Rect* const copied = GetScroll().Content()) copied->Object().Destroy();
  GameObject& object = GameObject::Create("content", &Object());
  object.SetSibling(0);
  content = &object.Add<Rect>();
  content->FillParent();
  GetScroll().SetContent(content);
  GetScroll().OnChanged.Add(this, &List::Update);
}

int List::Along() const { return GetScroll().GetAxis() == Scroll::Axis::Horizontal ? 0 : 1; }

float List::Offset() const { return GetScroll().Offset()[Along()]; }

float List::View() const { return content->ParentRect()->Size()[Along()]; }

float List::LaneWidth() const {
  const float room = (content->Size() - BothSides(padding))[1 - Along()];
  return (room - spacing * float(lanes - 1)) / float(lanes);
}

void List::Update() {
  if (!IsRunning() || !content || !source.count || std::exchange(updating, true)) return;
  Fault::Guard(Object().Name(), "List", [&] {
    const bool wasAtEnd = Offset() >= lines.Total() - view - kNearEnd;
    goesToEnd |= sticky && wasAtEnd && !aim && !GetScroll().IsMoving();
    if (aim && aimed && !GetScroll().HasGoal()) aim.reset();
    // The items have changed, but nobody has called Reload yet. Reload now, or the source would be asked for items that
    // are gone.
    if (!reload && std::max(source.count(), 0) != count) reload = KeepPlace;
    if (reload) Recount(*std::exchange(reload, std::nullopt));
    for (int round = 0; round < kMaxRounds && IsRunning(); ++round) {
      Steer();
      if (!Cover()) break;
    }
    goesToEnd = false;
    if (IsAlive() && std::exchange(misplaced, false)) PlaceCells();
  });
  updating = false;
}

void List::Recount(Place place) {
  const int along = Along();
  const float fromEnd = lines.Total() - Offset();
  const std::vector<Seen> seen = place == KeepPlace ? InSight() : std::vector<Seen>();
  const int before = std::exchange(count, std::max(source.count(), 0));
  for (Cell& cell : cells) {
    if (cell.rect) cell.rect->Object().EndUse();
    if (place == KeepEnd) cell.index += count - before;
    cell.stale = true;
  }
  if (place == ToStart) lines.Clear();
  lines.Resize((count + lanes - 1) / lanes, place == KeepEnd);
  lines.SetGaps(along == 0 ? padding.left : padding.top, spacing, along == 0 ? padding.right : padding.bottom);
  for (int line = 0; source.size && line < lines.Count(); ++line) lines.SetLength(line, source.size(line * lanes));
  FitContent();
  if (empty) empty->SetActive(count == 0);
  if (place == ToStart) GoTo(0, 0);
  if (place == KeepEnd) Shift(lines.Total() - fromEnd - Offset());
  KeepFirst(seen);
}

std::vector<List::Seen> List::InSight() const {
  std::vector<Seen> seen;
  for (const Cell& cell : cells) {
    const int line = cell.index / lanes;
    if (cell.item && lines.Start(line) + lines.Length(line) > Offset()) seen.push_back({cell.item, lines.Start(line)});
  }
  return seen;
}

// `seen` are the items that were visible before the reload. Keeps the first one that still exists in its place on the
// screen.
void List::KeepFirst(const std::vector<Seen>& seen) {
  for (const auto& [item, start] : seen) {
    for (int index = 0; index < count; ++index) {
      if (source.item(index) == item) return Shift(lines.Start(index / lanes) - start);
    }
  }
}

// Scrolls to where ShowItem or StickToEnd wants the list to be, or back from beyond the end. Uses the lengths that are
// known so far.
void List::Steer() {
  const float range = GetScroll().Range()[Along()];
  if (aim && count > 0) {
    const int line = std::clamp(aim->index, 0, count - 1) / lanes;
    const float slack = View() - lines.Length(line);
    // For the first and the last line, scroll to the very end, so that the padding is visible too.
    const float offset = line == 0 ? 0 : line == lines.Count() - 1 ? range : lines.Start(line) - slack * aim->align;
    GoTo(offset, aim->seconds);
    aimed = true;
  } else if (goesToEnd || (Offset() > range + kNearEnd && !GetScroll().IsMoving() && !GetScroll().IsHeld())) {
    if (std::abs(Offset() - range) > kMinMove) GoTo(range, 0);
  }
}

// Fills cells for the lines in view. Returns true if a line turned out longer or shorter than estimated, so that other
// lines may be in view now.
bool List::Cover() {
  view = View();
  if (const float width = LaneWidth(); width != laneWidth) {
    laneWidth = width;
    misplaced = true;
    for (const Cell& cell : cells) SizeCell(cell);
  }
  const float offset = Offset();
  const int first = lines.HasMeasure() ? lines.LineAt(offset - kOverhang) : 0;
  const int last = lines.HasMeasure() ? std::min(lines.LineAt(offset + view + kOverhang), first + kMaxLinesInView) : 0;
  const int from = first * lanes;
  const int to = std::min((last + 1) * lanes, count);

  for (size_t i = cells.size(); i-- > 0;) {
    if (!cells[i].rect || cells[i].index < from || cells[i].index >= to) GiveBack(i);
  }
  // Keep the line that the player is looking at (`anchor`) in its place, even if lines before it turn out longer or
  // shorter.
  const int kept = cells.empty() ? 0 : cells.front().index / lanes;
  const int anchor = offset <= 0 ? 0 : std::max(lines.LineAt(offset), kept);
  for (int index = from; index < to && IsRunning(); ++index) Fill(index);
  return IsRunning() && !source.size && Measure(anchor);
}

bool List::Measure(int anchor) {
  if (cells.empty()) return false;
  const float anchorStart = lines.Start(anchor);
  bool changed = false;
  float longest = 0;
  for (size_t i = 0; i < cells.size(); ++i) {
    const int line = cells[i].index / lanes;
    if (cells[i].rect) longest = std::max(longest, cells[i].rect->Size()[Along()]);
    const bool endsLine = i + 1 == cells.size() || cells[i + 1].index / lanes != line;
    if (endsLine) changed |= lines.SetLength(line, std::exchange(longest, 0));
  }
  if (!changed) return false;
  FitContent();
  Shift(lines.Start(anchor) - anchorStart);
  return true;
}

void List::FitContent() {
  content->SetLength(Along(), lines.Total());
  misplaced = true;
}

void List::GoTo(float offset, float seconds) { GetScroll().ScrollTo({offset, offset}, seconds); }

void List::Shift(float units) { GetScroll().Shift({units, units}); }

void List::PlaceCells() {
  const int along = Along();
  const int across = 1 - along;
  const Vec2 lead(padding.left, padding.top);
  for (int sibling = 0; const Cell& cell : cells) {
    if (!cell.rect) continue;
    const Box box = cell.rect->LocalBox();
    // `way` leads from the upper left corner of the content to that of the cell: to the right, and down.
    Vec2 way;
    way[along] = lines.Start(cell.index / lanes);
    way[across] = lead[across] + float(cell.index % lanes) * (laneWidth + spacing);
    way[across] +=
        cell.fills ? Vec2(cell.margins.left, cell.margins.top)[across] : (laneWidth - box.Size()[across]) / 2;
    cell.rect->SetAnchoredPosition({way.x - box.min.x, -way.y - box.max.y});
    if (content->Object().Child(sibling) != &cell.rect->Object()) cell.rect->Object().SetSibling(sibling);
    ++sibling;
  }
}

List::Cell* List::FindCell(int index) {
  const auto cell = std::ranges::find(cells, index, &Cell::index);
  return cell == cells.end() ? nullptr : &*cell;
}

List::Cell List::TakeCell(const std::string& kind) {
  std::erase_if(spare, [](const Cell& cell) { return !cell.rect; });
  if (const auto unused = std::ranges::find(spare, kind, &Cell::kind); unused != spare.end()) {
    Cell cell = std::move(*unused);
    spare.erase(unused);
    return cell;
  }
  GameObject* const parent = &content->Object();
  GameObject* const object = !kind.empty()  ? GameObject::Spawn(kind, parent)
                             : cellTemplate ? &cellTemplate->Spawn(parent)
                             : sample       ? &sample->Copy(parent)
                                            : nullptr;
  if (!object) {
    Fault::Report(Concat(Object().Path(), ": the list has no template for its cells"));
    return {};
  }
  Rect& rect = object->GetOrAdd<Rect>();
  const int across = 1 - Along();
  const bool stretches = rect.GetAnchors().Stretches(across);
  Cell cell{&rect, kind, stretches || Layout::FollowsContent(rect, across), stretches ? rect.GetMargins() : Margins()};
  rect.SetAnchor({0, 1});
  return cell;
}

void List::GiveBack(size_t place) {
  const Ref<Rect> rect = spare.emplace_back(std::move(cells[place])).rect;
  cells.erase(cells.begin() + std::ptrdiff_t(place));
  if (rect) rect->Object().EndUse();
  if (rect) rect->Object().SetActive(false);
}

void List::Fill(int index) {
  const Cell* const shown = FindCell(index);
  if (shown && !shown->stale) return;
  const std::string kind = source.kind ? source.kind(index) : "";
  if (shown && shown->kind != kind) GiveBack(shown - cells.data());
  if (!FindCell(index)) {
    Cell taken = TakeCell(kind);
    if (!taken.rect) return;
    taken.index = index;
    cells.insert(std::ranges::upper_bound(cells, index, {}, &Cell::index), std::move(taken));
  }
  Cell& cell = *FindCell(index);
  cell.stale = false;
  cell.item = source.item ? source.item(index) : nullptr;
  misplaced = true;
  const Ref<GameObject> object = &cell.rect->Object();
  SizeCell(cell);
  object->SetActive(true);
  if (object && source.fill) Fault::Guard(Object().Name(), "fill", [&] { source.fill(*object, index); });
}

void List::SizeCell(const Cell& cell) const {
  if (!cell.rect) return;
  const int across = 1 - Along();
  if (cell.fills) cell.rect->SetLength(across, laneWidth - BothSides(cell.margins)[across]);
  if (source.size && cell.index >= 0 && cell.index < count)
    cell.rect->SetLength(Along(), lines.Length(cell.index / lanes));
}
