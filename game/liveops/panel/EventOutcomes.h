#pragma once

#include "engine/objects/Component.h"

// Who comes home after a contest's end is told what came of it: its popup opens by itself, before what is new. One at
// each homecoming, those with a prize first; the others keep their buttons until then.
class EventOutcomes final : public Component {
 public:
  void OnCreated() override;

 private:
  void JoinSessionStart();
};
