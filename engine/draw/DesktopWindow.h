#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/math/Vec.h"

// Something that happened to the window.
struct WindowEvent {
  enum class Kind {
    PointerDown,  // finger, point
    PointerMoved,
    PointerUp,
    Wheel,    // point, amount
    KeyDown,  // key, shift, control; comes again while the key is held
    KeyUp,
    Text,  // text
    FocusGained,
    FocusLost,
    Minimised,
    Restored,
    Resized,  // amount: the new size in the desktop's pixels
    Exposed,  // its picture may be lost
    Closed,
  };

  Kind kind = Kind::Closed;
  // The mouse is finger 0. Points are the device's pixels from the lower left, however large the window is.
  int finger = 0;
  Vec2 point;
  Vec2 amount;
  // "Escape", "Return", "Backspace", "Delete", "Left", "Home", "Tab", "F11", "A" ...
  std::string key;
  bool shift = false;
  bool control = false;
  std::string text;
};

// The window that shows the device's screen, as large as fits and with its shape kept. Screen::Start opens it; while
// there is none these calls do nothing.
namespace DesktopWindow {

bool IsOpen();
// The main loop takes all that wait before each frame.
std::optional<WindowEvent> NextEvent();
void SetTitle(std::string_view title);
void SetFullScreen(bool on);
bool IsFullScreen();
// While it is on, the screen does not go to sleep.
void KeepAwake(bool on);
// False when showing a frame does not wait for the display, so that the main loop must keep the pace itself.
bool WaitsForDisplay();

// Without a window the text stays within the App.
std::string Clipboard();
void SetClipboard(std::string_view text);

}  // namespace DesktopWindow
