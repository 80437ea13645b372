#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/liveops/common/EventPopup.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class RankingList;

// The team's trophy, and two rankings: the teams, and the members of the player's own. Closing it after the end pays
// what is due and drops the record.
// Operations: ClaimButtonClick, OnTab; in development builds TestFinish,
// TestAdd1Score, TestRemove1Score.
class TeamTournamentMainPopUp final : public EventPopup {
 public:
  static void Describe(Description<TeamTournamentMainPopUp>& type);
  // Ends when the players of that team's list are loaded, or cannot be.
  static Promise<> ListenTeamUsers(const std::string& teamId);
  // No date counts as this month's.
  static bool CheckIsUserJoinedInCurrentMonth(int64_t ticks);

  void OpenPopup();
  void NewSetUp();
  void ClaimButtonClick();
  void ClosePopup();
  void TournamentButtonClick() { ShowTab(true); }
  void MyTeanButtonClick() { ShowTab(false); }

  void TestFinish();
  void TestAdd1Score() { TestAddScore(1); }
  void TestRemove1Score() { TestAddScore(-1); }

  void OnPopupOpen() override;
  void OnEventEnded() override {
    if (isSetUp) NewSetUp();
  }
  void OnCloseButtonClick() override { ClosePopup(); }
  void OnClose() override;

 private:
  Routine LoadAndSetUp();
  void SetTeamTournamentTeams();
  void SetTeamRanktrophy();
  void OnTab(int index) { index == 0 ? TournamentButtonClick() : MyTeanButtonClick(); }
  void ShowTab(bool isTeams);
  // The next round may have begun under the open screen, which closes then.
  bool MayPay();
  void Claim();
  void Pay();
  void AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& data, int Rank);

  void TestAddScore(int points);

  Ref<RankingList> TeamsBlock;
  Ref<RankingList> MembersBlock;
  Ref<Image> TeamIcon;
  Ref<Text> TeamNameText;
  Ref<Text> TeamRankText;
  Ref<Text> RewardAmountText;
  Ref<GameObject> RewardAmountImg;
  Ref<Image> TrophyImg;
  std::vector<SpritePtr> TrophyWithRank;
  SpritePtr CommonTrophy;

  Running opening;
  // From 1; 0 is none.
  int TeamRank = 0;
  // Until the popup is set up the standings may be stale, and closing settles nothing.
  bool isSetUp = false;
  bool isPaying = false;
};
