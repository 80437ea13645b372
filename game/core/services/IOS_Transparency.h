#pragma once

#include "engine/objects/Component.h"

// Asks for the permission to track, which only iOS knows. There it asks by itself when enabled, once for each player.
class IOS_Transparency final : public Component {
 public:
  // Holds 1 once the player has answered.
  static constexpr char IOS_TransparencyAsked[] = "IOS_TransparencyAsked";

  void OnEnabled() override;
  void RequestAuthorizationTracking();

  // On iOS: whether the question was still open when this was enabled.
  bool IsFirstStart = false;
};
