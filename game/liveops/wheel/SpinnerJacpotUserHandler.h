#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/liveops/wheel/SpinWheelDataHandler.h"

class Image;
class Text;

struct JackpotWinnerData {
  std::string winnerName;
  int avatarID = 0;
  int frameID = 0;
  // Minutes: of the player's own win since the game started, of any other before it started.
  int timeTillWon = 0;
  bool isUser = false;
};

// The card that names the jackpot's last winner: a made-up one, until the player wins it.
class SpinnerJacpotUserHandler final : public Component {
 public:
  static void Describe(Description<SpinnerJacpotUserHandler>& type);

  void SetWonData(SpinnerType spinnerType);
  void UserWonJackpot(SpinnerType spinnerType);

  void OnCreated() override;

 private:
  JackpotWinnerData GenerateWinnerData() const;
  JackpotWinnerData& WinnerOf(SpinnerType kind);
  void SetUser(const JackpotWinnerData& jackpotWinnerData);
  void ShowProfile(const std::string& displayName, int avatarID, int frameID);

  Ref<Image> profileImage;
  Ref<Image> frame;
  Ref<Text> timeAgo;
  Ref<Text> userName;
  std::vector<std::string> fakeUserNames;
  // The winners that are shown are the same at each look.
  static inline JackpotWinnerData m_premiumWinnerData;
  static inline JackpotWinnerData m_diamondWinnerData;
  static inline JackpotWinnerData m_boosterWinnerData;
};
