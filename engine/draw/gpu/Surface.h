#pragma once

#include <memory>
#include <string>

#include "engine/math/Box.h"

struct SDL_Window;

// A graphics context: either with a window on the desktop, or without any display.
class Surface {
 public:
  // Opens a graphics context. Returns null if that fails, and `problem` then says why.
  static std::unique_ptr<Surface> Open(bool onDesktop, std::string& problem);
  // Returns the surface that has a window on the desktop, or null.
  static Surface* OnDesktop();

  Surface(const Surface&) = delete;
  Surface& operator=(const Surface&) = delete;
  ~Surface();

  SDL_Window* Handle() const { return window; }
  Vec2 PixelSize() const;
  // The part of the window that shows the device's screen, in pixels from the lower left.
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
