#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/EventSidePanel.h"
#include "game/liveops/contests/scores/CommonEventController.h"

class Button;
class PopupManager;
class RankingRow;
class SkeletonView;
class Text;

// Shows the spring season or blast fever beside a level's window: a start button, the group, or a prize to claim.
class CommonEventSidePanel : public EventSidePanel {
 public:
  static void Describe(Description<CommonEventSidePanel>& type);

  void Init() override;
  void OpenSpringSeasonLevelPanel();
  void CloseSpringSeasonLevelPanel() { SlideOut(); }
  // Returns true if the panel must stay hidden.
  bool CheckConditions() const;
  void StartButtonClick();
  void HintButtonClicked();

  void OnStart() override;

 private:
  enum class View { Start, Group, Finished };

  CommonEventController& EventController() const { return CommonEventController::Of(EventType); }
  void ShowView(View view);
  void SetStartText();
  void SetSpringFeverUsers();
  void ShowPrize(int place);
  Routine OpenMainPopup();

  CommonEventController::EventType EventType{};
  std::vector<Ref<RankingRow>> rows;
  Ref<GameObject> Content;
  Ref<GameObject> StartPop;
  Ref<Button> StartButton;
  Ref<Text> StartText;
  Ref<GameObject> HeartIcon;
  // Parts of the start button's card that are hidden while there is a prize to claim.
  std::vector<Ref<GameObject>> RemainingObjects;
  Ref<GameObject> FinishedPart;
  Ref<Text> Rank;
  Ref<Text> RankInText;
  Ref<SkeletonView> giftboxSpine;
  bool IsGamePlayScene = false;
  Ref<PopupManager> m_popupManager;

  bool isPlayMode = false;
  bool isInfiniteHeartLifeAvailble = false;
};

class SpringSeasonLevelSidePanel final : public CommonEventSidePanel {};
class BlastFeverLevelSidePanel final : public CommonEventSidePanel {};
