#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/liveops/common/EventPopup.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class RankingList;
class TeamTreasureGiftBox;

// The team's boat, the three chests along the bar, and the members. Closing it pays whatever waits; after the end it
// drops the record too.
// Operations: OpenBox, ClosePopup; in development builds TestAdd10Score.
class TeamTreasureMainPopUp final : public EventPopup {
 public:
  static void Describe(Description<TeamTreasureMainPopUp>& type);

  void OpenPopup();
  void NewSetUp();
  // From 1. A chest that the team has not reached shows what it holds.
  void OpenBox(int boxNumber);
  void ClosePopup();
  // How full the bar is at that score: never past a chest that is not reached, nor short of one that is.
  float FillOf(int teamScore) const;
  // Adds 50.
  void TestAdd10Score();

  void OnPopupOpen() override;
  void OnEventEnded() override {
    if (isSetUp) NewSetUp();
  }
  void OnCloseButtonClick() override { ClosePopup(); }
  void OnClose() override;

 private:
  Routine LoadAndSetUp();
  // False when he may not stay.
  bool SetTeam();
  void SetRewardBoxes();
  void PayChest(int chest);
  void PayAllAndClose();
  void AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& data, int Rank);

  Ref<Image> TeamIcon;
  Ref<Text> TeamNameText;
  Ref<Text> TeamTrmScoreText;
  Ref<Image> RewardFiller;
  std::vector<Ref<TeamTreasureGiftBox>> teamTreasureGiftBoxesAr;
  // Takes the place of the bar's parts once every chest is open.
  Ref<GameObject> EndFillerObject;
  Ref<GameObject> FillerObject;
  Ref<RankingList> members;

  Running opening;
  // Until the popup is set up the standings may be stale, and closing settles nothing.
  bool isSetUp = false;
  bool isPaying = false;
};
