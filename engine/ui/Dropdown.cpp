/*
 * Shows the options in a copy of the panel and takes the player's choice. Open puts the copy below
 * a cover, gives its List a source that reads from this dropdown, then trims and places the copy.
 * A click on a cell closes the list and sets the value, while the cover, the back key, new options
 * and disabling only close it. The reference to the cover also tells whether the list is open.
 */
#include "engine/ui/Dropdown.h"

#include "engine/draw/Sorting.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/List.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"

REGISTER(Dropdown);

namespace {

// So high that the open list is in front of everything in its sorting layer.
constexpr int kCoverOrder = 1'000'000;

void ShowOption(Text* text, std::string_view option) {
  if (!text) return;
  if (option.starts_with('@')) return text->SetTerm(option.substr(1));
  text->SetPlain(option);
}

}  // namespace

void Dropdown::Describe(Description<Dropdown>& type) {
  type.Base<Control>()
      .Field("options", &Dropdown::options)
      .Field("value", &Dropdown::value)
      .Field("label", &Dropdown::label)
      .Field("panel", &Dropdown::panel)
      .Field("change", &Dropdown::OnChanged);
}

void Dropdown::SetOptions(std::vector<std::string> texts) {
  // The cells of an open list hold indexes into the old options, so close it first.
  Close();
  options = std::move(texts);
  SetQuietly(value);
}

void Dropdown::SetValue(int index) {
  const int before = value;
  SetQuietly(index);
  if (value != before) OnChanged.Raise(value);
}

void Dropdown::SetQuietly(int index) {
  // With 3 options, index 7 becomes 2. Without options the upper limit would be -1, so it is
  // raised to 0, and Option() returns an empty text.
  value = std::clamp(index, 0, std::max(int(options.size()) - 1, 0));
  ShowOption(label, Option());
}

std::string Dropdown::Option() const { return size_t(value) < options.size() ? options[value] : ""; }

void Dropdown::Open() {
  if (cover || options.empty() || !IsRunning()) return;
  if (!panel || !panel->Object().GetFirstBelow<List>(true) || !Canvas::Of(Object())) {
    return Fault::Report(Concat(Object().Path(), ": a dropdown needs a canvas, and a panel with a list"));
  }
  const Vec2 size = panel->Size();
  GameObject& copy = panel->Object().Copy(panel->Object().Parent());
  Rect& shown = *copy.Get<Rect>();
  cover = &MakeCover();
  copy.SetParent(cover);
  // Size and position are noted before the anchors shrink to one point, and set again afterwards.
  // Stretched anchors would tie the size to the cover, which is as large as the canvas.
  const Vec3 place = copy.LocalPosition();
  shown.SetAnchors({});
  shown.SetSize(size);
  copy.SetLocalPosition(place);
  // With the pivot on the top edge, SetHeight below moves only the bottom edge.
  shown.SetPivotInPlace({0.5f, 1});
  copy.SetActive(true);

  List& list = *copy.GetFirstBelow<List>(true);
  const Ref<Dropdown> self = this;
  list.SetSource({.count = [self] { return self ? int(self->options.size()) : 0; },
                  .fill = [self](GameObject& cell, int index) { self->FillCell(cell, index); }});
  const Scroll& scroll = list.GetScroll();
  // Cuts off the empty part of the viewport. If the panel is 500 high, the viewport 460 and the
  // content 200, then 260 goes and 240 is left. Longer content gives a negative difference, so the
  // panel keeps its height.
  shown.SetHeight(size.y - std::max(scroll.Viewport()->Height() - scroll.Content()->Height(), 0.0f));
  list.ShowItem(value);
  KeepOnScreen(shown);
}

void Dropdown::Close() {
  if (cover) cover->Destroy();
}

void Dropdown::OnClicked(const Touch&) {
  if (AnnounceClick()) Open();
}

void Dropdown::OnEnabled() {
  Control::OnEnabled();
  if (panel) panel->Object().SetActive(false);
  SetQuietly(value);
}

void Dropdown::OnDisabled() {
  Control::OnDisabled();
  Close();
}

GameObject& Dropdown::MakeCover() {
  GameObject& made = GameObject::Create("DropdownCover", &Canvas::Of(Object())->Object());
  made.Add<Rect>().FillParent();
  Button& button = made.Add<Button>();
  button.OnClick.Add(this, &Dropdown::Close);
  Input::CaptureBackKey({&button, &Button::Click});
  Sorting::Of(made).SetLayer(Sorting::LayerOf(Object())).SetOrder(kCoverOrder);
  return made;
}

void Dropdown::FillCell(GameObject& cell, int index) {
  ShowOption(cell.GetFirstBelow<Text>(), options[index]);
  if (GameObject* const mark = cell.Find("mark")) mark->SetActive(index == value);
  Button& button = cell.GetOrAdd<Button>();
  // A cell that is filled again would otherwise keep the handler for its earlier index too.
  button.OnClick.Clear();
  button.OnClick.Add(this, [this, index] {
    Close();
    SetValue(index);
  });
}

void Dropdown::KeepOnScreen(Rect& shown) const {
  const Box screen = cover->Get<Rect>()->LocalBox();
  const Box box = shown.BoxIn(*cover);
  if (box.min.y >= screen.min.y) return;
  // Mirrors the bottom edge at the centre of the dropdown. With the centre at -400, a box from
  // -720 to -420 and the screen's bottom at -540, the new top is -80, so the box moves up by 340.
  // The top edge stops at the top of the screen.
  const float mirroredTop = 2 * Object().Get<Rect>()->BoxIn(*cover).Center().y - box.min.y;
  shown.SetAnchoredPosition(shown.AnchoredPosition() + Vec2(0, std::min(mirroredTop, screen.max.y) - box.max.y));
}
