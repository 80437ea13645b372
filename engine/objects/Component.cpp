/*
 * Passes enabling and removal on to the lifecycle and the owning object, and calls operations by
 * name.
 */
#include "engine/objects/Component.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Lifecycle.h"

void Component::SetEnabled(bool enabled) {
  this->enabled = enabled;
  if (object && IsAlive()) Lifecycle::MatchState(*this);
}

void Component::Remove() {
  if (IsAlive()) object->RemoveComponent(*this);
}

bool Component::Call(std::string_view operation, const Argument& argument) {
  const OperationInfo* const found = type->FindOperation(operation);
  // Operations cast from `void*`, so they need the address of the whole object, which may differ
  // from `this`.
  if (found) found->Call(dynamic_cast<void*>(this), argument);
  return found != nullptr;
}
