#include "engine/device/Editor.h"

#include <cstdlib>

#include "engine/objects/PerApp.h"

namespace {

#ifdef NDEBUG
constexpr bool kAvailable = false;
#else
constexpr bool kAvailable = true;
#endif

struct State {
  bool inside = std::getenv("MANOR_EDITOR") != nullptr;
};

PerApp<State> state;

}  // namespace

bool Editor::IsInside() { return kAvailable && state->inside; }
void Editor::SetInside(bool inside) { state->inside = inside; }
