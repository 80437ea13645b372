/*
 * Turns clicks and swipes into moves. A swipe goes through OnSwap, which refuses it, bumps the
 * piece, combines two power-ups or begins a swap. BeginSwap exchanges the pieces, looks for
 * matches and locks their squares; when the animation is over, EndSwap fires, matches or takes the
 * swap back. Moves run inside MakeMove, so that a win that comes up in them waits until the move
 * is counted. A multi-colour booster swapped into a match leaves that match in a field until its
 * animation ends.
 */
#include "game/board/core/input/Match3UserControls.h"

#include "engine/input/HitArea.h"
#include "engine/motion/Animator.h"
#include "game/board/core/animation/AnimationFinisher.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/ports/BoardEventsPort.h"

REGISTER(Match3UserControls);

namespace {

// In seconds. A multi-colour booster may be swapped with a piece that makes a match at its new place. If that match
// earns a power-up, it appears this long after the booster's animation.
constexpr float kCasePowerUpDelay = 0.275f;

MyBoardManager& Board() { return *MyBoardManager::Instance; }

Match3BoardGravityController& Gravity() { return *Match3BoardGravityController::Instance; }

Match3BoardTemplatesManager& Matches() { return *Match3BoardTemplatesManager::Instance; }

DropCandyItemContainerController& Containers() { return *DropCandyItemContainerController::Instance; }

// A missing manager doesn't forbid anything. Moves reserved by swaps that are still under way
// count as spent here, so with one move left a second swipe is refused while the first is still in
// the air.
bool MayMove() {
  const auto state = PlayState();
  const auto limits = Match3LimitsDataManager::Instance;
  const auto goals = Match3MyTargetItemManager::Instance;
  const auto boosters = MyMatch3BoosterManager::Instance;
  return !(state && state->IsUserInterActionLocked()) && !(limits && !limits->HasUnreservedMove()) &&
         !(goals && goals->AreTargetsCompleteWithIntCommitPairs()) && !(boosters && boosters->IsAnyToolArmed());
}

// Stricter than MayMove: the debug mode blocks swaps and selection, but not double clicks.
bool MaySwap() {
  const auto debug = FindRole<I_BoardDebug>();
  return !(debug && debug->IsActionModeOn()) && MayMove();
}

// Returns false so that callers can count the refusal and return in one statement.
bool Refuse(GameStuckReasons reason) {
  BoardEventsPort::Get().IncreaseWrongSwipeCount(reason);
  return false;
}

void ResetHints() {
  if (const auto hints = GameplayCandyHintsManager::Instance) hints->Reset();
}

void CountMove() {
  if (const auto limits = Match3LimitsDataManager::Instance) limits->TriggerMove();
}

void CountSwap() {
  CountMove();
  if (const auto tutorial = FindRole<I_BoardTutorial>()) tutorial->RaiseBoardSwapAction();
}

// The square must exist, because the model isn't checked for null. This holds for HoldsPowerUp and
// AllowsMultiColorSelection too.
DropItemType DropTypeAt(SquarePos position) {
  const DropCandyItemModel* const drop = position.squareItemModel()->DropItem();
  return drop ? drop->type : DropItemType::None;
}

bool HoldsPowerUp(SquarePos position) {
  const DropCandyItemModel* const drop = position.squareItemModel()->DropItem();
  return drop && drop->IsPowerBoost;
}

bool IsSwappable(SquarePos position) {
  return position.squareItemModel() && position.squareItemModel()->IsSwapableItem();
}

bool IsBusy(SquarePos position) { return Board().IsLocked(position) || !Gravity().CheckIsStable(position); }

// Either the top obstacle or the piece can forbid it; an empty place forbids nothing.
bool AllowsMultiColorSelection(SquarePos position) {
  const BoardCandyObstacleItemModel* const cover = position.squareItemModel()->PriorObstacle();
  const DropCandyItemModel* const drop = position.squareItemModel()->DropItem();
  return (!cover || cover->allowMultiColorBoosterSelection) && (!drop || drop->allowMultiColorBoosterSelection);
}

}  // namespace

// One of the two squares of a swap. Made when the pieces have already changed places.
struct Match3UserControls::Side {
  // A power-up is never looked up as part of a match. A multi-colour booster can fire only if its
  // partner's square may be selected by it; other power-ups can always fire.
  Side(SquarePos position, SquarePos partner, std::string_view matchWord)
      : position(position),
        type(DropTypeAt(position)),
        isPowerUp(HoldsPowerUp(position)),
        canFire(isPowerUp && (type != DropItemType::MultiColorBooster || AllowsMultiColorSelection(partner))),
        match(isPowerUp ? std::nullopt : Matches().FindFittedTemplate(position)),
        matchLabel(Concat(position, matchWord)) {}

  // Whether this piece is a multi-colour booster and its partner makes a match. The booster then removes all pieces of
  // the partner's colour, so the match isn't applied.
  bool SweepsMatchOf(const Side& partner) const {
    return canFire && type == DropItemType::MultiColorBooster && partner.match;
  }
  // The label contains the position and the role in the swap, so the locks of two overlapping
  // matches stay apart. UnlockSquares must use exactly the same labels.
  void LockSquares(Owner owner) const {
    if (match) Board().LockSquares(match->SquaresAt(position), matchLabel, owner);
    Board().LockSquare(position, Concat(position, "Swap"), owner);
  }
  void UnlockSquares() const {
    if (match) Board().UnlockSquares(match->SquaresAt(position), matchLabel);
    Board().UnlockSquare(position, Concat(position, "Swap"));
  }
  bool ApplyMatch() const { return match && Matches().ApplyMatch(position, *match); }

  // The order of these fields matters: they are initialised in it, and `canFire` and `match` read
  // the ones before them.
  SquarePos position;
  DropItemType type;
  bool isPowerUp;
  bool canFire;
  std::optional<MyFittedSwapTemplate> match;
  std::string matchLabel;
};

// Shared with the callback that ends the swap. The sides are empty until BeginSwap has exchanged
// the pieces.
struct Match3UserControls::Swap {
  std::optional<Side> base;
  std::optional<Side> other;
  Lock move;
};

void Match3UserControls::Describe(Description<Match3UserControls>& type) {
  type.Field("m_selectedIndicator", &Match3UserControls::m_selectedIndicator)
      .Field("touchArea", &Match3UserControls::touchArea)
      .Field("timeout", &Match3UserControls::timeout);
}

void Match3UserControls::InitLevel(CandyLevelModelData& level) {
  Initilized();
  const Vec2 size(float(level.boardWidth), float(level.boardHeight));
  touchArea->SetBox(size);
  // Moves the box from the centre of square (0, 0) to the centre of the board. On a board 9 wide
  // and 8 high that is 4 squares across and 3.5 up the rows, which assumes squares of size 1.
  touchArea->SetOffset(Board().SquarePositionToRealLocalPosition(0, 0) + (size - Vec2(1, 1)) / 2);
}

void Match3UserControls::ClearData() {
  StopAll();
  isInMove = isWinDue = false;
  m_MultiColorBoosterCaseTmplate.reset();
}

void Match3UserControls::TerminateSelection() {
  StopSelectedTimeout();
  // Can be called repeatedly: the indicator hides only if something was selected. `selectedPos`
  // keeps its value, on which OnClick relies.
  if (std::exchange(m_IsSelected, false) && m_selectedIndicator) m_selectedIndicator->Play("Hide");
}

void Match3UserControls::ShowSelectionIndicator() {
  m_IsSelected = true;
  m_selectedIndicator->Play("Show");
}

Routine Match3UserControls::SelectionTimeoutIE() {
  // Unscaled, so a change in the game's speed doesn't alter how long the selection lasts.
  co_await UnscaledSeconds(timeout);
  TerminateSelection();
}

// Returns true only if the click was used up by a swap attempt, whether or not that swap
// succeeded. A click that just selects a square returns false, so the same press can still become
// a swipe.
bool Match3UserControls::OnClick(SquarePos pos) {
  if (!MaySwap() || !Board().ValidatePosition(pos)) return false;
  const SquarePos step = pos - selectedPos;
  // Exactly one step along a row or column. From (3, 4) to (4, 4) the sum is 1 and the pieces
  // swap; a diagonal neighbour gives 2 and is selected instead.
  if (m_IsSelected && std::abs(step.SquareCol) + std::abs(step.SquareRow) == 1) {
    TerminateSelection();
    OnSwap(selectedPos, step);
    return true;
  }
  const auto tutorial = FindRole<I_BoardTutorial>();
  if ((tutorial && tutorial->HasTutorial() && !tutorial->IsClickActionAllowed(pos)) || !IsSwappable(pos)) return false;
  selectedPos = pos;
  m_selectedIndicator->Object().SetPosition(Board().SquarePositionToRealGlobalPosition(pos));
  ShowSelectionIndicator();
  // The old timeout must go first, or it would end the new selection too early.
  StopSelectedTimeout();
  selectedTimeoutIE = Run(SelectionTimeoutIE());
  return false;
}

void Match3UserControls::OnDoubleClick(SquarePos pos) {
  if (!MayMove() || !Board().ValidatePosition(pos) || Board().IsLocked(pos)) return;
  const auto tutorial = FindRole<I_BoardTutorial>();
  if (tutorial && !tutorial->IsDoubleClickActionAllowed(pos)) return;
  // A power-up under an obstacle can't be fired by hand.
  if (HoldsPowerUp(pos) && !pos.squareItemModel()->HasObstacleItem()) MakeMove([&] { FireInPlace(pos); });
}

void Match3UserControls::FireInPlace(SquarePos pos) {
  const auto powerUps = MyPowerBoostHandler::Instance;
  // If the power-up doesn't fire, the move isn't counted and the selection and hints stay as they
  // are.
  if (!powerUps || !powerUps->UsePowerBoost(pos)) return;
  TerminateSelection();
  CountMove();
  ResetHints();
  if (const auto tutorial = FindRole<I_BoardTutorial>()) tutorial->RaiseBoardDoubleClickAction();
}

// A win reported through PostponeWin while `move` runs is carried out only after it, when the move
// has been counted. The flag is cleared before CompleteLevel is called.
void Match3UserControls::MakeMove(const std::function<void()>& move) {
  isInMove = true;
  move();
  isInMove = false;
  if (std::exchange(isWinDue, false)) PlayState()->CompleteLevel();
}

// Returns true if a move is being made, in which case MakeMove completes the level. Outside a move
// it returns false and nothing is postponed.
bool Match3UserControls::PostponeWin() {
  isWinDue = isInMove;
  return isWinDue;
}

// Returns true if the swipe was accepted or ended in a bump at a square that can't be swapped, and
// false if it was refused, stopped by a wall or turned into a combination. The checks go from the
// whole board down to the two squares.
bool Match3UserControls::OnSwap(SquarePos basePos, SquarePos directionPos) {
  if (!MaySwap()) return Refuse(GameStuckReasons::UserInterationStuck);
  const SquarePos swapPos = basePos + directionPos;
  const auto tutorial = FindRole<I_BoardTutorial>();
  if (tutorial && !tutorial->IsSwapActionAllowed(basePos, swapPos)) return false;
  // Whether the piece can play the small movement of a swap that isn't possible. The target may be
  // unusable or beyond the edge.
  const bool canBump = Board().ValidatePosition(basePos) && IsSwappable(basePos) && !Board().IsLocked(basePos);
  if (Walls::AnyBetween(basePos, swapPos)) {
    if (canBump) Containers().SwapUnavailable(basePos, swapPos, nullptr);
    return false;
  }
  // Refuses an empty target for which gravity finds a top square. Other empty targets can pass,
  // while an empty base is refused further down.
  const MyBoardItemSquareModel* const target = swapPos.squareItemModel();
  if (target && target->IsEmpty() && Gravity().FindTopSquare(swapPos))
    return Refuse(GameStuckReasons::EmptyPosForSwipe);
  TerminateSelection();

  const auto isInPlay = [](SquarePos position) { return IsSwappable(position) && Board().ValidatePosition(position); };
  if (!isInPlay(basePos) || !isInPlay(swapPos)) {
    if (canBump) Containers().SwapUnavailable(basePos, swapPos, nullptr);
  } else if (IsBusy(basePos) || IsBusy(swapPos) || basePos.squareItemModel()->IsEmpty()) {
    // Locked and unstable squares belong to another swap, match or fall, so these pieces must not
    // be exchanged now.
    return Refuse(GameStuckReasons::BoardSwapPosLocks);
  } else if (HoldsPowerUp(basePos) && HoldsPowerUp(swapPos)) {
    Combine(basePos, swapPos);
    return false;
  } else {
    BeginSwap(basePos, swapPos);
  }
  ForgiveWrongSwipes();
  return true;
}

// After a swap was taken back, the next accepted swipe only clears the flag and leaves the count
// alone. So two wrong swaps in a row count as 2; without the flag, the second swipe would set the
// count back before it fails.
void Match3UserControls::ForgiveWrongSwipes() {
  if (!std::exchange(isSwapUndo, false)) BoardEventsPort::Get().ResetWrongSwipeCount();
}

void Match3UserControls::Combine(SquarePos basePos, SquarePos swapPos) {
  const auto state = PlayState();
  // Keeps the player from moving until the two pieces have met. The callback unlocks it under the
  // same name.
  if (state) state->LockUserInterActionActions("Combo", this);
  const Callback<> fire(this, [this, basePos, swapPos] {
    ResetHints();
    if (PlayState()) PlayState()->UnlockUserInterActions("Combo");
    MakeMove([&] {
      if (const auto powerUps = MyPowerBoostHandler::Instance) powerUps->UseCombo(basePos, swapPos);
      CountSwap();
    });
  });
  CreateBackCarpetForSwap(basePos, swapPos);
  constexpr DropItemType kMultiColor = DropItemType::MultiColorBooster;
  // Two multi-colour boosters fire at once, without the animation of SwapCombo, and carpet spreads
  // in both directions. In all other pairs it spreads only from the base to the target.
  if (DropTypeAt(basePos) != kMultiColor || DropTypeAt(swapPos) != kMultiColor) {
    return Containers().SwapCombo(basePos, swapPos, fire);
  }
  CreateBackCarpetForSwap(swapPos, basePos);
  fire();
}

void Match3UserControls::BeginSwap(SquarePos basePos, SquarePos swapPos) {
  ResetHints();
  // AfterAll waits for two calls: one when the pieces have arrived, and one below when both sides are known. If nothing
  // is animated, the first call comes at once.
  const auto swap = std::make_shared<Swap>();
  const Callback<> ready = AfterAll(2, {this, [this, swap] {
                                          swap->move.Release();
                                          MakeMove([&] { EndSwap(*swap->base, *swap->other); });
                                        }});
  // Holds one move for this swap until the pieces have arrived. It is released before EndSwap,
  // which counts the move if the swap stands; a swap that is taken back thus costs nothing.
  if (const auto limits = Match3LimitsDataManager::Instance) swap->move = limits->ReserveMove(this);
  Containers().Swap(basePos, swapPos, ready);
  // Must come after Containers().Swap, because a side reads what lies on its square now. So `base`
  // describes the piece that came from `swapPos`.
  swap->base.emplace(basePos, swapPos, "SwapPrimaryPosMatchPre");
  swap->other.emplace(swapPos, basePos, "SwapSecondaryPosMatchPre");
  // From here on, other swaps and double clicks refuse these squares. EndSwap unlocks them.
  swap->base->LockSquares(this);
  swap->other->LockSquares(this);
  CarryCarpets(*swap->base, *swap->other);
  // Must stay last: it may run EndSwap at once, which needs both sides and their locks.
  ready();
}

// The power-up on one square came from the other, so the carpet it started on goes along to the
// place where it fires. If a multi-colour booster meets a match, carpet goes both ways.
void Match3UserControls::CarryCarpets(const Side& base, const Side& other) {
  const bool isBothWays = base.SweepsMatchOf(other) || other.SweepsMatchOf(base);
  if (isBothWays || other.canFire) CreateBackCarpetForSwap(base.position, other.position);
  if (isBothWays || base.canFire) CreateBackCarpetForSwap(other.position, base.position);
}

void Match3UserControls::CreateBackCarpetForSwap(SquarePos sourcePosition, SquarePos position) {
  const auto carpet = BackCarpetClothManager::Instance;
  if (carpet && carpet->HasBackCarpet(sourcePosition)) carpet->CrateBackCarpetImmediate(position);
}

// Tries the outcomes in order: booster with a match, a power-up alone, then plain matches. The
// squares are unlocked first, as the swap no longer needs to keep others away from them.
void Match3UserControls::EndSwap(const Side& base, const Side& other) {
  base.UnlockSquares();
  other.UnlockSquares();
  if (!FireWithMatch(base, other) && !FireWithMatch(other, base)) {
    const bool hasFired = Fire(base, other) || Fire(other, base);
    // Nothing came of the swap, so it is undone and no move is counted.
    if (!hasFired && !base.match && !other.match) return TakeBack(base.position, other.position);
    if (!ApplyMatches(base, other) && !base.isPowerUp && !other.isPowerUp) TakeBack(base.position, other.position);
  }
  for (const Side* const side : {&base, &other}) Gravity().FindExitPoint(side->position);
  for (const Side* const side : {&base, &other}) {
    // This piece stays on its square, so it must be checked for whether it can fall from there.
    if (!side->match && !side->canFire) Gravity().FindSquareGravity(side->position);
  }
  CountSwap();
}

// Fires the booster at the partner's colour and keeps the match for
// OnMultiColorBoosterAnimationEnd. Both fields are set before the booster is used, so they are
// ready whenever its animation ends.
bool Match3UserControls::FireWithMatch(const Side& booster, const Side& partner) {
  if (!booster.SweepsMatchOf(partner)) return false;
  m_MultiColorBoosterCasePos = partner.position;
  m_MultiColorBoosterCaseTmplate = partner.match;
  if (const auto powerUps = MyPowerBoostHandler::Instance) powerUps->UsePowerBoost(booster.position, partner.type);
  return true;
}

// Passes on the partner's type, which tells a multi-colour booster what to remove. The type is
// None if the partner's square is empty.
bool Match3UserControls::Fire(const Side& powerUp, const Side& partner) {
  if (!powerUp.canFire) return false;
  if (const auto powerUps = MyPowerBoostHandler::Instance) powerUps->UsePowerBoost(powerUp.position, partner.type);
  // If the partner is part of a match, it must stay in place until the match is applied.
  if (!partner.match) Gravity().FindSquareGravity(partner.position);
  return true;
}

// Applies the match in the row with the smaller number first: for rows 2 and 3, the one in row 2.
// In the same row, `other` goes first. Each result has its own variable, because a single
// expression with || would skip the second match after a success.
bool Match3UserControls::ApplyMatches(const Side& base, const Side& other) {
  const bool isBaseLower = base.position.SquareRow < other.position.SquareRow;
  const bool first = (isBaseLower ? base : other).ApplyMatch();
  const bool second = (isBaseLower ? other : base).ApplyMatch();
  return first || second;
}

void Match3UserControls::TakeBack(SquarePos basePos, SquarePos swapPos) {
  // Makes ForgiveWrongSwipes keep the count at the next swipe.
  isSwapUndo = true;
  Refuse(GameStuckReasons::Shuffle);
  UndoSwapPos(swapPos, basePos);
}

// The board may have changed while the pieces were away. So each one is checked for a match at its
// old place once it is back, and falls if there is none and it can.
void Match3UserControls::UndoSwapPos(SquarePos swapPos, SquarePos curntPos) {
  Containers().UndoSwap(swapPos, curntPos, {this, [swapPos, curntPos] {
                                              for (const SquarePos position : {swapPos, curntPos}) {
                                                if (!Matches().CheckLocalMatch(position)) {
                                                  Gravity().FindSquareGravity(position);
                                                }
                                              }
                                            }});
}

void Match3UserControls::OnMultiColorBoosterAnimationEnd() {
  // Empties the field, so that a later booster can't create the same power-up again. A match that
  // earns no power-up ends here.
  const auto match = std::exchange(m_MultiColorBoosterCaseTmplate, std::nullopt);
  if (match && match->itemtemplate->powerBoost != DropItemType::None)
    Run(CreatePowerupIE(m_MultiColorBoosterCasePos, *match));
}

// Takes its arguments by value, because it goes on after the caller has returned and the caller's
// match is gone.
Routine Match3UserControls::CreatePowerupIE(SquarePos position, MyFittedSwapTemplate fittedTemplate) {
  constexpr std::string_view kLabel = "MultiColorBoosterCaseSwapCreate";
  // Held until the routine ends, so the board counts as animating during the whole wait.
  const Lock busy = BoardAnimationTrackMaster::Instance->Hold(Concat(position, kLabel), this);
  // Keeps the square reserved during the delay. The lock is given up just before the power-up is
  // created there.
  Lock reserved = Board().HoldSquare(position, kLabel, this);
  co_await Seconds(kCasePowerUpDelay);
  reserved.Release();
  DropCandyItemManager::Instance->CreatePowerBoost(position, fittedTemplate.itemtemplate->powerBoost, true,
                                                   {this, [position] { Gravity().FindSquareGravity(position); }},
                                                   nullptr);
  for (const SquarePos square : fittedTemplate.SquaresAt(position)) Board().AnimateSquareView(square);
}
