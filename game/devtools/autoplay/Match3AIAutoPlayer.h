#pragma once

#include "game/board/core/level/BoardManager.h"

class AutoPlayerBase;
class IAutoPlayAI_Player;
class MatchAggressiveAI_Player;
class MySemiProfessAI_Player;
class MySimpleAI_Player;

// Starts and stops the automatic players of the level scene; one plays at a time.
class Match3AIAutoPlayer final : public BoardManager<Match3AIAutoPlayer> {
 public:
  static void Describe(Description<Match3AIAutoPlayer>& type);

  // While the story plays itself, levels do too.
  void Initialize();
  void InitLevel(CandyLevelModelData& /*level*/) override { Initialize(); }
  void Clear() override;

  void StartSimpleAIAgentAutoPlay();
  void StartSemiProAutoPlayModule();
  void StartProfessionalAutoPlayModule();
  void StartAggressiveAIAgentAutoPlay();
  void TernminateAIAutoPlayModule();
  bool IsAnyAgentActive() const;

 private:
  Routine StartSoon();
  void Start(AutoPlayerBase& player);
  void ShowButtons(bool isPlaying);
  IAutoPlayAI_Player& ActivePlayer() const;

  // Holds the buttons, and shows only for developers.
  Ref<GameObject> panel;
  Ref<GameObject> startBtns;
  Ref<GameObject> terminateBtn;
  Ref<AutoPlayerBase> activeAIAgent;
  Ref<MySimpleAI_Player> BigginerAIAgent;
  Ref<MySemiProfessAI_Player> SemiProfessionalAIAgent;
  Ref<MySemiProfessAI_Player> ProfessionalAIAgent;
  Ref<MatchAggressiveAI_Player> AggressiveAIAgent;
};
