#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/liveops/common/EventPopup.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class RankingList;

// The tournament's screen: the team's trophy, a ranking of the teams, and one of the team's members. Closing it after
// the event's end pays the player's prizes and deletes the record.
class TeamTournamentMainPopUp final : public EventPopup {
 public:
  static void Describe(Description<TeamTournamentMainPopUp>& type);
  // Loads the players of a team. The promise is resolved even if the load fails.
  static Promise<> ListenTeamUsers(const std::string& teamId);
  // Returns true if `ticks` lies in this month, or is 0.
  static bool CheckIsUserJoinedInCurrentMonth(int64_t ticks);

  void OpenPopup();
  void NewSetUp();
  void ClaimButtonClick();
  void ClosePopup();
  void TournamentButtonClick() { ShowTab(true); }
  void MyTeanButtonClick() { ShowTab(false); }

  // These three do nothing in a player's build.
  void TestFinish();
  void TestAdd1Score() { TestAddScore(1); }
  void TestRemove1Score() { TestAddScore(-1); }

  void OnPopupOpen() override;
  // Loads everything again. If the phone has slept through the end, the standings on the screen are old.
  void OnEventEnded() override {
    if (isSetUp && !isPaying) OpenPopup();
  }
  void OnCloseButtonClick() override { ClosePopup(); }
  void OnClose() override;

 private:
  // These two show the teams' new points once they have arrived, some seconds after the game's return.
  void UpdateRivals() override;
  Routine ShowNewPoints();
  Routine LoadAndSetUp();
  void SetTeamTournamentTeams();
  void SetTeamRanktrophy();
  void OnTab(int index) { index == 0 ? TournamentButtonClick() : MyTeanButtonClick(); }
  void ShowTab(bool isTeams);
  // Returns true if the player has a prize and it isn't being paid already. Closes the screen if there is no prize any
  // more, because the next round may have begun while it was open.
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
  // How many more updates about other players to show after the game's return. The first one may have been on its way
  // when the phone fell asleep. The second one is certainly new.
  int newsToShow = 0;
  // The team's rank, counted from 1. 0 if it has none.
  int TeamRank = 0;
  // Set when everything is loaded. Before that the standings may be old, so closing the screen neither pays prizes nor
  // deletes the record.
  bool isSetUp = false;
  bool isPaying = false;
};
