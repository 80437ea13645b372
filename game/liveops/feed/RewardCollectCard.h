#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/liveops/feed/EventInfo.h"

class Image;
class Rect;
class Text;

// An event's card among the news of the inbox. Its button opens the event, where the player also claims rewards.
class RewardCollectCard final : public Component {
 public:
  static void Describe(Description<RewardCollectCard>& type);

  void SetCardInfo(const EventInfo& info, bool showAnimation);
  const std::string& EventName() const { return cardEventInfo.eventName; }
  void ShowInAnimation();
  void RemoveCard();
  void OnCardBtnClick();

 private:
  void ShowRewards(const std::vector<RewardDataType>& rewards);
  void OnMoveOut();

  Ref<Image> eventIconImage;
  Ref<Text> eventNameTxt;
  Ref<Text> eventInfoTxt;
  Ref<GameObject> CardHolder;
  EventInfo cardEventInfo;
  bool doneAction = false;
  Ref<GameObject> claimButtonHolder;
  Ref<Image> rewardImage;
  Ref<Text> rewardAmountText;
  Ref<Rect> rewardImageParent;
  float chestSize = 100;
  float rewardSize = 80;
  Ref<GameObject> viewButtonHolder;
  bool isBeingRemoved = false;
};
