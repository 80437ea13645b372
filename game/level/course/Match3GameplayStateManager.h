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

// Drives a level from its goals panel to its success or out-of-moves popup, and says whether the player may act.
//
//   Lock <-> Unlocked -> Fail -> Unlocked again with more moves
//   any of them -> Complete, which is final; or -> Fail for good, when the player leaves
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

  // The win is saved inside the call, together with its unpaid reward.
  void CompleteLevel() override;
  void FailLevel() override;
  // The last move of a bonus level is made: it has no goal to miss, whatever still falls.
  bool IsSureToWin() const;
  // Play goes on, also after a fail, whose offer of moves closes; never after a win.
  void ContinueLevel() override;
  // The player has given up: the board goes with all that moves on it, and nothing is judged any more.
  void LeaveLevel() override;
  void DebugFail() { FailLevel(); }
  void DebugEnd() { CompleteLevel(); }
  // Acts once in a level.
  void ShowLevelSuccessPopup();
  bool IsSuccessShown() const { return isSuccessShown; }
  // Calls back when the piggy bank has been shown, or at once.
  void ShowPiggiyBankAnimation(Callback<> actionToCallAfterAnimation);

  // The ending: these two take turns until neither power-ups nor moves are left.
  Routine UseRemainingPowerUpsIE();
  Routine UseRemainingMovesIE();
  void ActivateSkipEnding();
  // The action follows the button's fade, and is dropped when there is no button.
  void DeActivateSkipEnding(Callback<> action);
  void SkipEnding() override;

  // The free plain candies of the active area, shuffled.
  std::vector<MyBoardItemSquareModel*> GetRandomPowerUpPosList() const;
  // So many squares in columns that lie apart; where that fails all of them, the well placed ones first.
  std::vector<SquarePos> GetPowerUpPosWithRules(int BoosterCount) const;
  // Of the kinds that the player has met by this level.
  void CreateRandPowerUpAtCellPos(SquarePos position);
  // The top row first, each from the left.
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
  // Ends when no popup is open.
  Routine WaitUntilNoPopup();
  void HideOffer();
  Routine FireMultiColorBoosters();
  // Gives the seconds until the next one.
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
  // Never Lock: that is what `inputLocks` make of Unlocked.
  BoardStateEnum m_boardState = BoardStateEnum::Unlocked;
  LockSet inputLocks{"board input"};
  bool isLeft = false;
  Running failSequence;
  bool isSuccessShown = false;
  int landedCoins = 0;
};
