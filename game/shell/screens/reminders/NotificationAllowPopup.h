#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/time/Promise.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/GamePopup.h"

class Text;

// Asks the player to allow notifications. Players who do so from here get a reward, once on all their devices together.
class NotificationAllowPopup final : public GamePopup {
 public:
  static void Describe(Description<NotificationAllowPopup>& type);
  static bool IsRewardGranted();

  void OnStart() override;
  void OnFocus(bool focused) override;
  // Does nothing while a player who has just allowed notifications waits for the reward.
  void OnCloseButtonClick() override;

  // Returns true if notifications are allowed. Asks the device again only after the game's focus has changed.
  bool CheckNotificationAllowed();
  void TurnOnClick();
  // Opens the game's page in the device's settings. If that fails, OpenAndroidSetting2 opens the notification settings
  // of all apps.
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
  // Resolves when the game has asked the cloud save whether another device has already paid the reward.
  Promise<> heard = Promise<>::Done();
};
