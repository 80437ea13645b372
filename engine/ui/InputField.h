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

// A widget to type into. It makes its own labels inside its Rect. A tap starts the editing; Enter, the back key or a
// touch elsewhere ends it. Tags such as <b> have no effect in what the player types.
//
//   { "image": "ui/inset", "size": [600, 96], "submit": "NamePopup.OnName",
//     "components": { "InputField": { "placeholder": "@YourName", "limit": 16 } } }
//
// Fields: "text", "placeholder", "limit", "content" (see InputContent), "multiline", "readOnly", "style",
// "placeholderStyle", "align", "padding", "next", and the calls "begin", "change", "end", "submit". "next" is the field
// to which Tab leads. In the last field, set it to the first one.
// If a derived class overrides a hook such as OnUpdate, it must also call the hook of InputField.
class InputField : public Control {
 public:
  static void Describe(Description<InputField>& type);

  Calls<> OnBegan;
  // Raised when the text has changed, by the player or by SetText.
  Calls<const std::string&> OnChanged;
  // Raised when the editing has ended for any reason. Comes after OnSubmitted.
  Calls<const std::string&> OnEnded;
  // Raised when the player presses Enter, or "Done" on an on-screen keyboard. In a field with several lines, Enter
  // begins a new line, and Ctrl+Enter submits.
  Calls<const std::string&> OnSubmitted;

  const std::string& GetText() const { return text; }
  // These two also cut the text to the limit, and drop characters that "content" doesn't allow. SetQuietly doesn't
  // raise OnChanged.
  void SetText(std::string_view value);
  void SetQuietly(std::string_view value);
  // The maximum length in UTF-16 units. 0 means no limit.
  int Limit() const { return limit; }
  void SetLimit(int units);
  void SetContent(InputContent kind);

  // Starts the editing, with the caret at the end.
  void Focus();
  // Ends the editing without submitting, like a touch elsewhere.
  void Unfocus() { End(Keyboard::Status::LostFocus); }
  bool IsFocused() const { return status == Keyboard::Status::Visible; }
  // Visible while the player edits the text, even if the device has no on-screen keyboard. Afterwards it tells how the
  // editing ended.
  Keyboard::Status KeyboardStatus() const { return status; }

  int Caret() const { return edit.Caret(); }
  std::string Selection() const { return edit.Selection(); }
  // Selects the text, so that typing replaces it. The next tap into the field doesn't remove the selection.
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
  // Stores the edited text as the text of this field. Raises OnChanged if that was another text before.
  void Commit();
  void End(Keyboard::Status reason);
  void FollowKeyboard();
  void TakeKeys(std::span<const KeyPress> presses);
  void TakeKey(const KeyPress& press);
  // Returns the field to which Tab leads, or with `isBefore` the one to which Shift+Tab leads. Skips fields that can't
  // be used now. Null if there is no other.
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
  bool keepsSelection = false;
  // The frame in which Tab has led to this field. The keys of that frame have been handled already, by the field before
  // it.
  int64_t frameOfTab = -1;
  Keyboard::Status status = Keyboard::Status::LostFocus;
  std::shared_ptr<Keyboard> keyboard;
  mutable Ref<InputView> view;
};
