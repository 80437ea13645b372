#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/objects/Enum.h"

// The keyboard on the phone's screen, opened for one text. The caller of Open must check the text and status in every
// frame. On the desktop there is none: Open then returns a keyboard that has already lost the focus, and an InputField
// reads the keys itself.
class Keyboard {
 public:
  NAMED_ENUM_IN_CLASS(Status, Visible, Done, Cancelled, LostFocus);
  enum class Keys { Default, Number, Decimal, Email };

  struct Options {
    Keys keys = Keys::Default;
    bool autocorrect = true;
    bool multiline = false;
    bool secure = false;
    std::string placeholder;
    // The maximum length in UTF-16 units. 0 for no limit.
    int limit = 0;
  };

  // Opens the keyboard. One that is still open loses the focus. The keyboard closes when nobody holds the returned
  // pointer any more.
  static std::shared_ptr<Keyboard> Open(std::string_view text, const Options& options);
  static std::shared_ptr<Keyboard> Open(std::string_view text = {}) { return Open(text, Options()); }
  static bool IsVisible() { return Current() != nullptr; }
  // Returns the visible keyboard, or null. The system, or a test instead of it, uses this to type text and to close the
  // keyboard.
  static std::shared_ptr<Keyboard> Current();
  // Whether the device has a keyboard on the screen. A test can change this.
  static bool IsSupported();
  static void SetSupported(bool supported);

  Status GetStatus() const { return status; }
  const std::string& GetText() const { return text; }
  void SetText(std::string_view typed);
  // Only the first call has an effect.
  void Close(Status reason = Status::LostFocus);

 private:
  Status status = Status::Visible;
  Options options;
  std::string text;
};
