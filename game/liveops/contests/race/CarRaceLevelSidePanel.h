#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/EventSidePanel.h"

class Button;
class PopupManager;
class RankingRow;
class SkeletonView;
class Text;

// Shows the race beside a level's window: a start button, the five racers, or a prize to claim.
class CarRaceLevelSidePanel final : public EventSidePanel {
 public:
  static void Describe(Description<CarRaceLevelSidePanel>& type);

  void Init() override;
  void OpenCarRaceLevelPanel() { SlideIn(); }
  void CloseCarRaceLevelPanel() { SlideOut(); }
  // Returns true if the event does not run.
  static bool CheckConditions();
  void StartButtonClick();
  void HintButtonClicked();

  void OnStart() override;

 private:
  enum class View { Start, Racers, Claim };

  void SetCarRaceUsers();
  void ShowView(View view);
  void SetStartText(bool isFinished);
  void ShowClaim(int place);
  Routine OpenRace();

  std::vector<Ref<RankingRow>> rows;
  Ref<GameObject> Content;
  Ref<GameObject> StartPop;
  Ref<Button> StartButton;
  Ref<Text> StartText;
  std::vector<Ref<GameObject>> RemainingObjects;
  Ref<GameObject> FinishedPart;
  Ref<Text> Rank;
  Ref<Text> RankInText;
  Ref<SkeletonView> giftboxSpine;
  Ref<PopupManager> m_popupManager;
  bool IsClaimAvalible = false;
};
