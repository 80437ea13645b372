#pragma once

#include <vector>

#include "engine/objects/Component.h"

// Hides the timer icons of events while the device's clock is wrong.
class TimeMismatchTimeIconHidder final : public Component {
 public:
  static inline Ref<TimeMismatchTimeIconHidder> Instance;

  // Hides this icon too while the clock is wrong. It need not be removed: destroyed icons are dropped.
  void AddIcon(GameObject& icon);
  void ChangeIconState();

  void OnCreated() override;
  void OnPause(bool paused) override;

 private:
  struct IconStatusData {
    Ref<GameObject> Icon;
    // True if the icon was visible when the clock became wrong. Only such an icon is shown again later.
    bool IsEventIsUnlockedAndActive = false;
  };

  std::vector<IconStatusData> IconsToOnOffWhenMistmatch;
};
