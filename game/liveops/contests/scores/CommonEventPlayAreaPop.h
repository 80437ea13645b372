#pragma once

#include "game/liveops/common/EventPopup.h"
#include "game/liveops/contests/scores/CommonEventController.h"

class RankingList;

// Beside a RankingRow: the prize, which the first row shows. Fields: RewardObject, token.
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

// The ranking of the spring season or of blast fever. Closing it after the end pays the winner and drops the group.
class CommonEventPlayAreaPop : public EventPopup {
 public:
  static void Describe(Description<CommonEventPlayAreaPop>& type);
  // "--" for none, else "01" for the first.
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
  void NewSetUp();
  void SetEventUsers();
  void SetUsersRank();
  void Claim();
  void GiftInfoClick();
  void GiveWayToStart(bool isOver);

  CommonEventController::EventType EventType{};
  Ref<RankingList> ranking;
  // While it runs, and after its end.
  Ref<GameObject> BoosterAnimObject;
  Ref<GameObject> sentence;
  Ref<Text> placeText;
  Ref<GameObject> GiftBoxParent;
  Ref<GameObject> topQuote;
  Ref<GameObject> RankObjectParent;
  Ref<Text> RankText;
  // A term.
  std::string chestTitle;
  bool isPaying = false;
  bool hasShownGroup = false;
};

class SpringSeasonLbUserDetails final : public CommonEventUserDetails {};
class BlastFeverUserDetail final : public CommonEventUserDetails {};

class SpringSeasonPlayAreaPopUp final : public CommonEventPlayAreaPop {};
class BlastFeverPlayAreaPopup final : public CommonEventPlayAreaPop {};
