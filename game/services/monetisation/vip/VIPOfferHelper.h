#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/services/monetisation/vip/SingleVipRecord.h"

class GameObject;
class PopupManager;
class Text;

// The single VIP offer's button in a level. Also pays the day's rewards when the level opens. Don't put this component
// into the settings menu, which is folded and inactive at that time.
class VIPOfferHelper final : public Component, public SingleVipRecord {
 public:
  static void Describe(Description<VIPOfferHelper>& type);

  void OpenPopup();
  void ActivateTimer();

  void OnStart() override;

 private:
  void Refresh();
  Routine PayTheDay();

  Ref<PopupManager> popupManager;
  std::vector<Ref<Text>> TimerText;
  Ref<GameObject> TimerParent;
  Ref<GameObject> LevelSceneVipBtn;
  Tween countdown;
};
