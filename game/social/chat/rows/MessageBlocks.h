#pragma once

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"
#include "game/deeds/ChatTexts.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/social/chat/MessageTypesClass.h"

class Button;
class Image;
class MsgBlockAnim;
class ProfilePictureController;
class Text;

// The parts of a chat row, one for each kind of message. MainMessage shows one of them.
class msgType : public Component {
 public:
  static void Describe(Description<msgType>& type);

  Ref<Text> textbox;

 protected:
  // The name as it is written, and the term in that colour. A long name gives way to what is told of it.
  void ShowNotice(const LBUserDetail& about, Color color, std::string_view term);
};

// Started, modified, promoted, demoted.
class StartNewTeamBlock final : public msgType {
 public:
  static void Describe(Description<StartNewTeamBlock>& type);

  void Show(const LBUserDetail& about, MessageType kind);

 private:
  Color StartNewColor;
  Color ModifyColor;
};

class JoinedTeamBlock final : public msgType {
 public:
  static void Describe(Description<JoinedTeamBlock>& type);

  void Show(const LBUserDetail& about, bool hasJoined, bool isRemoved);

 private:
  Color JoinColor;
  Color LeftColor;
  SpritePtr JoinBackSprite;
  SpritePtr LeftBackSprite;
  Ref<Image> BackImg;
};

class RequestToJoinedTeamBlock final : public msgType {
 public:
  static void Describe(Description<RequestToJoinedTeamBlock>& type);

  void Show(const UserPtr& asker);

  Ref<Button> YesBtn;
  Ref<Button> NoBtn;

 private:
  Ref<ProfilePictureController> pictureController;
};

class CookPassTypeBlock final : public msgType {
 public:
  static void Describe(Description<CookPassTypeBlock>& type);

  void Show(const LBUserDetail& buyer, const PassGift& gift);
  void ShowClaimed(bool claimed);

  int RewardAmount = 0;
  bool isClaimed = false;

 private:
  Ref<Text> GoldenNameTextbox;
  Ref<Text> RewardAmountText;
  Ref<Button> ClaimBtn;
  Ref<Text> ClaimText;
  // Takes the taps on the grey button, to say why it is grey.
  Ref<GameObject> claimedCover;
};

// A face and a balloon with the sender's name. As it is, it shows a text or an invitation.
class ChatTypeBlock : public msgType {
 public:
  static void Describe(Description<ChatTypeBlock>& type);

  void ShowSender(const UserPtr& sender, bool isOwn);

  Ref<Text> timeTextbox;

 private:
  Ref<ProfilePictureController> pictureController;
  Ref<Text> playernameTextbox;
  Ref<Text> GoldenNameTextbox;
  Ref<MsgBlockAnim> msgBlock;
};

using RequestInviteToTeamBlock = ChatTypeBlock;

class EmojiTypeBlock final : public ChatTypeBlock {
 public:
  static void Describe(Description<EmojiTypeBlock>& type);

  Ref<Image> emojiImg;
};

class RequestingHeartTypeBlock final : public ChatTypeBlock {
 public:
  static void Describe(Description<RequestingHeartTypeBlock>& type);

  void ShowCount(int count, int total);
  // "Full", "Sent", or "Help", which alone can be pressed.
  void ShowHelpButton(const LifeRequest& request);
  void SetButtonLabel(std::string_view term);

  // Helps on the left side, and opens the mailbox on the right.
  Ref<Button> Btn;
  int HeartCount = 0;

 private:
  Ref<Image> FillHeart;
  Ref<Text> label;
};

// The player's own messages stand on the right.
template <class Block>
struct BothSide {
  static void Describe(Description<BothSide>& type) {
    type.Field("LeftSide", &BothSide::LeftSide).Field("RightSide", &BothSide::RightSide);
  }

  Block& Side(bool isOwn) const { return isOwn ? *RightSide : *LeftSide; }

  Ref<Block> LeftSide;
  Ref<Block> RightSide;
};
