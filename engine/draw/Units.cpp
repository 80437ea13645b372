/*
 * Searches upwards from the object itself. The nearest widget or world root decides, and the
 * root's own components aren't looked at.
 */
#include "engine/draw/Units.h"

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/GameObject.h"

bool IsAmongWidgets(const GameObject& object) {
  for (const GameObject* above = &object; above && above->Name() != kWorldRootName; above = above->Parent()) {
    if (above->Get<WidgetBox>()) return true;
  }
  return false;
}
