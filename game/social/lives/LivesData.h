#pragma once

#include "engine/objects/Ref.h"
#include "game/social/lives/WaitingLives.h"

class Button;
class ProfilePictureController;
class Text;

// One life in the mailbox.
class LivesData final : public Component {
 public:
  static void Describe(Description<LivesData>& type);
  // A term; none when he may take so many lives that somebody has sent.
  static const char* WhyNoLifeNow(int lives = 1);

  void SetMailNew(int64_t msgTime, const std::string& UserId, const std::string& UserName,
                  HeartHelpSourceChat heartHelpSourceChat);
  // Takes name and face from the sender's record, if that is loaded.
  void UpdateMail();
  void AccecptClick();
  void DestroyMsg();

 private:
  Ref<Text> userNameText;
  Ref<Text> DateTimeText;
  Ref<Button> AcceptBtn;
  Ref<ProfilePictureController> face;
  Ref<Text> sourceText;
  LifeKey life;
  bool accepted = false;
};
