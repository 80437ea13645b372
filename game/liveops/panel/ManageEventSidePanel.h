#pragma once

#include <map>
#include <string_view>
#include <utility>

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

  // The contests that come into sight by themselves, by their timers and in their order. Where the start check says so,
  // they open at home; the first that runs stands beside a level's window, if it has a panel for that.
  static constexpr std::pair<std::string_view, std::string_view> kSelfOpeningContests[] = {
      {"CarRaceEvent", CarRaceSidePanelPath},
      {"BlastFeverEvent", BlastFeverSidePanelPath},
      {"SpringSeasonEvent", SpringSeasonSidePanelPath}};

  static inline bool isSidePanelOpen = false;

  void ManageEventSidePanels(bool isLevelEnterPanel, GamePopup* basePopup);

  void OnDestroyed() override { isSidePanelOpen = false; }

 private:
  // Empty when none is due.
  static std::string_view ChoosePanel(bool isLevelEnterPanel);

  std::map<std::string_view, Ref<GameObject>> panels;
};
