/*
 * Runs the editing of a text, from Focus to End. `edit` holds the text with caret and selection
 * while it changes, `text` is the value that callers see, and the view displays both. Keys and the
 * on-screen keyboard change `edit` and then go through Commit, which copies it to `text` and
 * raises OnChanged; touches only move the caret and call Show. Handlers of the raised calls may
 * destroy the field, so code that goes on afterwards holds a Ref to it and tests that first.
 */
#include "engine/ui/InputField.h"

#include <algorithm>

#include "engine/draw/DesktopWindow.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/InputView.h"
#include "engine/ui/Rect.h"

namespace {

using Status = Keyboard::Status;

constexpr char32_t kSecretDot = 0x2022;

Keyboard::Keys KeysFor(InputContent content) {
  switch (content) {
    case InputContent::Integer:
    case InputContent::Pin: return Keyboard::Keys::Number;
    case InputContent::Decimal: return Keyboard::Keys::Decimal;
    case InputContent::Email: return Keyboard::Keys::Email;
    default: return Keyboard::Keys::Default;
  }
}

}  // namespace

REGISTER(InputField);

void InputField::Describe(Description<InputField>& type) {
  type.Base<Control>()
      .Field("text", &InputField::text)
      .Field("placeholder", &InputField::placeholder)
      .Field("limit", &InputField::limit)
      .Field("content", &InputField::content)
      .Field("multiline", &InputField::multiline)
      .Field("readOnly", &InputField::readOnly)
      .Field("style", &InputField::style)
      .Field("placeholderStyle", &InputField::placeholderStyle)
      .Field("align", &InputField::align)
      .Field("padding", &InputField::padding)
      .Field("next", &InputField::next)
      .Field("begin", &InputField::OnBegan)
      .Field("change", &InputField::OnChanged)
      .Field("end", &InputField::OnEnded)
      .Field("submit", &InputField::OnSubmitted)
      .AfterChange(&InputField::OnFieldsChanged)
      .Call("Focus", &InputField::Focus)
      .Call("Unfocus", &InputField::Unfocus)
      .Call("SetText", &InputField::SetText);
}

void InputField::OnCreated() {
  Control::OnCreated();
  Object().GetOrAdd<Rect>();
  // The view must exist before OnFieldsChanged, which styles the labels only if there is one.
  View();
  OnFieldsChanged();
}

InputView& InputField::View() const {
  if (!view) view = &InputView::Of(Object());
  return *view;
}

Text& InputField::Label() const { return View().Label(); }

Text& InputField::Placeholder() const { return View().Placeholder(); }

void InputField::OnFieldsChanged() {
  if (view) {
    view->Object().Get<Rect>()->FillParent(padding);
    Label().SetStyle(style.name);
    Placeholder().SetStyle(placeholderStyle.name);
    Placeholder().SetText(placeholder);
    Label().SetFit(0, 0);
    Label().SetOverflow(TextOverflow::Show);
    for (Text* const label : {&Label(), &Placeholder()}) {
      label->SetWrap(multiline);
      if (align || multiline) label->SetAlign(align.value_or(TextAlign::TopLeft));
    }
  }
  // Applies the rules to a text that was set as a field. This raises no OnChanged, since nobody
  // has edited anything.
  SetQuietly(text);
}

// Inserts into an empty TextEdit, so that the rules apply to the entire text. If the result is the
// same text, the old `edit` stays, and with it the caret and the selection.
void InputField::Replace(std::string_view value) {
  TextEdit fresh;
  fresh.Insert(value, GetRules());
  if (fresh.GetText() != edit.GetText()) edit = fresh;
}

void InputField::SetText(std::string_view value) {
  Replace(value);
  Commit();
}

void InputField::SetQuietly(std::string_view value) {
  Replace(value);
  Show();
}

void InputField::SetLimit(int units) {
  limit = units;
  // Runs the present text through the new rules, which raises OnChanged if they shorten it. The
  // argument is a view of `text` itself, so SetText must be done reading it before Show assigns to
  // `text`.
  SetText(text);
}

void InputField::SetContent(InputContent kind) {
  content = kind;
  SetText(text);
}

void InputField::SelectAll() {
  edit.SelectAll();
  keepsSelection = true;
  Show();
}

void InputField::Show() {
  text = edit.GetText();
  // Hands the text back to the keyboard after the rules have changed it. Otherwise FollowKeyboard
  // would find a difference again in the next update.
  if (keyboard) keyboard->SetText(text);
  if (!view) return;
  // There is one dot for each unit of the length, so that places in the label are also places in
  // `edit`.
  view->Show(IsSecret() ? Utf8::Encode(std::u32string(edit.Length(), kSecretDot)) : text,
             IsFocused() ? &edit : nullptr);
}

void InputField::Commit() {
  const std::string now = edit.GetText();
  // Must be compared before Show, which overwrites `text`. The handlers get the copy, which stays
  // valid even if they set another text.
  const bool changed = now != text;
  Show();
  if (changed) OnChanged.Raise(now);
}

void InputField::Focus() {
  // A second call during the editing does nothing, so OnBegan is raised once for each start.
  if (IsFocused() || !IsInteractable()) return;
  status = Status::Visible;
  Input::Select(&Object());
  edit.MoveTo(edit.Length(), false);
  // A password is shown as dots. Select all of it, so that typing replaces it and doesn't add to letters that the
  // player can't see.
  if (IsSecret()) SelectAll();
  // A field that is read-only can still have the focus, for moving the caret and copying, but it
  // opens no keyboard.
  if (Keyboard::IsSupported() && !readOnly) {
    keyboard = Keyboard::Open(
        text, {KeysFor(content), content == InputContent::Any, multiline, IsSecret(), Placeholder().Shown(), limit});
  }
  Show();
  OnBegan.Raise();
}

void InputField::End(Status reason) {
  if (!IsFocused()) return;
  // Comes first, so that a handler that ends the editing again returns at the check above.
  status = reason;
  keyboard.reset();
  // If something else has been selected meanwhile, it must stay selected.
  if (Input::Selected() == &Object()) Input::Select(nullptr);
  // Moving the caret to its own place without extending drops the selection.
  edit.MoveTo(edit.Caret(), false);
  Show();

  const Ref<InputField> self = this;
  const std::string typed = text;
  if (reason == Status::Done) OnSubmitted.Raise(typed);
  if (self) OnEnded.Raise(typed);
}

void InputField::OnDisabled() {
  Control::OnDisabled();
  Unfocus();
}

void InputField::OnPressed(const Touch& touch) {
  Control::OnPressed(touch);
  // The exchange uses the flag up: the first press after SelectAll leaves the selection, and the
  // next one moves the caret. While the field isn't focused, the flag isn't touched, so it
  // outlasts the press that leads to Focus.
  if (!IsFocused() || std::exchange(keepsSelection, false)) return;
  edit.MoveTo(View().PlaceAt(touch.position), false);
  Show();
}

void InputField::OnClicked(const Touch&) { Focus(); }

void InputField::OnDragged(const Touch& touch) {
  if (!IsFocused()) return;
  edit.MoveTo(View().PlaceAt(touch.position), true);
  Show();
}

void InputField::OnUpdate() {
  if (!IsFocused()) return;
  // Ends the editing when another object was selected or the field was locked in the meantime.
  if (Input::Selected() != &Object() || !IsInteractable()) return Unfocus();
  const Ref<InputField> self = this;
  if (keyboard) FollowKeyboard();
  if (self && frameOfTab != Clock::Frame()) TakeKeys(Input::Keys());
}

void InputField::TakeKeys(std::span<const KeyPress> presses) {
  const Ref<InputField> self = this;
  for (size_t i = 0; i < presses.size() && self && IsFocused(); ++i) {
    // Has to be found before TakeKey, because Tab ends the editing there, and the handlers of
    // OnEnded may destroy this field.
    const Ref<InputField> other = presses[i].key == Key::Tab ? Neighbour(presses[i].shift) : nullptr;
    TakeKey(presses[i]);
    if (!other) continue;
    // The keys that were pressed after Tab in the same frame are meant for the next field.
    other->Focus();
    // Keeps the OnUpdate of the other field from taking the same keys again if it runs later in
    // this frame.
    other->frameOfTab = Clock::Frame();
    return other->TakeKeys(presses.subspan(i + 1));
  }
}

Ref<InputField> InputField::Neighbour(bool isBefore) const {
  std::vector<Ref<InputField>> others;
  // Follows `next` until it ends, returns here or repeats. In a ring A, B, C, the walk from A
  // collects B and C, so Tab leads to B and Shift+Tab to C. The search for repeats stops a ring
  // that doesn't include this field.
  for (Ref<InputField> field = next; field && field != this && std::ranges::count(others, field) == 0;
       field = field->next)
    others.push_back(field);
  std::erase_if(others, [](const Ref<InputField>& field) { return !field->IsInteractable(); });
  if (others.empty()) return nullptr;
  return isBefore ? others.back() : others.front();
}

void InputField::FollowKeyboard() {
  const Ref<InputField> self = this;
  // Read before SetText, whose handlers may end the editing and so release the keyboard. The last
  // text is taken over before End, so that OnSubmitted gets it.
  const Status now = keyboard->GetStatus();
  if (keyboard->GetText() != text) SetText(keyboard->GetText());
  if (self && now != Status::Visible) End(now);
}

void InputField::TakeKey(const KeyPress& press) {
  const TextEdit before = edit;
  keepsSelection = false;
  switch (press.key) {
    case Key::Back: return End(Status::Cancelled);
    case Key::Home:
    case Key::Tab: return Unfocus();
    case Key::Enter:
      if (!multiline || press.control) return End(Status::Done);
      edit.Insert("\n", GetRules());
      break;
    case Key::Text: edit.Insert(press.text, GetRules()); break;
    case Key::Letter: TakeShortcut(press.text); break;
    case Key::Backspace: edit.EraseTo(press.control ? edit.WordEdge(-1) : edit.LetterEdge(-1)); break;
    case Key::Delete: edit.EraseTo(press.control ? edit.WordEdge(1) : edit.LetterEdge(1)); break;
    default: edit.MoveTo(PlaceAfter(press), press.shift);
  }
  // Read-only fields handle keys like others, and an edit that changed the text is undone as a
  // whole. So the caret still moves, and Ctrl+C still copies.
  if (readOnly && edit.GetText() != text) edit = before;
  Commit();
}

void InputField::TakeShortcut(std::string_view letter) {
  if (letter == "a") edit.SelectAll();
  if (letter == "v") edit.Insert(DesktopWindow::Clipboard(), GetRules());
  // Secret text never gets from here to the clipboard. Selecting all and pasting, above, still
  // work.
  if (!edit.HasSelection() || IsSecret()) return;
  if (letter == "c" || letter == "x") DesktopWindow::SetClipboard(edit.Selection());
  if (letter == "x") edit.EraseTo(edit.Caret());
}

int InputField::PlaceAfter(const KeyPress& press) const {
  const int direction = press.key == Key::Left || press.key == Key::Up || press.key == Key::LineStart ? -1 : 1;
  if (press.key == Key::Up || press.key == Key::Down) return View().PlaceInLine(edit.Caret(), direction);
  if (press.key == Key::LineStart || press.key == Key::LineEnd) {
    return press.control ? direction * edit.Length() : View().LineEdge(edit.Caret(), direction);
  }
  if (press.control) return edit.WordEdge(direction);
  // Without Shift, an arrow key first collapses the selection to its edge: with 2 to 5 selected,
  // Left leads to 2 and Right to 5.
  if (edit.HasSelection() && !press.shift) return direction < 0 ? edit.SelectionBegin() : edit.SelectionEnd();
  return View().PlaceBeside(edit.Caret(), direction);
}
