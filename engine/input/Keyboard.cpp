/*
 * Tracks the keyboard that was opened last through a weak pointer, so it lives only as long as a
 * caller of Open holds it. Current reports it only while its status is Visible.
 */
#include "engine/input/Keyboard.h"

#include "engine/draw/text/Utf8.h"
#include "engine/objects/PerApp.h"

namespace {

struct State {
  bool supported = false;
  std::weak_ptr<Keyboard> latest;
};
PerApp<State> state;

}  // namespace

std::shared_ptr<Keyboard> Keyboard::Open(std::string_view text, const Options& options) {
  if (const std::shared_ptr<Keyboard> before = Current()) before->Close();
  const auto keyboard = std::make_shared<Keyboard>();
  // SetText reads the limit from the options, so they must be stored first.
  keyboard->options = options;
  keyboard->SetText(text);
  // The caller still gets a keyboard with its text, but Current won't return it.
  if (!IsSupported()) keyboard->Close();
  state->latest = keyboard;
  return keyboard;
}

std::shared_ptr<Keyboard> Keyboard::Current() {
  const std::shared_ptr<Keyboard> latest = state->latest.lock();
  return latest && latest->status == Status::Visible ? latest : nullptr;
}

bool Keyboard::IsSupported() { return state->supported; }

void Keyboard::SetSupported(bool supported) { state->supported = supported; }

void Keyboard::SetText(std::string_view typed) {
  text = options.limit > 0 ? CutToUtf16Length(typed, options.limit) : std::string(typed);
}

// A keyboard that is Done can't become LostFocus later, as when Open closes the one before.
void Keyboard::Close(Status reason) {
  if (status == Status::Visible) status = reason;
}
