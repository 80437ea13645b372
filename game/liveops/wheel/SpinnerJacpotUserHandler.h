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
  // In minutes. For the player's own win: from the start of the game to the win. For a made-up winner: from the win to
  // the start of the game.
  int timeTillWon = 0;
  bool isUser = false;
};

// The card with the name of the last player who has won the jackpot. The winner is made up, until the player wins it.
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
  // These three are kept until the game ends, so that the player sees the same winners each time.
  static inline JackpotWinnerData m_premiumWinnerData;
  static inline JackpotWinnerData m_diamondWinnerData;
  static inline JackpotWinnerData m_boosterWinnerData;
};
