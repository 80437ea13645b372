#pragma once

#include <vector>

#include "game/liveops/common/EventPopup.h"

class RankingList;
class RankingRow;
class StarLeagueLbUserDetails;

// The window of the star league, with the podium and the ranking. After the end of the league, closing it claims the
// player's prize and deletes the group.
class StarLeaguePlayAreaPopup final : public EventPopup {
 public:
  static void Describe(Description<StarLeaguePlayAreaPopup>& type);

  void OpenPopup();
  void ClaimButtonClick() { ClosePopup(); }
  void ClosePopup();
  void ShowReward();

  // These two are for developers. The first one adds stars, the second one ends the league.
  void TestAddScore(int stars);
  void TestFinish();

  void OnPopupOpen() override;
  void OnEventEnded() override { NewSetUp(); }
  void OnCloseButtonClick() override { ClosePopup(); }

 private:
  void UpdateRivals() override;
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
