#pragma once

#include <functional>
#include <optional>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/matching/Match3BoardItemTemplate.h"

class Animator;
class HitArea;

// Turns taps and swipes into moves. Tutorials and automatic players come in by the same three doors.
class Match3UserControls final : public BoardManager<Match3UserControls>, public I_UserControls {
 public:
  static void Describe(Description<Match3UserControls>& type);

  // Selects the square, or swaps it with its selected neighbour: then the answer is true.
  bool OnClick(SquarePos pos);
  // Fires the power-up there.
  void OnDoubleClick(SquarePos pos);
  // False when the swipe was refused, met a rope, or combined two power-ups.
  bool OnSwap(SquarePos basePos, SquarePos directionPos);
  void UndoSwapPos(SquarePos swapPos, SquarePos curntPos);
  static void CreateBackCarpetForSwap(SquarePos sourcePosition, SquarePos position);
  // Now the partner of the swapped multi-colour booster gets the power-up that its own match has earned.
  void OnMultiColorBoosterAnimationEnd();
  // True in the midst of a move: the level is then completed as soon as that move has been counted.
  bool PostponeWin();

  void TerminateSelection() override;
  void Initilized() { TerminateSelection(); }
  void DiableIndicator() { TerminateSelection(); }
  void StopSelectedTimeout() { selectedTimeoutIE.Stop(); }
  void ShowSelectionIndicator();
  void ClearData();
  void Clear() override { ClearData(); }
  void InitLevel(CandyLevelModelData& level) override;

  Ref<Animator> m_selectedIndicator;
  // Where the board takes touches; it is made as large as the level.
  Ref<HitArea> touchArea;
  bool m_IsSelected = false;
  float timeout = 3;
  SquarePos selectedPos;

 private:
  struct Side;
  struct Swap;

  void OnManagerCreated() override { TerminateSelection(); }
  Routine SelectionTimeoutIE();
  Routine CreatePowerupIE(SquarePos position, MyFittedSwapTemplate fittedTemplate);
  void MakeMove(const std::function<void()>& move);
  void FireInPlace(SquarePos pos);
  void Combine(SquarePos basePos, SquarePos swapPos);
  void BeginSwap(SquarePos basePos, SquarePos swapPos);
  static void CarryCarpets(const Side& base, const Side& other);
  void EndSwap(const Side& base, const Side& other);
  bool FireWithMatch(const Side& booster, const Side& partner);
  static bool Fire(const Side& powerUp, const Side& partner);
  static bool ApplyMatches(const Side& base, const Side& other);
  void TakeBack(SquarePos basePos, SquarePos swapPos);
  void ForgiveWrongSwipes();

  Running selectedTimeoutIE;
  SquarePos m_MultiColorBoosterCasePos;
  std::optional<MyFittedSwapTemplate> m_MultiColorBoosterCaseTmplate;
  bool isSwapUndo = false;
  bool isInMove = false;
  bool isWinDue = false;
};
