#pragma once

#include <vector>

#include "game/liveops/common/EventPopup.h"

class RankingList;
class RankingRow;
class StarLeagueLbUserDetails;

// The league's podium and ranking. Closing it after the end pays the player's place and drops the group.
class StarLeaguePlayAreaPopup final : public EventPopup {
 public:
  static void Describe(Description<StarLeaguePlayAreaPopup>& type);

  void OpenPopup();
  void ClaimButtonClick() { ClosePopup(); }
  void ClosePopup();
  void ShowReward();

  // For developers: stars that no level has brought, and an end before its time.
  void TestAddScore(int stars);
  void TestFinish();

  void OnPopupOpen() override;
  void OnEventEnded() override { NewSetUp(); }
  void OnCloseButtonClick() override { ClosePopup(); }

 private:
  void NewSetUp();
  void SetKeyLeagueUsers();
  void SetUsersRank();
  void Claim();

  Ref<RankingList> ranking;
  std::vector<Ref<RankingRow>> podium;
  Ref<Text> YourRankText;
  Ref<StarLeagueLbUserDetails> rewardParent;
  Ref<GameObject> topQuote;
  bool isPaying = false;
  bool hasShownGroup = false;
};
