/*
 * Shows the text of an input field and answers where the caret can go. Of builds a cropped window
 * with two labels, one for the placeholder and one for the typed text. Show stores the caret and
 * the selection for Draw and scrolls the typed label so that the caret stays in the window. The
 * Place methods and LineEdge read the layout of that label, so their answers refer to the text
 * that was shown last.
 */
#include "engine/ui/InputView.h"

#include "engine/draw/Crop.h"
#include "engine/draw/Painter.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextEdit.h"
#include "engine/ui/Theme.h"

namespace {

constexpr float kCaretWidth = 3;
constexpr double kBlinkSeconds = 1.1;
// The cropped window is larger than the text's box by this much on each side. Otherwise it would cut off accents, and
// the caret at the ends.
constexpr float kOverhang = 6;

GameObject& AddFilling(std::string_view name, GameObject& parent) {
  GameObject& object = GameObject::Create(name, &parent);
  object.SetChannel(parent.Channel());
  object.Add<Rect>().FillParent();
  return object;
}

// Returns the offset nearest to `offset` at which `wanted` (the caret) lies in the window. If the content is longer
// than the window, it also leaves no empty space beside it.
float Scrolled(float offset, int axis, const Box& window, const Box& content, const Box& wanted) {
  // With a window from 0 to 100 and the caret at 130, an offset of 0 becomes -30. The clamp below
  // then pulls content that is shorter than the window back to 0, if it starts at the window's
  // edge.
  offset = std::min(std::max(offset, window.min[axis] - wanted.min[axis]), window.max[axis] - wanted.max[axis]);
  return std::clamp(offset, std::min(0.0f, window.max[axis] - content.max[axis]),
                    std::max(0.0f, window.min[axis] - content.min[axis]));
}

}  // namespace

REGISTER(InputView);

InputView& InputView::Of(GameObject& field) {
  // Finds a view that was built before, so that a field doesn't get a second one.
  if (InputView* const view = field.GetFirstBelow<InputView>(true)) return *view;
  GameObject& window = AddFilling("view", field);
  window.Add<Crop>().SetMargins({-kOverhang, -kOverhang, -kOverhang, -kOverhang});
  AddFilling("placeholder", window).Add<Text>();
  AddFilling("typed", window).Add<Text>();
  return window.Add<InputView>();
}

// The result of Find isn't checked here or in Placeholder, so the names must be the same as in Of.
Text& InputView::Label() const { return *Object().Find("typed")->Get<Text>(); }

Text& InputView::Placeholder() const { return *Object().Find("placeholder")->Get<Text>(); }

void InputView::Show(std::string_view text, const TextEdit* edit) {
  Label().SetPlain(text);
  Placeholder().Object().SetActive(text.empty());
  editing = edit != nullptr;
  caret = edit ? edit->Caret() : 0;
  selectionBegin = edit ? edit->SelectionBegin() : 0;
  selectionEnd = edit ? edit->SelectionEnd() : 0;
  // Restarts the blinking, so that the caret is visible right after each key or touch.
  shownAt = Clock::Unscaled();
  FollowCaret();
}

void InputView::FollowCaret() {
  Rect& rect = Label().GetRect();
  if (Label().Source().empty()) return rect.SetAnchoredPosition({});
  const TextLayout& layout = Label().GetLayout();
  const Box wanted = layout.CaretAt(caret);
  // The caret can lie outside the bounds of the text. Without its middle, the clamp in Scrolled
  // could push it out of the window again.
  const Box content = Label().TextBounds().Including(wanted.Center());
  Vec2 offset = rect.AnchoredPosition();
  for (const int axis : {0, 1}) offset[axis] = Scrolled(offset[axis], axis, rect.LocalBox(), content, wanted);
  rect.SetAnchoredPosition(offset);
}

int InputView::PlaceAt(Vec2 screenPoint) const {
  return Label().GetLayout().NearestCaret(Label().GetRect().FromScreen(screenPoint));
}

int InputView::PlaceBeside(int place, int direction) const {
  const std::vector<ShapedText::Letter>& letters = Label().GetLayout().Text().letters;
  const int count = int(letters.size());
  if (count == 0) return 0;
  // In a paragraph that runs from right to left, the place on the left is the next one, not the
  // one before. The minimum is needed because the caret may stand behind the last letter.
  if (letters[std::min(place, count - 1)].paragraphLevel == 1) direction = -direction;
  do {
    // Goes on past joined letters, so that the caret doesn't stop between them.
    place += direction;
  } while (place > 0 && place < count && letters[place].joined);
  return std::clamp(place, 0, count);
}

int InputView::PlaceInLine(int place, int linesDown) const {
  const TextLayout& layout = Label().GetLayout();
  const Vec2 step(0, layout.Size() * Label().Style().lineStep * float(linesDown));
  // The y axis points up, so going down a line means subtracting. Above the first line the result
  // is the start of the text, and below the last line its end.
  const Vec2 point = layout.CaretAt(place).Center() - step;
  if (point.y > layout.Bounds().max.y) return 0;
  return point.y < layout.Bounds().min.y ? layout.Text().Length() : layout.NearestCaret(point);
}

int InputView::LineEdge(int place, int direction) const {
  const std::vector<TextLayout::Line>& lines = Label().GetLayout().Lines();
  // The search leaves out the last line, which is then the result if no other matches, as with the
  // caret at the very end. There must be at least one line.
  const auto line = std::find_if(lines.begin(), lines.end() - 1, [&](const auto& at) { return place < at.end; });
  if (direction < 0) return line->begin;
  return line == lines.end() - 1 ? line->end : line->end - 1;
}

Box InputView::LocalBounds() const { return Object().Get<Rect>()->LocalBox().Grown(kOverhang); }

void InputView::Draw(Painter& painter) {
  if (!editing) return;
  const TextLayout& layout = Label().GetLayout();
  // The layout counts in the space of the label, which moves when the text scrolls.
  painter.SetTransform(Label().Object().WorldTransform());
  const Color selected = Theme::GetColor("selection");
  const int end = std::min(selectionEnd, int(layout.Places().size()));
  for (int i = selectionBegin; i < end; ++i) painter.Fill(layout.BoxOf(i), selected);
  // A selection hides the caret. Otherwise it shows in the first half of each period: at 1.3
  // seconds the rest is 0.2, so it is visible, and at 0.8 it is not.
  if (selectionBegin != selectionEnd || std::fmod(Clock::Unscaled() - shownAt, kBlinkSeconds) > kBlinkSeconds / 2)
    return;
  painter.Fill(layout.CaretAt(caret).Grown(kCaretWidth / 2), Label().GetColor());
}
