#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Hides the events' timer icons while the device's clock is not trusted.
class TimeMismatchTimeIconHidder final : public Component {
 public:
  static inline Ref<TimeMismatchTimeIconHidder> Instance;

  // For as long as the icon lives.
  void AddIcon(GameObject& icon);
  void ChangeIconState();

  void OnCreated() override;
  void OnPause(bool paused) override;

 private:
  struct IconStatusData {
    Ref<GameObject> Icon;
    // The icon was visible when it had to be hidden.
    bool IsEventIsUnlockedAndActive = false;
  };

  std::vector<IconStatusData> IconsToOnOffWhenMistmatch;
};
