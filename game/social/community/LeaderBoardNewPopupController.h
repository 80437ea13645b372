#pragma once

#include <string>
#include <vector>

#include "engine/time/Routine.h"
#include "game/social/community/ThemeChangerButton.h"

class PanelRopePackButtonController;
class PopupManager;

struct PlayMatesClass {
  std::vector<std::string> eventGrpUsers;
};

// The rankings of friends, players and teams. The first row of tabs chooses one of these three. For players and teams,
// the second row chooses between the whole world and the player's country.
class LeaderBoardNewPopupController final : public Component {
 public:
  // Null while the rankings are closed.
  static inline Ref<LeaderBoardNewPopupController> instance;

  static void Describe(Description<LeaderBoardNewPopupController>& type);

  void OpenPopup();
  void ClosePopup() { isActive = false; }
  void Topbar1BtnClick(int index);
  void Topbar2BtnClick(int index);
  void OpenRopePanel();
  void OpenFindTeam();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFocus(bool focused) override;

  int CurrentActivateBlock = -1;
  bool isActive = false;

 private:
  template <class Tab>
  static void SetGivenTopBarByIndex(const std::vector<Tab>& tabs, int index);
  void BeginOpening();
  Routine ShowDefaultBoard();

  std::vector<LeaderBoardTopbar> Topbar1Btns;
  std::vector<ThemeChangerButton> Topbar2Btns;
  Ref<GameObject> GlobalTopbar;
  Ref<PanelRopePackButtonController> panelRopePackButtonController;
  Running WaitForLeaderBoardRoutine;
  Ref<PopupManager> _popupManager;
};
