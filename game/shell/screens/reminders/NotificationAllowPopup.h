#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/time/Promise.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/GamePopup.h"

class Text;

// Asks for the permission to send notifications, and pays whoever comes back to it with that, once in an installation.
class NotificationAllowPopup final : public GamePopup {
 public:
  static void Describe(Description<NotificationAllowPopup>& type);
  static bool IsRewardGranted();

  void OnStart() override;
  void OnFocus(bool focused) override;
  // Not while its reward is on the way.
  void OnCloseButtonClick() override;

  // The answer holds until the focus changes.
  bool CheckNotificationAllowed();
  void TurnOnClick();
  // The game's page in the system's settings; failing that, the second: the notifications of all apps.
  void OpenAndroidSetting();
  void OpenAndroidSetting2();
  void RewardGranted();
  void ClosePopup();

 private:
  void Grant();
  void ShowWhetherItPays();

  bool isClick = false;
  bool isChecked = false;
  bool Answer = false;
  Ref<GameObject> textWithReward;
  std::vector<ItemAmountPair> m_packData;
  std::string rewardAmountString = "Get {0}";
  std::string infoString = "Allow notifications now for Everyday quests, events & {0}";
  Ref<Text> amountText;
  Ref<Text> infoText;
  bool isGranting = false;
  // Whether another device has been paid for it.
  Promise<> heard = Promise<>::Done();
};
