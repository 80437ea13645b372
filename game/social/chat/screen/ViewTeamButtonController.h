#pragma once

#include <memory>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/services/accounts/records/TeamDetail.h"

class Template;

// The button that opens a team's info.
class ViewButtonScript final : public Component {
 public:
  static void Describe(Description<ViewButtonScript>& type);
  // Needs LBPopupManager, which usually exists only in the main scene. Does nothing without it.
  static void Open(TeamPtr team);

  void OnClick();

  TeamPtr teamDetails;
};

// Shows the button "View team" over a team's badge or row for two seconds.
class ViewTeamButtonController final : public Component {
 public:
  static inline Ref<ViewTeamButtonController> instance;
  // Does nothing outside the main scene.
  static void Show(const std::string& teamId, GameObject& beside);

  static void Describe(Description<ViewTeamButtonController>& type);

  // Does nothing while another button "View team" is shown. Calls `action` when the button is pressed.
  void ViewTeamClick(TeamPtr teamDetail, GameObject& pos, Callback<> action = {});
  void OnCloneViewClick() { std::exchange(actionToCallOnView, {})(); }

  void OnCreated() override { instance = this; }

 private:
  std::shared_ptr<const Template> ViewButtonTemplate;
  Ref<ViewButtonScript> cloneView;
  Callback<> actionToCallOnView;
};
