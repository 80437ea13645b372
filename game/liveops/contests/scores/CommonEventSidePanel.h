#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/EventSidePanel.h"
#include "game/liveops/contests/scores/CommonEventController.h"

class Button;
class PopupManager;
class RankingRow;
class SkeletonView;
class Text;

// The spring season or blast fever beside the level's window: a start button, the group, or the prize that waits.
class CommonEventSidePanel : public EventSidePanel {
 public:
  static void Describe(Description<CommonEventSidePanel>& type);

  void Init() override;
  void OpenSpringSeasonLevelPanel();
  void CloseSpringSeasonLevelPanel() { SlideOut(); }
  // True keeps it out of sight.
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
  // Of the start view; the finished one hides them.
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
