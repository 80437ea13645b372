#pragma once

#include <vector>

#include "engine/objects/Component.h"

class SpineTextureChange;

// Shows and hides slots of the guest, and remembers which ones it has really changed. Example: a task takes the picked
// make-up off the guest, and brings it back while the player paints.
class SpineSlotChanger final : public Component {
 public:
  struct SpineSlotChangeData {
    static void Describe(Description<SpineSlotChangeData>& type);

    std::string SlotId;
    bool state = false;
    // Whether the last ChangeTexture has changed this slot.
    bool StateModified = false;
  };

  static void Describe(Description<SpineSlotChanger>& type);

  void ChangeTexture();
  void ChangeTextureWithFade();
  // These two act on the slots that ChangeTexture has changed. The first fades them back, the second sets their alpha
  // to that of the slot `FollowSlotId`.
  void ResetStateOfSlot();
  void ChangeTextureFade();

 private:
  static constexpr float kSeconds = 0.7f;

  void Fade(const std::string& slot, bool shown);

  std::vector<SpineSlotChangeData> slotChangeData;
  Ref<SpineTextureChange> spineTextureChange;
  std::string FollowSlotId;
};
