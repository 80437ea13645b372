#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class IFirebaseDataSave;
class Image;
class Text;
struct BoosterInfoData;
struct Sprite;

// The panel in the play-time window with one free booster every 24 hours. The booster is chosen at random once, and
// stays until the player claims it.
class GiftOfDay final : public Component {
 public:
  static constexpr char GiftOfDayRewardTimer[] = "GiftOfDayRewardTimer";
  static constexpr char GiftOfDay_CurrentReward[] = "GiftOfDay_CurrentReward";
  static void Describe(Description<GiftOfDay>& type);

  void ClaimBox();
  void RewardAvailable(bool isAvailable);
  void _cheatRemoveTimer();

  void OnStart() override;
  void OnEnabled() override { ShowState(); }

 private:
  static constexpr int kBoosterKinds = 7;

  void ShowState();
  Routine StartTimer();
  void Claim();

  Ref<Text> m_timer;
  Ref<GameObject> m_comebackAgainText;
  Ref<GameObject> m_timeGO;
  Ref<GameObject> m_quantityGO;
  Ref<IFirebaseDataSave> FirebaseData;
  Ref<GameObject> m_claimReward;
  Ref<Image> m_giftImage;
  int timeInHour = 24;
  std::shared_ptr<BoosterInfoData> m_boosterInfoData;
  std::shared_ptr<const Sprite> m_giftBoxSprite;
  Ref<GameObject> m_notification1;
  Ref<GameObject> m_notification2;
  Running m_Routine;
};
