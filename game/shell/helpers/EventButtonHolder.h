#pragma once

#include "engine/objects/Component.h"

// Tells the news feed whether an event's button is unlocked.
class EventButtonHolder final : public Component {
 public:
  static void Describe(Description<EventButtonHolder>& type);

  bool IsUnlocked() const;
  GameObject* Parent() const { return parentObject; }

 private:
  Ref<GameObject> parentObject;
  Ref<GameObject> unlockedButton;
};
