#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/social/inbox/InboxMessage.h"

class Image;
class Text;

// One message of the inbox, with its rewards and their button.
class InboxMessageCard final : public Component {
 public:
  static void Describe(Description<InboxMessageCard>& type);

  void UpdateData(const InboxMessage& shown);
  void ChangeToClaimedState();
  void OnRewardCollectClicked();
  void OnDataUpdateOnServer(bool result);
  // The claimed state, with the stamp coming down.
  void OnAnimationOverAction();

  void OnEnabled() override;

 private:
  void ShowRewards();

  InboxMessage message;
  bool isCollected = false;
  Ref<Text> messageText;
  Ref<GameObject> rewardPart;
  Ref<Text> versionNumber;
  Ref<Image> rewardImage;
  Ref<Text> rewardAmountText;
  Ref<GameObject> rewardClaimBtn;
  Ref<GameObject> rewardClaimedImage;
  SpritePtr chestSprite;
};
