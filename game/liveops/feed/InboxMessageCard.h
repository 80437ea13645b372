#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/social/inbox/InboxMessage.h"

class Image;
class Text;

// A letter in the inbox, with its rewards and the button that claims them.
class InboxMessageCard final : public Component {
 public:
  static void Describe(Description<InboxMessageCard>& type);

  void UpdateData(const InboxMessage& shown);
  void ChangeToClaimedState();
  void OnRewardCollectClicked();
  void OnDataUpdateOnServer(bool result);
  // Shows the letter as claimed, and lets the stamp come down on it.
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
