#pragma once

#include <map>
#include <string_view>

#include "engine/objects/Component.h"

class GamePopup;

// A component at the top of a contest's side panel.
class I_EventSidePanel {
 public:
  virtual ~I_EventSidePanel() = default;

  virtual void Init() = 0;
  virtual void SetMyPopup(GamePopup* /*basePopup*/) {}
};

// The place beside a level's popup for the one contest that runs.
class ManageEventSidePanel final : public Component {
 public:
  static constexpr char DavazuzevIvezaSidePanelPath[] = "popups/EventSidePanel/DavazuzevIvezaLevelSidePanel";
  static constexpr char BlastFeverSidePanelPath[] = "popups/EventSidePanel/BlastFeverLevelSidePanel";
  static constexpr char CarRaceSidePanelPath[] = "popups/EventSidePanel/CarRaceLevelSidePanel";
  static constexpr char SpringSeasonSidePanelPath[] = "popups/EventSidePanel/SpringSeasonLevelSidePanel";

  static inline bool isSidePanelOpen = false;

  void ManageEventSidePanels(bool isLevelEnterPanel, GamePopup* basePopup);

  void OnDestroyed() override { isSidePanelOpen = false; }

 private:
  // Empty when none is due.
  static std::string_view ChoosePanel(bool isLevelEnterPanel);

  std::map<std::string_view, Ref<GameObject>> panels;
};
