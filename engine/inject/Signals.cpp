/*
 * Keeps a list of the Signals of all containers, so that a declaration can be found, and a
 * subscriber removed, across container borders.
 */
#include "engine/inject/Signals.h"

#include <vector>

#include "engine/inject/Container.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"

namespace {

// The signals of all containers that exist, the oldest first.
PerApp<std::vector<Signals*>> living;

}  // namespace

Signals& Signals::Process() { return Container::Process().GetSignals(); }

Signals::Signals(Scene* scene) : scene(scene) { living->push_back(this); }

Signals::~Signals() {
  // Checks that the list exists, so that a late destructor doesn't create it anew.
  if (living.IfMade()) std::erase(*living, this);
}

void Signals::UnsubscribeAll(Owner owner) {
  for (Signals* const signals : *living) {
    for (auto& [type, signal] : signals->declared) signal.handlers.RemoveAll(owner);
  }
}

// Searches its own declarations, then the process's, then all others from the newest back. The
// last step lets the process's signals find one that a scene declared.
Signals::Declaration* Signals::Find(std::type_index signal) {
  const auto in = [&](Signals& signals) {
    const auto found = signals.declared.find(signal);
    return found == signals.declared.end() ? nullptr : &found->second;
  };
  if (Declaration* const own = in(*this)) return own;
  if (Declaration* const shared = scene ? in(Process()) : nullptr) return shared;
  for (size_t i = living->size(); i-- > 0;) {
    if (Declaration* const other = in(*(*living)[i])) return other;
  }
  return nullptr;
}

Signals::Declaration* Signals::Find(std::type_index signal, std::string_view name) {
  Declaration* const found = Find(signal);
  if (!found) Fault::Report(Concat("no installer has declared the signal ", name));
  return found;
}

void Signals::Keep(Declaration& signal, std::shared_ptr<const void> value) const {
  signal.last = std::move(value);
  // The process's signals have no scene, so their value is tied to the scene that is active now.
  signal.sceneOfLast = scene ? scene.Get() : &Scenes::Active();
}
