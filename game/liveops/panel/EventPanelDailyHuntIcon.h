#pragma once

#include "engine/objects/Component.h"

class Image;
struct MyHuntDatas;

// Shows today's hunt and its progress on the button of the daily hunts.
class EventPanelDailyHuntIcon final : public Component {
 public:
  static inline Ref<EventPanelDailyHuntIcon> Instance;
  static void Describe(Description<EventPanelDailyHuntIcon>& type);
  // Returns today's weekday. Monday is 0.
  static int DayActiveID();
  static const MyHuntDatas& GetHuntData();
  static void CheckNotificationIcon();

  void Init(int ActiveDay);
  void SetText();
  void Refresh();

  void OnCreated() override;
  void OnEnabled() override { SetText(); }
  void OnStart() override { CheckNotificationIcon(); }

 private:
  Ref<Image> m_iconImage;
  Ref<Image> m_fillerImage;
  Ref<GameObject> _timerTextGO;
  Ref<GameObject> _finieshedTextGO;
};
