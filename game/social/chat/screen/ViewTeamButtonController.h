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
  // Nothing outside the main scene.
  static void Open(TeamPtr team);

  void OnClick();

  TeamPtr teamDetails;
};

// Pops that button up over a team's badge or row for two seconds. It lives in the team module.
class ViewTeamButtonController final : public Component {
 public:
  static inline Ref<ViewTeamButtonController> instance;
  // Nothing outside the main scene.
  static void Show(const std::string& teamId, GameObject& beside);

  static void Describe(Description<ViewTeamButtonController>& type);

  // Does nothing while a button shows. `action` runs when the button is pressed.
  void ViewTeamClick(TeamPtr teamDetail, GameObject& pos, Callback<> action = {});
  void OnCloneViewClick() { std::exchange(actionToCallOnView, {})(); }

  void OnCreated() override { instance = this; }

 private:
  std::shared_ptr<const Template> ViewButtonTemplate;
  Ref<ViewButtonScript> cloneView;
  Callback<> actionToCallOnView;
};
