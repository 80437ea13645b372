#pragma once

#include "engine/objects/Component.h"
#include "game/ports/SessionStartPort.h"

// Decides which windows open by themselves on the main screen, and in what order. PopUpAutoOpenManager opens them.
class SessionStartList final : public Component, public SessionStartPort {
 public:
  // True if the fortune or the wheel was offered to this player after a lost level since the game started.
  static inline bool HasOfferedComfort = false;

  void AddFromReminder() override;
  void AddEvents() override;
  void AddRewards() override;

  void OnCreated() override;
};
