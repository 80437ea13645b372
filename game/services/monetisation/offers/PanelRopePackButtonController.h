#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

class GameObject;
class GamePopup;

NAMED_ENUM(LevelPanelButtonType, NONE, STARTER_PACK, CAFE_PASS, BOOSTER_HARVEST, HENRY_FORTUNE, ENDLESS_TREASURE, VIP,
           SPINNER);

struct PanelRopePackButtonData {
  static void Describe(Description<PanelRopePackButtonData>& type);

  LevelPanelButtonType levelPanelButtonType = LevelPanelButtonType::NONE;
  Ref<GameObject> view;
};

// The swinging button beside a level's window and in the leaderboard. Opens an offer. Chooses one at random from those
// that are available now, and chooses again every ten seconds.
class PanelRopePackButtonController final : public Component {
 public:
  static void Describe(Description<PanelRopePackButtonController>& type);

  void SetButton();
  const PanelRopePackButtonData* GetRandomLevelPanelPackButtonData();
  bool CanShowButton(const PanelRopePackButtonData* entry);
  void OnClick() { OnClickAction(); }
  void RotateObject();
  void StartLoopRight() { Swing(target); }
  void StartLoopLeft() { Swing(-target); }

  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  static constexpr float kSwitchSeconds = 10;

  bool Opens(const char* popup, bool isAvailable);
  bool OpensEvent(const char* popup);
  void Swing(float degrees);

  std::vector<PanelRopePackButtonData> levelPanelPackButtonDatas;
  Ref<GameObject> levelButtonObject;
  Ref<GameObject> RoateObj;
  float target = 3;
  // In seconds. A swing from one side to the other takes twice as long.
  float time = 0.8f;
  Ease easeCurve = Ease::Linear;
  Callback<> OnClickAction;
  Ref<GameObject> CurrentlyOnObject;
  Ref<GamePopup> m_popup;
  Tween m_routine;
  Tween s;
};
