#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/input/Keyboard.h"
#include "engine/objects/Calls.h"
#include "engine/ui/Control.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextEdit.h"

class InputView;
struct KeyPress;

// A widget to type into; it makes its own labels inside its Rect. A tap begins the editing; Enter, the back key or a
// touch elsewhere ends it. What is typed is always shown as written.
//
//   { "image": "ui/inset", "size": [600, 96], "submit": "NamePopup.OnName",
//     "components": { "InputField": { "placeholder": "@YourName", "limit": 16 } } }
//
// Fields: "text", "placeholder", "limit", "content" (see InputContent), "multiline", "readOnly", "style",
// "placeholderStyle", "align", "padding", and the calls "begin", "change", "end", "submit". Tab goes on to the
// field that "next" names; that of the last one names the first. A class that derives from it passes on the hooks that
// it overrides.
class InputField : public Control {
 public:
  static void Describe(Description<InputField>& type);

  Calls<> OnBegan;
  // Raised also when code has set another text.
  Calls<const std::string&> OnChanged;
  // However the editing ended; after OnSubmitted.
  Calls<const std::string&> OnEnded;
  // Done or Enter. In a field of several lines Enter begins a line, and submits with control.
  Calls<const std::string&> OnSubmitted;

  const std::string& GetText() const { return text; }
  // Limit and content hold for these too.
  void SetText(std::string_view value);
  void SetQuietly(std::string_view value);
  // In UTF-16 units; 0 is none.
  int Limit() const { return limit; }
  void SetLimit(int units);
  void SetContent(InputContent kind);

  // Begins the editing, with the caret at the end.
  void Focus();
  // Ends it as a touch elsewhere does.
  void Unfocus() { End(Keyboard::Status::LostFocus); }
  bool IsFocused() const { return status == Keyboard::Status::Visible; }
  // Visible during the editing, also without an on-screen keyboard; afterwards how it ended.
  Keyboard::Status KeyboardStatus() const { return status; }

  int Caret() const { return edit.Caret(); }
  std::string Selection() const { return edit.Selection(); }
  // The first press keeps the selection, so that typing replaces what was offered.
  void SelectAll();
  Text& Label() const;
  Text& Placeholder() const;

  void OnCreated() override;
  void OnUpdate() override;
  void OnDisabled() override;
  void OnPressed(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;
  void OnDragged(const Touch& touch) override;
  bool ClaimsDrag(const Touch&) const override { return IsFocused(); }

 private:
  InputView& View() const;
  TextEdit::Rules GetRules() const { return {content, limit, multiline}; }
  bool IsSecret() const { return content == InputContent::Password || content == InputContent::Pin; }
  void OnFieldsChanged();
  void Replace(std::string_view value);
  void Show();
  // Takes over what has been edited, and tells of it if it is another text.
  void Commit();
  void End(Keyboard::Status reason);
  void FollowKeyboard();
  void TakeKeys(std::span<const KeyPress> presses);
  void TakeKey(const KeyPress& press);
  // Without those that cannot be used now.
  Ref<InputField> Neighbour(bool isBefore) const;
  void TakeShortcut(std::string_view letter);
  int PlaceAfter(const KeyPress& press) const;

  std::string text;
  std::string placeholder;
  int limit = 0;
  InputContent content = InputContent::Any;
  bool multiline = false;
  bool readOnly = false;
  StyleName style{"input"};
  StyleName placeholderStyle{"input/placeholder"};
  std::optional<TextAlign> align;
  Margins padding{28, 12, 28, 12};
  Ref<InputField> next;

  TextEdit edit;
  bool isOffered = false;
  // The frame whose keys it has had from the field before it.
  int64_t frameOfTab = -1;
  Keyboard::Status status = Keyboard::Status::LostFocus;
  std::shared_ptr<Keyboard> keyboard;
  mutable Ref<InputView> view;
};
