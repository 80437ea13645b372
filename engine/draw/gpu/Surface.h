#pragma once

#include <memory>
#include <string>

#include "engine/math/Box.h"

struct SDL_Window;

// A graphics context, with a window on the desktop or without any display.
class Surface {
 public:
  // None when it cannot be had; `problem` then says why.
  static std::unique_ptr<Surface> Open(bool onDesktop, std::string& problem);
  // The one that is open on the desktop, or none.
  static Surface* OnDesktop();

  Surface(const Surface&) = delete;
  Surface& operator=(const Surface&) = delete;
  ~Surface();

  SDL_Window* Handle() const { return window; }
  Vec2 PixelSize() const;
  // Where the device's screen lies in the window, in pixels from the lower left.
  Box ScreenBox() const;
  bool WaitsForDisplay() const { return waits; }
  void Present();

 private:
  Surface() = default;
  bool MakeContext(bool onDesktop);
  void FollowDevice();

  SDL_Window* window = nullptr;
  void* context = nullptr;
  bool waits = false;
  Vec2 deviceSize;
};
