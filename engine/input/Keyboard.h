#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/objects/Enum.h"

// The device's on-screen keyboard, opened for one text. Its holder reads it in every frame. The desktop has none: there
// it is never visible and has lost the focus at once, and an InputField edits by itself.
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
    // In UTF-16 units; 0 is none.
    int limit = 0;
  };

  // The one that was open before loses the focus. Dropping the last handle closes it.
  static std::shared_ptr<Keyboard> Open(std::string_view text, const Options& options);
  static std::shared_ptr<Keyboard> Open(std::string_view text = {}) { return Open(text, Options()); }
  static bool IsVisible() { return Current() != nullptr; }
  // The visible one. The system, or a test in its place, types into it and closes it.
  static std::shared_ptr<Keyboard> Current();
  // Whether this device has one; a test may say so.
  static bool IsSupported();
  static void SetSupported(bool supported);

  Status GetStatus() const { return status; }
  const std::string& GetText() const { return text; }
  void SetText(std::string_view typed);
  // Only the first closing counts.
  void Close(Status reason = Status::LostFocus);

 private:
  Status status = Status::Visible;
  Options options;
  std::string text;
};
