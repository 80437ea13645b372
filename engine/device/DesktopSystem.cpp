/*
 * Carries out the game's requests to the system on a desktop. The clipboard, links, screenshots
 * and quitting have a real effect, while the rest is recorded, kept for the getters or shown as a
 * toast. Methods that ask the system for something record the call with StandIns first.
 */
#include "engine/device/DesktopSystem.h"

#include <SDL.h>

#include "engine/device/DeviceScreen.h"
#include "engine/device/StandIns.h"
#include "engine/draw/DesktopWindow.h"
#include "engine/draw/Screen.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/ui/Terms.h"

std::string DesktopSystem::Clipboard() const { return DesktopWindow::Clipboard(); }

void DesktopSystem::SetClipboard(std::string_view text) {
  StandIns::Record("System.SetClipboard", text);
  DesktopWindow::SetClipboard(text);
}

bool DesktopSystem::OpenCheckedAddress(const std::string& address) {
  StandIns::Record("System.OpenAddress", address);
  // SDL passes the address as one argument to the program that opens links. No shell reads it, so it can't contain a
  // command.
  const bool isOpened = DesktopWindow::IsOpen() && SDL_OpenURL(address.c_str()) == 0;
  // Without a window, or if SDL fails, the address is shown instead. Both count as handled, hence
  // the result true.
  if (!isOpened) DeviceScreen::Toast(Terms::Get("Web page"), address, "icon/globe-showing-europe-africa");
  return true;
}

bool DesktopSystem::OpenSettings(std::string_view page) {
  StandIns::Record("System.OpenSettings", page);
  DeviceScreen::Toast(Terms::Get("Settings"), Terms::Get("On a phone the system's settings open now."), "icon/gear");
  return true;
}

void DesktopSystem::Toast(std::string_view text) {
  StandIns::Record("System.Toast", text);
  DeviceScreen::Toast(Terms::Get("Note"), text, "icon/speech-balloon");
}

Picture DesktopSystem::Screenshot() {
  StandIns::Record("System.Screenshot");
  return Screen::Capture();
}

void DesktopSystem::Vibrate(float seconds) { StandIns::Record("System.Vibrate", Concat(seconds)); }

void DesktopSystem::SetKeepAwake(bool on) {
  StandIns::Record("System.SetKeepAwake", Concat(on));
  keepsAwake = on;
}

void DesktopSystem::SetFrameRate(int frames) {
  StandIns::Record("System.SetFrameRate", Concat(frames));
  // Negative rates become 0, which is also the value before any rate is set.
  frameRate = std::max(frames, 0);
}

void DesktopSystem::AddShortcut(const Shortcut& shortcut) {
  StandIns::Record("System.AddShortcut", shortcut.id);
  // Replaces an entry with the same id. upper_bound then keeps the list sorted by rank and puts
  // the new one after its equals: rank 5 goes between 5 and 9 in 1, 5, 9.
  std::erase_if(shortcuts, [&](const Shortcut& other) { return other.id == shortcut.id; });
  shortcuts.insert(std::ranges::upper_bound(shortcuts, shortcut.rank, {}, &Shortcut::rank), shortcut);
}

void DesktopSystem::RemoveShortcut(std::string_view id) {
  StandIns::Record("System.RemoveShortcut", id);
  std::erase_if(shortcuts, [&](const Shortcut& shortcut) { return shortcut.id == id; });
}

std::string DesktopSystem::OpenedByShortcut() const {
  // A text that reads as a whole number is a position: "2" gives the id of the second shortcut,
  // and 0 or a number past the end gives an empty text. Positions refer to the current list, so
  // the shortcuts must be added before this is called.
  const std::optional<int64_t> place = Json::Node(openedBy).AsInteger();
  if (!place) return openedBy;
  return *place > 0 && size_t(*place) <= shortcuts.size() ? shortcuts[size_t(*place) - 1].id : "";
}

void DesktopSystem::Quit() {
  StandIns::Record("System.Quit");
  if (App* const app = App::Current()) app->RequestQuit();
}
