#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/liveops/common/EventPopup.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class RankingList;
class TeamTreasureGiftBox;

// The team treasure's screen: the team's points, the three chests along the bar, and the members. Closing it pays all
// prizes that wait. After the event's end, it also deletes the record.
class TeamTreasureMainPopUp final : public EventPopup {
 public:
  static void Describe(Description<TeamTreasureMainPopUp>& type);

  void OpenPopup();
  void NewSetUp();
  // Opens a chest. If the team hasn't reached it yet, shows what it holds. `boxNumber` counts from 1.
  void OpenBox(int boxNumber);
  void ClosePopup();
  // Returns how full the bar is, from 0 to 1. The bar always fills up to the last chest that is reached, and never past
  // the next one.
  float FillOf(int teamScore) const;
  // For developers. Adds 50 points, not 10.
  void TestAdd10Score();

  void OnPopupOpen() override;
  // Loads everything again. If the phone has slept through the end, the standings on the screen are old.
  void OnEventEnded() override {
    if (isSetUp && !isPaying) OpenPopup();
  }
  void OnCloseButtonClick() override { ClosePopup(); }
  void OnClose() override;

 private:
  // These two show the mates' new points once they have arrived, some seconds after the game's return.
  void UpdateRivals() override;
  Routine ShowNewPoints();
  Routine LoadAndSetUp();
  // Shows the team. If the player can't use this screen, says why and returns false.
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
  // Replaces `FillerObject` once every chest is open.
  Ref<GameObject> EndFillerObject;
  Ref<GameObject> FillerObject;
  Ref<RankingList> members;

  Running opening;
  // How many more updates about other players to show after the game's return. The first one may have been on its way
  // when the phone fell asleep. The second one is certainly new.
  int newsToShow = 0;
  // Set when everything is loaded. Before that the standings may be old, so closing the screen neither pays prizes nor
  // deletes the record.
  bool isSetUp = false;
  bool isPaying = false;
};
