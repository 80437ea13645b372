/*
 * Runs a shuffle in stages that events of the overlay's clip set off. ShuffleItem locks the board
 * and registers the stages, AnimateShuffle records the squares that take part and flies their
 * pieces off, and ShuffleStartAnimationsComplete puts new pieces there and flies them back. The
 * stages share the set of squares recorded at the gathering, so the squares that are emptied are
 * the ones refilled. If no swap is left then, PutMatch looks for two equal pieces and changes a
 * third one to suit them.
 */
#include "game/board/core/shuffle/MyBoardRearrangeController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/shuffle/MyBoardRearrangeAnimComponents.h"
#include "game/board/core/sound/Match3MusicController.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/BoardEventsPort.h"

REGISTER(MyBoardRearrangeController);

namespace {

using Shuffler = MyBoardRearrangeController;

// If a level needs more shuffles than this, each further one is reported to analytics.
constexpr int kUsualShuffles = 5;

struct PairRow {
  // The place of the pair's second piece, relative to the first.
  SquarePos secondCell;
  MyRearrangeTemplateTuple tuples[4];
};

// In the first row, equal pieces lie at (0, 0) and (1, -1). Its first tuple puts a third one at
// (1, 1); when the piece at (0, 0) is swapped into (1, 0), the line (1, -1), (1, 0), (1, 1) is
// complete. In the last two rows the pair lies side by side, and the third piece is the one that
// moves into the gap.
constexpr PairRow kPairs[] = {
    {{1, -1}, {{{1, 1}, {1, 0}}, {{2, 0}, {1, 0}}, {{-1, -1}, {0, -1}}, {{0, -2}, {0, -1}}}},
    {{-1, -1}, {{{-1, 1}, {-1, 0}}, {{-2, 0}, {-1, 0}}, {{1, -1}, {0, -1}}, {{0, -2}, {0, -1}}}},
    {{0, -1}, {{{1, 1}, {0, 1}}, {{1, -2}, {0, -2}}, {{-1, 1}, {0, 1}}, {{-1, -2}, {0, -2}}}},
    {{1, 0}, {{{2, 1}, {2, 0}}, {{2, -1}, {2, 0}}, {{-1, 1}, {-1, 0}}, {{-1, -1}, {-1, 0}}}},
};

DropCandyItemContainerController& Containers() { return *DropCandyItemContainerController::Instance; }

bool TakesPart(const MyBoardItemSquareModel& square) {
  const DropCandyItemModel* const drop = square.DropItem();
  if (square.disableShuffle || !drop || square.HasObstacleItem() || !drop->allowShuffle) return false;
  return !MyBoardManager::Instance->IsLocked(square.pos) &&
         !MyMatch3ItemSpawnController::Instance->IsLimited_Drop(drop->type);
}

void Discard(SquarePos position) {
  Containers().DestroyContainerOf(Containers().RemoveContainerAt(position.squareItemModel()));
}

// ShuffleStartAnimationsComplete calls this for squares it has just emptied, so Discard must
// accept a square without a container.
void Replace(SquarePos position, DropItemType type) {
  Discard(position);
  DropCandyItemManager::Instance->CreateDropCandy(position, type, true);
}

void ReportRepeatedShuffle() {
  AnalyticsPort::Get().LevelIssueEvent({{"Level", Concat(MyDB::GetIntData(DBKeys::Level))},
                                        {"StuckReason", Concat(EnumName(GameStuckReasons::MultiShuffle))}});
}

}  // namespace

void Shuffler::Describe(Description<Shuffler>& type) {
  type.Field("shuffleItemCanvasAnimator", &Shuffler::shuffleItemCanvasAnimator)
      .Field("dropItemAnimationTarget", &Shuffler::dropItemAnimationTarget);
}

void Shuffler::Clear() {
  ShuffleCount = 0;
  shuffledSquares.clear();
  previousLayersDict.clear();
  busy.Release();
  shuffleItemCanvasAnimator->Object().SetActive(false);
}

void Shuffler::ShuffleItem(bool ForceShuffle) {
  if (ShuffleCount >= kUsualShuffles) ReportRepeatedShuffle();
  const auto state = PlayState();
  // ForceShuffle overrides the input lock only. While an earlier shuffle still holds `busy`, a
  // further call is refused, so the stages of two shuffles can't mix.
  if (busy.IsHeld() || (!ForceShuffle && state && state->IsUserInterActionLocked())) return;
  ++ShuffleCount;
  busy = BoardAnimationTrackMaster::Instance->Hold(Object(), "Shuffle");
  if (const auto log = Match3LogManager::Instance) log->SaveShuffle();
  if (state) state->LockUserInterActionActions("Shuffle", this);
  if (const auto hints = GameplayCandyHintsManager::Instance) hints->DeActivateHints();

  GameObject& overlay = shuffleItemCanvasAnimator->Object();
  overlay.SetActive(true);
  dropItemTweenTarget = dropItemAnimationTarget->WorldCenter().XY();
  const Ref<MyBoardRearrangeCanvasAnimComponent> events = overlay.Get<MyBoardRearrangeCanvasAnimComponent>();
  events->RegisterStartCollectEvent({this, &Shuffler::AnimateShuffle});
  events->RegisterSpreadEvent({this, &Shuffler::ShuffleStartAnimationsComplete});
  events->RegisterAnimationCompleteAction({this, &Shuffler::ShuffleItemEndAnimationsComplete});
}

void Shuffler::AnimateShuffle() {
  shuffledSquares.clear();
  Match3UserControls::Instance->TerminateSelection();
  if (const auto sounds = Match3MusicController::Instance) sounds->PlayShuffleSound();
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (!TakesPart(square)) continue;
    shuffledSquares.insert(square.pos);
    if (DropCandyItemController* const drop = Containers().GetDropController(square.pos)) drop->Clear();
  }
  FlyAll(&DropCandyItemContainerHandler::AnimateItemShuffleOn);
}

void Shuffler::ShuffleStartAnimationsComplete() {
  for (const SquarePos position : shuffledSquares) {
    // The layers must go back before the container is destroyed. This also drops the saved entry,
    // so FlyAll can store the new piece's layers under the same position.
    RestoreLayers(position);
    Discard(position);
  }
  for (const SquarePos position : shuffledSquares) Replace(position, DropItemType::RandomDropColor);
  const auto hints = GameplayCandyHintsManager::Instance;
  // This comes before the flight back, because PutMatch may exchange a container again and FlyAll
  // must find the final ones.
  if (!hints || !hints->IsAnySwapPosiblityLeft()) PutMatch();
  FlyAll(&DropCandyItemContainerHandler::AnimateItemShuffleOff);
}

void Shuffler::ShuffleItemEndAnimationsComplete() {
  busy.Release();
  if (const auto state = PlayState()) state->UnlockUserInterActions("Shuffle");
  if (const auto hints = GameplayCandyHintsManager::Instance) hints->ActivateHints();
  shuffleItemCanvasAnimator->Object().SetActive(false);
}

void Shuffler::FlyAll(Flight flight) {
  for (const SquarePos position : shuffledSquares) {
    DropCandyItemContainerHandler* const handler = Containers().GetContainerController(position);
    if (!handler) continue;
    // The old layers are stored before the flight starts, because its callback looks them up by
    // position.
    previousLayersDict[position] = SortingLayerUtils::ChangeAllLayerNames(handler->Object(), "Match3.Shuffle");
    (handler->*flight)(position, {this, [this, position] { RestoreLayers(position); }});
  }
}

// A second call for the same position finds no entry and changes nothing, so a stage and a
// flight's callback may both call this.
void Shuffler::RestoreLayers(SquarePos position) {
  if (const auto* const layers = previousLayersDict.Find(position)) SortingLayerUtils::ApplyPreviousLayers(*layers);
  previousLayersDict.erase(position);
}

void Shuffler::InitializeShuffleItemTemplates() {
  shuffletemTemplates.clear();
  for (const PairRow& row : kPairs) {
    auto& pair = shuffletemTemplates.emplace_back(Match3BoardItemTemplate().Add(SquarePos::Self).Add(row.secondCell));
    for (const MyRearrangeTemplateTuple& tuple : row.tuples) pair.AddControlPosition(tuple);
  }
}

void Shuffler::PutMatch() {
  InitializeShuffleItemTemplates();
  for (const SquarePos position : shuffledSquares) {
    for (const MyBoardRearrangeTemplate& pair : shuffletemTemplates) {
      // Each template is passed alone, as a base object with a count of one. The derived records
      // are larger than the base, so the vector can't be handed over as an array of the base.
      const Match3BoardItemTemplate& shape = pair;
      const auto fit = Match3BoardTemplatesManager::Instance->FitTemplates(position, {&shape, 1}, false);
      if (!fit) continue;
      // The square may have fitted as either piece of the pair, but the tuples count from the
      // first. If (5, 2) fits as the second cell {1, -1}, the origin is (4, 3).
      if (PutThirdPiece(position - fit->itemoffsetPosition, pair)) return;
      break;
    }
  }
}

bool Shuffler::PutThirdPiece(SquarePos origin, const MyBoardRearrangeTemplate& pair) {
  const DropItemType color = origin.squareItemModel()->DropItem()->type;
  for (const MyRearrangeTemplateTuple& tuple : pair.rearrangeControlTuples) {
    const SquarePos control = origin + tuple.squareItemControlPosition;
    const MyBoardItemSquareModel* const gap = (origin + tuple.blockerSquarePosition).squareItemModel();
    // Only a piece that took part in the shuffle may be changed, and the gap must hold a swappable
    // item, since the completing swap goes through it.
    if (!shuffledSquares.contains(control) || !gap || !gap->IsSwapableItem()) continue;
    const DropItemType former = control.squareItemModel()->DropItem()->type;
    Replace(control, color);
    // The new piece stays only if the check finds no match at its square. Otherwise a piece of the
    // former type goes back, which is why that type was read before Replace destroyed the piece.
    if (!Match3BoardTemplatesManager::Instance->CheckInitialBoardMatches(control)) return true;
    Replace(control, former);
  }
  return false;
}
