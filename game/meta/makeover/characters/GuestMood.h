#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// Keeps a guest's face in one mood, whatever the animation does. Only shut lids and talking lips are left as they are.
class GuestMood final : public Component {
 public:
  static void Describe(Description<GuestMood>&) {}

  // Sets the mood: "happy", "calm", "worried" or "surprised". With any other word, the animation controls the face
  // again.
  void Show(std::string_view mood);

  void OnLateUpdate() override;

 private:
  struct Face;

  const Face* face = nullptr;
};
