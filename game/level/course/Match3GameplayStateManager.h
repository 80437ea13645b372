#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/board/core/kinds/BoardStateEnum.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/core/items/ExchangeDataBase.h"

class BoardEntrance;
class GamePlayCharacterPlayAnimationManager;
class LevelEndingSkipCanvasCompo;
class LevelGoalsStartPanel;
class LoadingManager;
class Match3SoundController;
class PopupManager;
class Template;
struct Match3BoosterItemSelection;
namespace WonLevel {
struct Reward;
}

// Runs a level from its goals panel to its success or out-of-moves popup, and tells whether the player may act. The
// states:
//
//   Lock <-> Unlocked   The player waits, or may act.
//   Fail                The moves have run out. More moves lead back to Unlocked; leaving the level makes it final.
//   Complete            The level is won. Possible from all other states, and final.
class Match3GameplayStateManager final : public BoardManager<Match3GameplayStateManager>, public I_PlayState {
 public:
  static void Describe(Description<Match3GameplayStateManager>& type);

  // Loads the player's level, spends the life and runs the start sequence.
  void PlayLevel(const Match3BoosterItemSelection& selectedItemBoosters);
  void ClearData();
  void Clear() override { ClearData(); }
  void RegisterMove() override;
  void OnLateUpdate() override;

  BoardStateEnum BoardState() const override;
  bool CurrentBoardStateLocked() const { return !inputLocks.IsFree(); }
  Lock HoldInput(std::string_view reason, Owner owner) override { return inputLocks.Take(reason, owner); }
  void UnlockUserInterActions(std::string_view reason) override { inputLocks.Remove(reason); }

  // Wins the level. The win and its unpaid reward are stored before this call returns.
  void CompleteLevel() override;
  void FailLevel() override;
  // True once the last move of a bonus level is made. The level is won then, because it has no goals that could be
  // missed.
  bool IsSureToWin() const;
  // Lets the player go on, for example with new moves after the level has failed. Closes the out-of-moves popup. Does
  // nothing if the level is won or left.
  void ContinueLevel() override;
  // Call this when the player gives up. Stops everything on the board. After that, the level can no longer be won or
  // lost.
  void LeaveLevel() override;
  void DebugFail() { FailLevel(); }
  void DebugEnd() { CompleteLevel(); }
  // Further calls in the same level do nothing.
  void ShowLevelSuccessPopup();
  bool IsSuccessShown() const { return isSuccessShown; }
  // Shows the piggy bank after a win, and then runs the callback. Runs it at once if there is nothing to show.
  void ShowPiggiyBankAnimation(Callback<> actionToCallAfterAnimation);

  // The ending. The first routine fires all power-ups, the second turns the remaining moves into new ones. They take
  // turns until nothing is left.
  Routine UseRemainingPowerUpsIE();
  Routine UseRemainingMovesIE();
  void ActivateSkipEnding();
  // Fades the skip button out, and then runs `action`. If the button isn't shown, `action` never runs.
  void DeActivateSkipEnding(Callback<> action);
  void SkipEnding() override;

  // Returns the squares on which a power-up may be placed, in random order: those with a plain candy that nothing
  // covers or locks.
  std::vector<MyBoardItemSquareModel*> GetRandomPowerUpPosList() const;
  // Returns `BoosterCount` squares for power-ups, in columns that are neither next to each other nor far apart. If
  // there are too few, returns all squares that could take one, with the well placed ones first.
  std::vector<SquarePos> GetPowerUpPosWithRules(int BoosterCount) const;
  // Replaces the candy on this square by a random power-up that players know at this level.
  void CreateRandPowerUpAtCellPos(SquarePos position);
  // Sorts by rows from the top, and in each row from the left.
  static void SortAllSquarePositions(std::vector<SquarePos>& squarePosList);

  Ref<GamePlayCharacterPlayAnimationManager> m_gamePlayCharacterPlayAnimController;
  Ref<Match3SoundController> m_musicCompo;

 private:
  Routine ShowGoalsStartPopupIE();
  void OfferExtraMoves();
  void ShowExtraMovePanel();
  void StartBoardCheck() { Run(CheckBoardIE()); }
  Routine CheckBoardIE();
  void OpenPlay();
  void ComputeRewards();
  int CoinsOfTheRest() const;
  WonLevel::Reward OweRewards(int coinsToCome);
  void CommitWin(bool hasEnding);
  Routine ShowGoalsCompletePopupIE();
  bool HasEnding() const;
  Routine ShowFailPopupIE();
  Routine OpenSuccessPopup();
  // Waits until no popup is open.
  Routine WaitUntilNoPopup();
  void HideOffer();
  Routine FireMultiColorBoosters();
  // Sends a spare move to the square, where it becomes a power-up. Returns the seconds to wait before the next one is
  // sent.
  float LaunchTrail(SquarePos target);
  void CashInTheRest();

  Ref<PopupManager> m_popupManager;
  Ref<LoadingManager> m_loadingController;
  bool m_isSkipActivate = false;
  std::optional<ExchangeDataBase> m_starData;
  std::optional<ExchangeDataBase> m_coinData;
  std::optional<ExchangeDataBase> m_extraCoinData;
  Ref<BoardEntrance> entrance;
  Ref<LevelGoalsStartPanel> m_goalsStartPanel;
  Ref<LevelEndingSkipCanvasCompo> m_skipEndingCanvasCompo;
  Ref<GameObject> m_goalsEndPanel;
  std::shared_ptr<const Template> m_powerUpTrailObj;
  Ref<GameObject> m_powerUpTrailStartTransform;
  std::shared_ptr<const Template> powerUpCreateParticle;
  // Never Lock. While something holds `inputLocks`, BoardState() returns Lock instead of Unlocked.
  BoardStateEnum m_boardState = BoardStateEnum::Unlocked;
  LockSet inputLocks{"board input"};
  bool isLeft = false;
  Running failSequence;
  bool isSuccessShown = false;
  int landedCoins = 0;
};
