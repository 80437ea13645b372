/*
 * Waits until the board has come to rest, then shuffles it if no move is left, or animates a hint
 * for a possible one. Reset starts the timer routine that drives all this, and the routine runs
 * through once per start. A hint is looked for among pairs of power-ups first, then single
 * power-ups, then swaps. The swap search reads a cache of matchable squares, which
 * LocallyCachedHintSquares must fill beforehand. Whatever gets animated is kept in the m_animated
 * lists, so that ClearData can undo it.
 */
#include "game/board/core/hints/GameplayCandyHintsManager.h"

#include <algorithm>

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/hints/GoalScores.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/Switches.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/UnlockPort.h"

REGISTER(GameplayCandyHintsManager);

namespace {

// In seconds. The routine pauses this long before it waits for rest and again afterwards. Together
// with kBeforeHint, an ordinary hint comes 0.5 + 0.5 + 1.5 = 2.5 s after Reset at the earliest.
constexpr float kAroundRest = 0.5f;
constexpr float kBeforeHint = 1.5f;
// Pairs of power-ups are ranked by the first one. The second one only decides between pairs with equal first ones.
constexpr int kPrimaryWeight = 100;

const MyBoardManager& Board() { return *MyBoardManager::Instance; }
const Match3BoardTemplatesManager& Shapes() { return *Match3BoardTemplatesManager::Instance; }

const MyBoardItemSquareModel* SquareInPlay(SquarePos position) {
  return Board().ValidatePosition(position) ? position.squareItemModel() : nullptr;
}

// A covered piece counts only if its cover has allowSame set. Otherwise the result is null, just
// as for a square without a matchable piece.
const DropCandyItemModel* MatchablePiece(const MyBoardItemSquareModel& square) {
  const DropCandyItemModel* const piece = square.DropItem();
  const BoardCandyObstacleItemModel* const cover = square.PriorObstacle();
  return piece && piece->isCandyMatchable && (!cover || cover->allowSame) ? piece : nullptr;
}

// A piece under a cover can be matchable and still not be swapable, so both are asked. A rope
// between the two squares rules out the swap as well.
bool CanMoveIn(SquarePos from, SquarePos to, const DropCandyItemModel& wanted) {
  const MyBoardItemSquareModel* const square = SquareInPlay(from);
  const DropCandyItemModel* const piece = square ? MatchablePiece(*square) : nullptr;
  return piece && square->IsSwapableItem() && piece->IsMatch(wanted) && !Walls::AnyBetween(from, to);
}

// Whether the player has enough of this tool to finish the level with it. A tool that is locked or used up can't show a
// hint. If it were chosen, the player would see no hint at all.
bool CouldFinish(Match3BoosterType tool, int work) {
  // With work of 3, the player must own at least three of the tool. Work below 1 gives no hint,
  // whatever the player owns.
  return work >= 1 && UnlockPort::Get().IsBoosterUnlocked(tool) && DataStoreManager::GetAmount(tool) >= work;
}

void Shuffle() {
  if (MyBoardRearrangeController::Instance) MyBoardRearrangeController::Instance->ShuffleItem(false);
}

template <class Controller>
void ResetAll(std::vector<Lease<Controller>>& animated) {
  // The list is emptied before the first reset, so no controller is reset twice, and a call back
  // into ClearData would find nothing left to do.
  for (Controller* const controller : std::exchange(animated, {})) {
    if (controller) controller->ResetAnimation();
  }
}

}  // namespace

void GameplayCandyHintsManager::Describe(Description<GameplayCandyHintsManager>& type) {
  type.Field("squareHintAnimTemplate", &GameplayCandyHintsManager::squareHintAnimTemplate);
}

void GameplayCandyHintsManager::Initilized() {
  // Reset starts the timer only when this flag and hintsActivate are both set, so Initilized and
  // ActivateHints may come in either order.
  IsInitlized = true;
  Reset();
}

void GameplayCandyHintsManager::ActivateHints() {
  DebugClass::DebugNormalMessage("<b>ActivateHints</b>");
  hintsActivate = true;
  Reset();
}

// This also stops the check for a board without moves, since the same routine does both. Until
// hints are activated again, nothing here shuffles.
void GameplayCandyHintsManager::DeActivateHints() {
  hintsActivate = false;
  ClearData();
}

// Starts the wait from the beginning, so each call puts off the next hint.
void GameplayCandyHintsManager::Reset() {
  ClearData();
  const MyMatch3BoosterManager* const tools = MyMatch3BoosterManager::Instance;
  // While a tool is armed no timer starts, so Reset has to be called again once the tool is put
  // away.
  if (IsInitlized && hintsActivate && !(tools && tools->IsAnyToolArmed())) m_timer_IE = Run(HintTimerIE());
}

void GameplayCandyHintsManager::ClearData() {
  // Stopped first, so that the routine can't show a new hint after the old one has been cleared.
  m_timer_IE.Stop();
  ResetAll(m_animatedDropCandyItemControllers);
  ResetAll(m_animatedCandyObstacleItemControllers);
  ResetAll(m_animatedDropCandyContainerControllers);
  // The highlights were spawned for the hint alone and are given back. The controllers above
  // belong to pieces on the board and only have their animation reset.
  for (GameObject* const highlight : std::exchange(m_animatedCells, {})) GarbageBoy::DespawnThis(highlight);
  MyMatch3BoosterManager* const tools = MyMatch3BoosterManager::Instance;
  if (!tools) return;
  tools->HideHammerBoosterHint();
  tools->HideMultiColorBoosterHammerHint();
  tools->HideCrossBoosterHint();
  tools->HideBombBoosterHint();
}

// Ends after one shuffle or one hint. Another round needs another Reset.
Routine GameplayCandyHintsManager::HintTimerIE() {
  co_await Seconds(kAroundRest);
  const I_PlayState& state = *PlayState();
  // Waits again if something has begun during the pause, such as a freezer's burst. Otherwise a shuffle could take its
  // pieces away.
  do {
    co_await BoardRest::Wait();
    co_await Seconds(kAroundRest);
    // Wait until the board is unlocked. Otherwise ShuffleItem would do nothing, and nobody would call it again.
    co_await While([&] { return state.BoardState() == BoardStateEnum::Lock; });
  } while (BoardRest::IsBusy());
  // Once the level has ended, the board is neither shuffled nor given a hint.
  if (state.HasEnded()) co_return;
  // This comes before the hint switch is read: a player who has turned hints off still gets a
  // shuffle when stuck.
  if (!IsAnyPosibilityMovesLeft()) co_return Shuffle();
  // A tool hint replaces the ordinary one and appears without the extra pause of kBeforeHint.
  if (DBKeys::HintsOnOffKey.IsOn() && SearchHammerHint()) co_return;
  co_await Seconds(kBeforeHint);
  // Wait again, because pieces that still move could hide a possible move.
  co_await BoardRest::Wait();
  // The board may have changed during the pause, so the moves are searched afresh. With hints on,
  // IsShowHint both searches and shows; with hints off, only the search is done.
  if (!(DBKeys::HintsOnOffKey.IsOn() ? IsShowHint() : IsAnyPosibilityMovesLeft())) Shuffle();
}

bool GameplayCandyHintsManager::IsAnyPosibilityMovesLeft() {
  // Pairs of power-ups need no check: each power-up in a pair can also be fired alone.
  return !CheckAllPowerUpHints().empty() || IsAnySwapPosiblityLeft();
}

bool GameplayCandyHintsManager::IsAnySwapPosiblityLeft() {
  LocallyCachedHintSquares();
  for (const MyBoardItemSquareModel& square : Board()) {
    // The primitive shapes are enough. CheckAllSwapHints too accepts a square only if one of them
    // fits, so both methods agree on whether a swap exists.
    if (SetHintTemplate(square.pos, Shapes().primitiveTemplates)) return true;
  }
  return false;
}

// Takes a snapshot that is good only until the board changes. Call it before each round of
// SetHintTemplate, which reads the snapshot through PieceToComplete. Squares under a lock count as
// unusable.
void GameplayCandyHintsManager::LocallyCachedHintSquares() {
  m_squareValidityLocalCache.assign(size_t(SquarePos::PoolSize()), false);
  for (const MyBoardItemSquareModel& square : Board()) {
    m_squareValidityLocalCache[size_t(square.pos.hash())] = MatchablePiece(square) && !Board().IsLocked(square.pos);
  }
}

// Returns a piece of the kind that is missing at `hole` to complete a shape. Null unless all other cells of the shape
// hold pieces that match each other.
const DropCandyItemModel* GameplayCandyHintsManager::PieceToComplete(SquarePos hole, std::span<const SquarePos> cells,
                                                                     SquarePos origin) const {
  const DropCandyItemModel* reference = nullptr;
  for (const SquarePos cell : cells) {
    const SquarePos position = origin + cell;
    // The piece now in the hole is swapped out, so its kind doesn't matter.
    if (position == hole) continue;
    const size_t index = size_t(position.hash());
    // The shape may reach over the edge of the board. The range check keeps such a cell from
    // reading past the cache; a negative hash would become a huge size_t and fail it too.
    if (index >= m_squareValidityLocalCache.size() || !m_squareValidityLocalCache[index]) return nullptr;
    const DropCandyItemModel* const piece = position.squareItemModel()->DropItem();
    // The first piece found sets the kind. In a row of three with the hole in the middle, red on
    // both sides returns red, while red and blue return null. A power-up can't set the kind for
    // others.
    if (!piece || (reference && (reference->IsPowerBoost || !reference->IsMatch(*piece)))) return nullptr;
    if (!reference) reference = piece;
  }
  return reference;
}

// Treats the square as the hole in a shape and looks for a neighbour that can fill it. The first
// fit wins, so the order of the list counts. Needs a fresh cache.
std::optional<FittedHintTemplate> GameplayCandyHintsManager::SetHintTemplate(
    SquarePos squarePos, std::span<const Match3BoardItemTemplate> m_searchTmplateList) const {
  const MyBoardItemSquareModel* const square = SquareInPlay(squarePos);
  if (!square || !square->IsSwapableItem() || Board().IsLocked(squarePos)) return std::nullopt;
  for (const Match3BoardItemTemplate& shape : m_searchTmplateList) {
    for (const SquarePos anchor : shape.positions) {
      // Each cell of the shape takes its turn as the hole. For cells (0,0), (1,0), (2,0) and a
      // hole at (5,3), the anchor (1,0) puts the origin at (4,3), so (4,3) and (6,3) must match.
      const DropCandyItemModel* const wanted = PieceToComplete(squarePos, shape.positions, squarePos - anchor);
      if (!wanted) continue;
      for (const SquarePos step : SquarePos::FourNeighbours) {
        // A neighbour that is itself part of the shape can't be the filler: moving it would only
        // open a new hole. The comparison is made in the shape's own coordinates.
        if (std::ranges::count(shape.positions, anchor + step) > 0) continue;
        const SquarePos from = squarePos + step;
        if (CanMoveIn(from, squarePos, *wanted)) return FittedHintTemplate{{&shape, anchor}, squarePos, from};
      }
    }
  }
  return std::nullopt;
}

std::vector<FittedHintTemplate> GameplayCandyHintsManager::CheckAllSwapHints() {
  LocallyCachedHintSquares();
  std::vector<FittedHintTemplate> fits;
  for (const MyBoardItemSquareModel& square : Board()) {
    const std::optional<FittedHintTemplate> plain = SetHintTemplate(square.pos, Shapes().primitiveTemplates);
    // Complex shapes are tried only where a primitive one fits, and the primitive fit stays as the
    // fallback. A square adds one fit at most.
    if (plain) fits.push_back(SetHintTemplate(square.pos, Shapes().complexTemplates).value_or(*plain));
  }
  return fits;
}

std::optional<HintPositions> GameplayCandyHintsManager::CheckSwapHint() {
  std::vector<FittedHintTemplate> fits = CheckAllSwapHints();
  if (fits.empty()) return std::nullopt;
  const auto priority = [](const FittedHintTemplate& fit) { return fit.itemtemplate->priority; };
  const int best = priority(std::ranges::max(fits, {}, priority));
  // Only the fits of the highest priority stay in the draw: of priorities 1, 3 and 3, one of the
  // two with 3 is picked at random.
  std::erase_if(fits, [&](const FittedHintTemplate& fit) { return priority(fit) < best; });
  const FittedHintTemplate& fit = Random::Pick(fits);
  HintPositions hint{fit.mainPos, fit.primaryPos, fit.SquaresAt(fit.mainPos)};
  // The target square is part of the shape, but the piece on it is the one that gets swapped away,
  // so it must not be animated as a follower.
  std::erase(hint.secondaryPositions, fit.mainPos);
  return hint;
}

std::vector<SquarePos> GameplayCandyHintsManager::CheckAllPowerUpHints() const { return PowerUpSquares::Uncovered(); }

SquarePos GameplayCandyHintsManager::SearchPowerUpAvailableHint() const {
  const std::vector<SquarePos> squares = CheckAllPowerUpHints();
  return squares.empty() ? kNowhere : Random::Pick(squares);
}

// Two neighbouring power-ups are found twice, once from each side. With priorities 3 and 2 the
// entries score 302 and 203, so the stronger one ends up as the primary.
std::vector<ComboHint> GameplayCandyHintsManager::SearchAllComboHints() const {
  std::vector<ComboHint> pairs;
  for (const SquarePos primary : CheckAllPowerUpHints()) {
    // Relies on CheckAllPowerUpHints listing only squares that hold an item; there is no null
    // check.
    const DropItemType kind = primary.squareItemModel()->DropItem()->type;
    for (const SquarePos step : SquarePos::FourNeighbours) {
      const MyBoardItemSquareModel* const square = SquareInPlay(primary + step);
      if (!square || !square->HasDropItem() || square->HasObstacleItem()) continue;
      const DropCandyItemModel& partner = *square->DropItem();
      // A MultiColorBooster also pairs with an ordinary piece, provided that piece allows it.
      // Other power-ups need a second power-up as partner.
      const bool isSwept = kind == DropItemType::MultiColorBooster && partner.allowMultiColorBoosterSelection;
      if (!partner.IsPowerBoost && !isSwept) continue;
      if (Walls::AnyBetween(primary, square->pos)) continue;
      // The weighting keeps its order only while the priority of the second piece stays below 100.
      pairs.push_back({primary, square->pos,
                       kPrimaryWeight * MyPowerBoostHandler::GetPowerBoostPriority(kind) +
                           MyPowerBoostHandler::GetPowerBoostPriority(partner.type)});
    }
  }
  return pairs;
}

std::optional<ComboHint> GameplayCandyHintsManager::CheckComboHint() const {
  const std::vector<ComboHint> pairs = SearchAllComboHints();
  if (pairs.empty()) return std::nullopt;
  // Among equal scores the first pair found wins, so unlike the other hints this one involves no
  // chance.
  return std::ranges::max(pairs, {}, &ComboHint::priority);
}

// Shows at most one hint. The caller shuffles the board when this returns false.
bool GameplayCandyHintsManager::IsShowHint() {
  if (const std::optional<ComboHint> pair = CheckComboHint()) {
    ShowLeading(pair->primary, pair->secondary);
    WantToAnimateSquareHint(pair->primary);
    ShowFollowing(pair->secondary);
    return true;
  }
  if (const SquarePos square = SearchPowerUpAvailableHint(); square != kNowhere) {
    DropCandyItemController* const powerUp = Remember(square);
    powerUp ? powerUp->AnimateToHintTap() : DebugClass::DebugNormalMessage("Problem Finding hint");
    return powerUp != nullptr;
  }
  const std::optional<HintPositions> swap = CheckSwapHint();
  if (!swap) return false;
  ShowLeading(swap->primaryPosition, swap->targetPosition);
  // The highlight marks the square the piece will move to, not the one it is on, so that the
  // highlighted squares form the finished shape.
  WantToAnimateSquareHint(swap->targetPosition);
  for (const SquarePos square : swap->secondaryPositions) ShowFollowing(square);
  return true;
}

// Piece controllers have to be fetched through this method before they are animated. Otherwise
// ClearData wouldn't know them, and their animation would go on after the hint.
DropCandyItemController* GameplayCandyHintsManager::Remember(SquarePos square) {
  DropCandyItemController* const piece = DropCandyItemContainerController::Instance->GetDropController(square);
  if (piece) m_animatedDropCandyItemControllers.emplace_back(piece);
  return piece;
}

void GameplayCandyHintsManager::ShowLeading(SquarePos from, SquarePos to) {
  if (DropCandyItemController* const piece = Remember(from)) piece->AnimateToHintPrimary(from, to);
}

// The highlight appears in any case; what moves on it depends on the cover. Without a cover it is
// the piece, under ice the container, and under another obstacle that obstacle's own controller.
// Each goes into its own list for the reset.
void GameplayCandyHintsManager::ShowFollowing(SquarePos square) {
  WantToAnimateSquareHint(square);
  DropCandyItemContainerHandler* const container =
      DropCandyItemContainerController::Instance->GetContainerController(square);
  if (!container) return;
  const ObstacleModelPtr cover = container->containerItemModel->priorObstacle;
  if (!cover) {
    if (DropCandyItemController* const piece = Remember(square)) piece->AnimateToHintSecondary();
  } else if (IsBetween(cover->type, ObstacleItemType::IceObstacleLayer1, ObstacleItemType::IceObstacleLayer2)) {
    m_animatedDropCandyContainerControllers.emplace_back(container);
    container->AnimateIceObstacleLayerHint();
  } else if (BoardCandyObstacleItemController* const obstacle = container->ObstacleControllerOf(cover)) {
    m_animatedCandyObstacleItemControllers.emplace_back(obstacle);
    obstacle->AnimateHint();
  }
}

void GameplayCandyHintsManager::WantToAnimateSquareHint(SquarePos square) {
  GameObject* const highlight =
      BoardEffects::Spawn(squareHintAnimTemplate, Board().SquarePositionToRealGlobalPosition(square));
  if (!highlight) return;
  // Kept so that ClearData can despawn it; nothing else here ends the highlight.
  m_animatedCells.emplace_back(highlight);
  highlight->Get<Animator>()->Play("Tip");
}

bool GameplayCandyHintsManager::SearchHammerHint() {
  MyMatch3BoosterManager* const tools = MyMatch3BoosterManager::Instance;
  // Tools are suggested only on the last move. With more moves left, the ordinary hints apply.
  if (!tools || Match3LimitsDataManager::Instance->GetRemainingMoves() != 1) return false;
  const GoalScores::Work work = GoalScores::WorkLeft();
  // The wand is measured in sweeps and the tools below in hits, so the two checks can turn out
  // differently. The wand goes first and, if it suffices, is the only tool shown.
  if (CouldFinish(Match3BoosterType::MagicWand, work.sweeps)) {
    tools->ShowMultiColorBoosterHammerHint();
    return true;
  }
  if (!CouldFinish(Match3BoosterType::CrossBooster, work.hits)) return false;
  tools->ShowHammerBoosterHint();
  tools->ShowCrossBoosterHint();
  tools->ShowBombBoosterHint();
  return true;
}

bool GameplayCandyHintsManager::CheckIsColorType(Match3TargetItemEnum m_target) {
  // Depends on the order of the enum: the colours must stand together, with BlueColor first and
  // RedColor last.
  return IsBetween(m_target, Match3TargetItemEnum::BlueColor, Match3TargetItemEnum::RedColor);
}
