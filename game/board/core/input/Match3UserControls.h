#pragma once

#include <functional>
#include <optional>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/matching/Match3BoardItemTemplate.h"

class Animator;
class HitArea;

// Turns taps and swipes into moves. Tutorials and automatic players also make their moves through OnClick,
// OnDoubleClick and OnSwap.
class Match3UserControls final : public BoardManager<Match3UserControls>, public I_UserControls {
 public:
  static void Describe(Description<Match3UserControls>& type);

  // Selects the square. If a neighbouring square is already selected, swaps the two instead and returns true.
  bool OnClick(SquarePos pos);
  // Fires the power-up on this square. The board's input also calls this after a single tap.
  void OnDoubleClick(SquarePos pos);
  // Swaps a piece with its neighbour; `directionPos` is the step to it. Returns false if the swipe was refused, ran
  // into a rope, or combined two power-ups.
  bool OnSwap(SquarePos basePos, SquarePos directionPos);
  void UndoSwapPos(SquarePos swapPos, SquarePos curntPos);
  static void CreateBackCarpetForSwap(SquarePos sourcePosition, SquarePos position);
  // Call this when the animation of a swapped multi-colour booster has ended. If the piece that it was swapped with has
  // earned a power-up by a match, the power-up is created now.
  void OnMultiColorBoosterAnimationEnd();
  // Returns true if a move is just being made. The level is then completed as soon as that move has been counted.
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
  // Where the board takes touches. InitLevel makes it as large as the level.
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
