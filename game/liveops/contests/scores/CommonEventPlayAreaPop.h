#pragma once

#include "game/liveops/common/EventPopup.h"
#include "game/liveops/contests/scores/CommonEventController.h"

class RankingList;

// Adds the prize to the RankingRow on the same object. Only the first row shows it.
class CommonEventUserDetails : public Component {
 public:
  static void Describe(Description<CommonEventUserDetails>& type);

  void SetData(const EventUsers& user, int index, const GenericRewardHolder& prize);
  void GiftInfoClick();
  void TurnToken();

 private:
  Ref<GameObject> RewardObject;
  Ref<GameObject> token;
  GenericRewardHolder reward;
};

// The window with the ranking of the spring season or blast fever. After the end of the contest, closing it claims the
// player's prize and deletes the group.
class CommonEventPlayAreaPop : public EventPopup {
 public:
  static void Describe(Description<CommonEventPlayAreaPop>& type);
  // Returns "01" for rank 0, and "--" for rank -1.
  static std::string RankLabel(int rank);

  void OpenPopup();
  void OpenPlayAreaPopup();
  void ClaimButtonClick() { ClosePlayAreaPopup(); }
  void ClosePlayAreaPopup();

  void OnPopupOpen() override;
  void OnEventEnded() override { NewSetUp(); }
  void OnCloseButtonClick() override { ClosePlayAreaPopup(); }

 private:
  CommonEventController& EventController() const { return CommonEventController::Of(EventType); }
  void UpdateRivals() override;
  void NewSetUp();
  void SetEventUsers();
  void SetUsersRank();
  void Claim();
  void GiftInfoClick();
  void GiveWayToStart(bool isOver);

  CommonEventController::EventType EventType{};
  Ref<RankingList> ranking;
  // The first three are shown while the contest runs, the next four after its end.
  Ref<GameObject> BoosterAnimObject;
  Ref<GameObject> sentence;
  Ref<Text> placeText;
  Ref<GameObject> GiftBoxParent;
  Ref<GameObject> topQuote;
  Ref<GameObject> RankObjectParent;
  Ref<Text> RankText;
  // The text key of the title above the paid prize.
  std::string chestTitle;
  bool isPaying = false;
  bool hasShownGroup = false;
};

class SpringSeasonLbUserDetails final : public CommonEventUserDetails {};
class BlastFeverUserDetail final : public CommonEventUserDetails {};

class SpringSeasonPlayAreaPopUp final : public CommonEventPlayAreaPop {};
class BlastFeverPlayAreaPopup final : public CommonEventPlayAreaPop {};
