#include "engine/draw/gpu/Surface.h"

#include <SDL.h>
#include <malloc.h>

#include "engine/draw/gpu/Gl.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"

namespace {

constexpr float kShareOfDesktop = 0.9f;
constexpr Vec2 kMinWindowSize{320, 180};
// If the ratios of width to height differ by less than this, the shapes count as equal.
constexpr float kShapeTolerance = 0.01f;
constexpr std::string_view kNoDisplay = "There is no display to open a window on.";

Surface* desktop = nullptr;

Vec2 DeviceSize() { return {float(Device::Current().width), float(Device::Current().height)}; }

float ScaleToFit(Vec2 size, Vec2 room) { return std::min(room.x / size.x, room.y / size.y); }

Vec2 Rounded(Vec2 point) { return {std::round(point.x), std::round(point.y)}; }

Vec2 FittedWindowSize() {
  const Vec2 size = DeviceSize();
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(0, &room) != 0) return size;
  return Rounded(size * std::min(1.0f, ScaleToFit(size, Vec2(float(room.w), float(room.h)) * kShareOfDesktop)));
}

// Returns the video drivers that SDL may use, or null if there is no display. If SDL could choose freely, it would also
// take a driver whose window nobody sees.
const char* DesktopDrivers() {
  if (const char* const chosen = SDL_getenv("SDL_VIDEODRIVER")) return chosen;
  if (SDL_getenv("WAYLAND_DISPLAY")) return "x11,wayland";
  return SDL_getenv("DISPLAY") ? "x11" : nullptr;
}

// Without a graphics card, textures are in the program's own heap. Makes the heap give the memory of large blocks back
// to the system when they are freed.
void ReturnLargeBlocksToSystem() {
  constexpr int kLargeBlock = 512 * 1024;
  mallopt(M_MMAP_THRESHOLD, kLargeBlock);
}

bool StartVideo(bool onDesktop) {
  const char* const drivers = onDesktop ? DesktopDrivers() : "offscreen";
  if (!drivers) return false;
  SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, drivers, SDL_HINT_OVERRIDE);
  // With this hint at "0", SDL turns an interrupt (Ctrl+C) into an event. Only the loop of a window reads events, so
  // without a window the interrupt must end the program as usual.
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, onDesktop ? "0" : "1");
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  // Allow the screen to go to sleep. Otherwise SDL would keep it awake as long as the program runs.
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
}

}  // namespace

std::unique_ptr<Surface> Surface::Open(bool onDesktop, std::string& problem) {
  if (!StartVideo(onDesktop)) {
    problem = onDesktop ? std::string(kNoDisplay) : Concat("Pictures cannot be drawn here (", SDL_GetError(), ").");
    return nullptr;
  }
  ReturnLargeBlocksToSystem();
  std::unique_ptr<Surface> surface(new Surface());
  if (!surface->MakeContext(onDesktop)) {
    problem = Concat("The graphics driver offers no OpenGL ES 2 (", SDL_GetError(), ").");
    return nullptr;
  }
  if (onDesktop) desktop = surface.get();
  return surface;
}

Surface* Surface::OnDesktop() { return desktop; }

Surface::~Surface() {
  if (desktop == this) desktop = nullptr;
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Surface::MakeContext(bool onDesktop) {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  for (const SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
    SDL_GL_SetAttribute(channel, 8);

  deviceSize = DeviceSize();
  const Vec2 size = onDesktop ? FittedWindowSize() : Vec2(1, 1);
  const Uint32 kind = onDesktop ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN;
  window = SDL_CreateWindow("", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y),
                            SDL_WINDOW_OPENGL | kind);
  if (window) context = SDL_GL_CreateContext(window);
  if (!context || !gl.Load()) return false;
  if (onDesktop) {
    SDL_SetWindowMinimumSize(window, int(kMinWindowSize.x), int(kMinWindowSize.y));
    waits = SDL_GL_SetSwapInterval(1) == 0;
  }
  return true;
}

Vec2 Surface::PixelSize() const {
  int width = 0;
  int height = 0;
  SDL_GL_GetDrawableSize(window, &width, &height);
  return {float(width), float(height)};
}

Box Surface::ScreenBox() const {
  const Vec2 room = PixelSize();
  const Vec2 size = Rounded(DeviceSize() * ScaleToFit(DeviceSize(), room));
  const Vec2 corner = Rounded((room - size) / 2);
  return {corner, corner + size};
}

void Surface::Present() {
  SDL_GL_SwapWindow(window);
  FollowDevice();
}

// If the device has a new screen size, sets the window to the same ratio of width to height. If the device has only
// followed the window, the ratios are equal already, and the window stays as it is.
void Surface::FollowDevice() {
  if (std::exchange(deviceSize, DeviceSize()) == DeviceSize()) return;
  if (SDL_GetWindowFlags(window) & (SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MAXIMIZED)) return;
  const Vec2 room = PixelSize();
  if (std::abs(room.x / room.y - deviceSize.x / deviceSize.y) < kShapeTolerance) return;
  const Vec2 size = FittedWindowSize();
  SDL_SetWindowSize(window, int(size.x), int(size.y));
}
