#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/liveops/feed/EventInfo.h"

class Image;
class Rect;
class Text;

// An event's card among the inbox's news. Its button leads to the event, where rewards are collected too.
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
