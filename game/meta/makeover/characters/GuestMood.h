#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// Keeps the face of the skeleton beside it in a mood, whatever its animation does. Blinks and talking lips stay.
class GuestMood final : public Component {
 public:
  static void Describe(Description<GuestMood>&) {}

  // "happy", "calm", "worried" or "surprised"; for any other word his face is the animation's again.
  void Show(std::string_view mood);

  void OnLateUpdate() override;

 private:
  struct Face;

  const Face* face = nullptr;
};
