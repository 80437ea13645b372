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

// The base of the blocks of a chat row. A row has one block for each kind of message, and MainMessage shows one of
// them.
class msgType : public Component {
 public:
  static void Describe(Description<msgType>& type);

  Ref<Text> textbox;

 protected:
  // Shows a notice such as "Ann has joined the Team". `term` is the notice's text key, and `color` the colour of
  // everything but the name. If the notice is too long, the name is cut.
  void ShowNotice(const LBUserDetail& about, Color color, std::string_view term);
};

// The notice that somebody has founded or changed the team, or was promoted or demoted.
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
  // Lies over the button of a claimed gift, which takes no taps itself. A tap on it says that the gift is already
  // claimed.
  Ref<GameObject> claimedCover;
};

// A message in a speech balloon, with the sender's picture and name. Shows texts and invitations. The derived classes
// show stickers and requests for lives.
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
  // Labels the button "Full", "Sent" or "Help". Only "Help" can be pressed.
  void ShowHelpButton(const LifeRequest& request);
  void SetButtonLabel(std::string_view term);

  // Under other players' requests this button gives a life. Under the player's own requests it opens the mailbox.
  Ref<Button> Btn;
  int HeartCount = 0;

 private:
  Ref<Image> FillHeart;
  Ref<Text> label;
};

// The same block twice. The left one shows messages of other players, the right one the player's own.
template <class Block>
struct BothSide {
  static void Describe(Description<BothSide>& type) {
    type.Field("LeftSide", &BothSide::LeftSide).Field("RightSide", &BothSide::RightSide);
  }

  Block& Side(bool isOwn) const { return isOwn ? *RightSide : *LeftSide; }

  Ref<Block> LeftSide;
  Ref<Block> RightSide;
};
