#pragma once

#include "game/board/core/level/BoardManager.h"

class AutoPlayerBase;
class IAutoPlayAI_Player;
class MatchAggressiveAI_Player;
class MySemiProfessAI_Player;
class MySimpleAI_Player;

// Starts and stops the automatic players of the level scene. Only one of them plays at a time.
class Match3AIAutoPlayer final : public BoardManager<Match3AIAutoPlayer> {
 public:
  static void Describe(Description<Match3AIAutoPlayer>& type);

  // Shows the buttons in the development build. If GameAutoPlayer plays the story with its levels, also starts an
  // automatic player after 4 seconds.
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

  // The object with all buttons. Only developers see it.
  Ref<GameObject> panel;
  Ref<GameObject> startBtns;
  Ref<GameObject> terminateBtn;
  Ref<AutoPlayerBase> activeAIAgent;
  Ref<MySimpleAI_Player> BigginerAIAgent;
  Ref<MySemiProfessAI_Player> SemiProfessionalAIAgent;
  Ref<MySemiProfessAI_Player> ProfessionalAIAgent;
  Ref<MatchAggressiveAI_Player> AggressiveAIAgent;
};
