#include "engine/app/Attention.h"

void Attention::NoteEvent(WindowEvent::Kind kind, double now) {
  using enum WindowEvent::Kind;
  switch (kind) {
    case FocusLost:
    case Minimised:
      if (focused) lostFocus = now;
      focused = false;
      break;
    // Some desktops don't report the focus, so a restored window also counts as having it.
    case Restored:
    case FocusGained:
      focused = true;
      lastTouch = now;
      break;
    case Resized:
    case Exposed:
    case Closed: break;
    default: lastTouch = now;
  }
}
