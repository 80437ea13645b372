#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class PopupManager;

// Tells the player, once in a process each, that his progress is not being saved or could not be read.
class SaveTroubleNotice final : public Component {
 public:
  static void Describe(Description<SaveTroubleNotice>& type);

  void OnStart() override { Run(Watch()); }

 private:
  Routine Watch();
  Routine Tell(const char* trouble);

  Ref<PopupManager> popups;
};
