#pragma once

#include "engine/objects/Ref.h"
#include "game/social/lives/WaitingLives.h"

class Button;
class ProfilePictureController;
class Text;

// A row of the mailbox, with one life.
class LivesData final : public Component {
 public:
  static void Describe(Description<LivesData>& type);
  // Returns the text key of the reason why the player can't accept this number of lives now. Returns null if they can.
  static const char* WhyNoLifeNow(int lives = 1);

  void SetMailNew(int64_t msgTime, const std::string& UserId, const std::string& UserName,
                  HeartHelpSourceChat heartHelpSourceChat);
  // Shows the name and avatar in the sender's public record, if that is loaded.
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
