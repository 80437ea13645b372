#include "engine/draw/DesktopWindow.h"

#include <SDL.h>

#include "engine/draw/SleepyDisplay.h"
#include "engine/draw/gpu/Surface.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Device.h"

namespace {

using Kind = WindowEvent::Kind;

// The fingers that touch the screen. A finger's index here is its number in WindowEvent.
PerApp<std::vector<std::optional<SDL_FingerID>>> fingers;
// Used as the clipboard while there is no window.
PerApp<std::string> ownClipboard;
// Whether Control is held, so that the pressed key is a shortcut. Control together with Alt doesn't count: that is
// AltGr, which types letters.
PerApp<bool> isShortcut;

SDL_Window* Window() { return Surface::OnDesktop() ? Surface::OnDesktop()->Handle() : nullptr; }

Vec2 WindowSize() {
  int width = 0;
  int height = 0;
  SDL_GetWindowSize(Window(), &width, &height);
  return {float(std::max(width, 1)), float(std::max(height, 1))};
}

// `share` is a point of the window, from (0, 0) at the upper left to (1, 1).
Vec2 ScreenPointAtShare(Vec2 share) {
  const Surface& surface = *Surface::OnDesktop();
  const Box screen = surface.ScreenBox();
  if (screen.IsEmpty()) return {};
  const Vec2 inScreen = Vec2(share.x, 1 - share.y) * surface.PixelSize() - screen.min;
  return inScreen * (float(Device::Current().height) / screen.Height());
}

Vec2 ScreenPointAt(int x, int y) {
  const Vec2 size = WindowSize();
  return ScreenPointAtShare({float(x) / size.x, float(y) / size.y});
}

std::optional<WindowEvent> OfButton(Kind kind, const SDL_MouseButtonEvent& event) {
  if (event.button != SDL_BUTTON_LEFT) return std::nullopt;
  return WindowEvent{.kind = kind, .point = ScreenPointAt(event.x, event.y)};
}

WindowEvent OfWheel(const SDL_MouseWheelEvent& event) {
  return {.kind = Kind::Wheel,
          .point = ScreenPointAt(event.mouseX, event.mouseY),
          .amount = {event.preciseX, event.preciseY}};
}

WindowEvent OfFinger(Kind kind, const SDL_TouchFingerEvent& event) {
  auto place = std::ranges::find(*fingers, std::optional(event.fingerId));
  if (place == fingers->end()) place = std::ranges::find(*fingers, std::optional<SDL_FingerID>());
  if (place == fingers->end()) place = fingers->emplace(place);
  *place = kind == Kind::PointerUp ? std::nullopt : std::optional(event.fingerId);
  return {.kind = kind, .finger = int(place - fingers->begin()), .point = ScreenPointAtShare({event.x, event.y})};
}

// Returns the key's name. For a shortcut with a letter of another alphabet, returns the Latin letter of the same key,
// so that Ctrl+C also works on a Greek keyboard.
const char* NameOf(const SDL_Keysym& key) {
  constexpr SDL_Keycode kLastLatin = 0x7f;
  const bool isOtherLetter = key.sym > kLastLatin && !(key.sym & SDLK_SCANCODE_MASK);
  if (*isShortcut && isOtherLetter) return SDL_GetScancodeName(key.scancode);
  return SDL_GetKeyName(key.sym == SDLK_KP_ENTER ? SDLK_RETURN : key.sym);
}

WindowEvent OfKey(Kind kind, const SDL_KeyboardEvent& event) {
  const SDL_Keysym& key = event.keysym;
  const bool control = (key.mod & KMOD_CTRL) != 0;
  *isShortcut = control && !(key.mod & (KMOD_ALT | KMOD_MODE));
  return {.kind = kind,
          .key = NameOf(key),
          .shift = (key.mod & KMOD_SHIFT) != 0,
          .control = control,
          .repeated = event.repeat != 0};
}

// Ignores the text that the desktop sends for the letter of a shortcut.
std::optional<WindowEvent> OfText(const SDL_TextInputEvent& event) {
  if (*isShortcut) return std::nullopt;
  return WindowEvent{.kind = Kind::Text, .text = event.text};
}

std::optional<WindowEvent> OfWindow(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED: return WindowEvent{Kind::FocusGained};
    case SDL_WINDOWEVENT_FOCUS_LOST: return WindowEvent{Kind::FocusLost};
    case SDL_WINDOWEVENT_EXPOSED: return WindowEvent{Kind::Exposed};
    case SDL_WINDOWEVENT_HIDDEN:
    case SDL_WINDOWEVENT_MINIMIZED: return WindowEvent{Kind::Minimised};
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_RESTORED: return WindowEvent{Kind::Restored};
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return WindowEvent{.kind = Kind::Resized, .amount = Surface::OnDesktop()->PixelSize()};
    default: return std::nullopt;
  }
}

std::optional<WindowEvent> Translate(const SDL_Event& event) {
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN: return OfButton(Kind::PointerDown, event.button);
    case SDL_MOUSEBUTTONUP: return OfButton(Kind::PointerUp, event.button);
    case SDL_MOUSEMOTION:
      return WindowEvent{.kind = Kind::PointerMoved, .point = ScreenPointAt(event.motion.x, event.motion.y)};
    case SDL_MOUSEWHEEL: return OfWheel(event.wheel);
    case SDL_FINGERDOWN: return OfFinger(Kind::PointerDown, event.tfinger);
    case SDL_FINGERMOTION: return OfFinger(Kind::PointerMoved, event.tfinger);
    case SDL_FINGERUP: return OfFinger(Kind::PointerUp, event.tfinger);
    case SDL_KEYDOWN: return OfKey(Kind::KeyDown, event.key);
    case SDL_KEYUP: return OfKey(Kind::KeyUp, event.key);
    case SDL_TEXTINPUT: return OfText(event.text);
    case SDL_WINDOWEVENT: return OfWindow(event.window);
    case SDL_QUIT: return WindowEvent{Kind::Closed};
    default: return std::nullopt;
  }
}

}  // namespace

bool DesktopWindow::IsOpen() { return Window() != nullptr; }

std::optional<WindowEvent> DesktopWindow::NextEvent() {
  for (SDL_Event event; IsOpen() && SDL_PollEvent(&event);) {
    if (std::optional<WindowEvent> translated = Translate(event)) return translated;
  }
  return std::nullopt;
}

void DesktopWindow::SetTitle(std::string_view title) {
  if (IsOpen()) SDL_SetWindowTitle(Window(), std::string(title).c_str());
}

void DesktopWindow::SetFullScreen(bool on) {
  if (IsOpen()) SDL_SetWindowFullscreen(Window(), on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

bool DesktopWindow::IsFullScreen() { return IsOpen() && (SDL_GetWindowFlags(Window()) & SDL_WINDOW_FULLSCREEN); }

void DesktopWindow::KeepAwake(bool on) {
  if (!IsOpen() || on != (SDL_IsScreenSaverEnabled() == SDL_TRUE)) return;
  if (on) return SDL_DisableScreenSaver();
  SDL_EnableScreenSaver();
  LetXServerSleep(*Window());
}

bool DesktopWindow::WaitsForDisplay() { return IsOpen() && Surface::OnDesktop()->WaitsForDisplay(); }

std::string DesktopWindow::Clipboard() {
  if (!IsOpen()) return *ownClipboard;
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
  return text ? text.get() : "";
}

void DesktopWindow::SetClipboard(std::string_view text) {
  *ownClipboard = text;
  if (IsOpen()) SDL_SetClipboardText(ownClipboard->c_str());
}
