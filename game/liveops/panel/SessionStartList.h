#pragma once

#include "engine/objects/Component.h"
#include "game/ports/SessionStartPort.h"

// What opens by itself at home, in its order.
class SessionStartList final : public Component, public SessionStartPort {
 public:
  // In this run of the game, after a lost level.
  static inline bool HasOfferedComfort = false;

  void AddFromReminder() override;
  void AddEvents() override;
  void AddRewards() override;

  void OnCreated() override { SessionStartPort::Provide(this); }
};
