#pragma once

#include "engine/objects/Component.h"

// Asks the player for the permission to track, which exists only on iOS. It asks each player once, when this component
// is enabled.
class IOS_Transparency final : public Component {
 public:
  // The key under which 1 is stored once the player has answered.
  static constexpr char IOS_TransparencyAsked[] = "IOS_TransparencyAsked";

  void OnEnabled() override;
  void RequestAuthorizationTracking();

  // True if the player hadn't answered the question about tracking yet when this component was enabled. Always false on
  // other platforms than iOS.
  bool IsFirstStart = false;
};
