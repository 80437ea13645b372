#pragma once

#include <vector>

#include "engine/objects/Component.h"

class SpineTextureChange;

// Switches slots of the character, and remembers which it has really changed. So a task can take whichever look was
// picked off the character, and give it back under the player's hand.
class SpineSlotChanger final : public Component {
 public:
  struct SpineSlotChangeData {
    static void Describe(Description<SpineSlotChangeData>& type);

    std::string SlotId;
    bool state = false;
    // By the last ChangeTexture.
    bool StateModified = false;
  };

  static void Describe(Description<SpineSlotChanger>& type);

  void ChangeTexture();
  void ChangeTextureWithFade();
  // The changed slots fade back, or take the alpha of FollowSlotId.
  void ResetStateOfSlot();
  void ChangeTextureFade();

 private:
  static constexpr float kSeconds = 0.7f;

  void Fade(const std::string& slot, bool shown);

  std::vector<SpineSlotChangeData> slotChangeData;
  Ref<SpineTextureChange> spineTextureChange;
  std::string FollowSlotId;
};
