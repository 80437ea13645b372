#pragma once

#include <map>
#include <string_view>
#include <utility>

#include "engine/objects/Component.h"

class GamePopup;

// Implemented by a component on the root object of a contest's side panel.
class I_EventSidePanel {
 public:
  virtual ~I_EventSidePanel() = default;

  virtual void Init() = 0;
  virtual void SetMyPopup(GamePopup* /*basePopup*/) {}
};

// Shows the side panel of the running contest or duel beside the popups before and after a level.
class ManageEventSidePanel final : public Component {
 public:
  static constexpr char DavazuzevIvezaSidePanelPath[] = "popups/EventSidePanel/DavazuzevIvezaLevelSidePanel";
  static constexpr char BlastFeverSidePanelPath[] = "popups/EventSidePanel/BlastFeverLevelSidePanel";
  static constexpr char CarRaceSidePanelPath[] = "popups/EventSidePanel/CarRaceLevelSidePanel";
  static constexpr char SpringSeasonSidePanelPath[] = "popups/EventSidePanel/SpringSeasonLevelSidePanel";

  // The contests that show themselves to the player, each with the name of its timer and its side panel. The first one
  // that runs has its panel beside a level's popup; use "" for a contest without a panel. The contest's window can also
  // open by itself on the main screen. Its start check decides that (IsToBeShown).
  static constexpr std::pair<std::string_view, std::string_view> kSelfOpeningContests[] = {
      {"CarRaceEvent", CarRaceSidePanelPath},
      {"BlastFeverEvent", BlastFeverSidePanelPath},
      {"SpringSeasonEvent", SpringSeasonSidePanelPath}};

  static inline bool isSidePanelOpen = false;

  void ManageEventSidePanels(bool isLevelEnterPanel, GamePopup* basePopup);

  void OnDestroyed() override { isSidePanelOpen = false; }

 private:
  // Returns the template of the panel to show, or an empty text if there is none.
  static std::string_view ChoosePanel(bool isLevelEnterPanel);

  std::map<std::string_view, Ref<GameObject>> panels;
};
