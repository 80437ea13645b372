#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class StoreButton;

// Sits beside a StoreButton. Records its attempts and purchases in the play data (analytics/playdata) of the level and
// the area.
class CollectInAppsForTestDoc final : public Component {
 public:
  void InAppClickedForLevelDoc();
  void BuySuccessIAPForLevelDoc();

  void OnStart() override;

 private:
  std::vector<Ref<StoreButton>> AllButtons;
  Ref<StoreButton> button;
  bool Valid = false;
  bool IsClickEventSet = false;
  std::string ClickedIAP;
};
