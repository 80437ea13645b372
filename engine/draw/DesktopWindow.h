#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/math/Vec.h"

// Something that happened to the window.
struct WindowEvent {
  // The comments behind the kinds name the fields of WindowEvent that are set.
  enum class Kind {
    PointerDown,   // finger, point
    PointerMoved,  // finger, point
    PointerUp,     // finger, point
    Wheel,         // point, amount
    KeyDown,       // key, shift, control, repeated
    KeyUp,         // key, shift, control
    Text,          // text
    FocusGained,
    FocusLost,
    Minimised,
    Restored,
    Resized,  // amount: the new size in the desktop's pixels
    Exposed,  // The window must be drawn again
    Closed,
  };

  Kind kind = Kind::Closed;
  // 0 for the mouse. On a touch screen, fingers count from 0.
  int finger = 0;
  // In the device's pixels from the lower left, however large the window is.
  Vec2 point;
  Vec2 amount;
  // The key's name: "Escape", "Return", "Backspace", "Delete", "Left", "Home", "Tab", "F11", "A" ...
  std::string key;
  bool shift = false;
  bool control = false;
  // While a key is held, the window sends KeyDown again and again. This is true for all but the first of these events.
  bool repeated = false;
  std::string text;
};

// The window that shows the device's screen, as large as possible without distorting it. Screen::Start opens it.
// Without a window, only the clipboard works; the other functions do nothing.
namespace DesktopWindow {

bool IsOpen();
// Returns the oldest event that waits, or nothing. Before each frame, the main loop calls this until no event is left.
std::optional<WindowEvent> NextEvent();
void SetTitle(std::string_view title);
void SetFullScreen(bool on);
bool IsFullScreen();
// While this is on, the screen doesn't go to sleep.
void KeepAwake(bool on);
// Whether showing a frame waits for the display. If not, the main loop must limit the frame rate itself.
bool WaitsForDisplay();

// These two use the desktop's clipboard. Without a window, the text stays inside the App.
std::string Clipboard();
void SetClipboard(std::string_view text);

}  // namespace DesktopWindow
