/*
 * Draws debug information over one board square, either marks for its state or its score as a
 * propeller target. ShowOn spawns the view from a template below the tile and hands it the square
 * through SetSquare. From then on OnUpdate reads the switches of Match3CandyDebugManager and the
 * state of the square anew on each update, so nothing has to notify the view of changes.
 * OnDisabled hides the canvas when these updates end.
 */
#include "game/devtools/aids/MyBoardItemSquareDebugView.h"

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Text.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/MyBoardItemSquareView.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/propeller/PropellerConsumer.h"
#include "game/level/debug/Match3CandyDebugManager.h"

REGISTER(MyBoardItemSquareDebugView);

namespace {

using Self = MyBoardItemSquareDebugView;

constexpr char kTemplate[] = "devtools/square-debug";

}  // namespace

void MyBoardItemSquareDebugView::Describe(Description<MyBoardItemSquareDebugView>& type) {
  type.Field("debugCanvasObject", &Self::debugCanvasObject)
      .Field("lockItemImage", &Self::lockItemImage)
      .Field("dropItemImage", &Self::dropItemImage)
      .Field("containerItemImage", &Self::containerItemImage)
      .Field("stabilityItemImage", &Self::stabilityItemImage)
      .Field("mergeLockItemImage", &Self::mergeLockItemImage)
      .Field("PropellerTargetScoreText", &Self::PropellerTargetScoreText);
}

void MyBoardItemSquareDebugView::ShowOn(MyBoardItemSquareView& tile, bool shown) {
  // An existing view is reused, so repeated calls don't stack several views on one tile. Hiding a
  // tile that has no view does nothing.
  if (Self* const view = tile.Object().GetFirstBelow<Self>(true)) return view->SetEnabled(shown);
  if (shown) Assets::Load<Template>(kTemplate)->Spawn<Self>(&tile.Object())->SetSquare(*tile.squareModel);
}

void MyBoardItemSquareDebugView::SetSquare(MyBoardItemSquareModel& square) { itemSquareModel = &square; }

void MyBoardItemSquareDebugView::OnUpdate() {
  const Ref<Match3CandyDebugManager> panel = Match3CandyDebugManager::Instance;
  // Without the panel or a square the canvas is hidden and OnUpdate stops there. The dereference
  // of itemSquareModel below relies on this test.
  const bool isShown = panel && itemSquareModel && (panel->enableCandySquareDebug || panel->enablePropellerTargetDebug);
  debugCanvasObject->SetActive(isShown);
  if (!isShown) return;
  const MyBoardItemSquareModel& square = *itemSquareModel;
  // If both switches are on, the marks win and the score stays hidden.
  const bool marks = panel->enableCandySquareDebug;
  // `marks` comes first in these conditions, so in score mode the managers behind them aren't
  // asked at all.
  lockItemImage->SetActive(marks && MyBoardManager::Instance->IsLocked(square.pos));
  containerItemImage->SetActive(marks && !square.IsEmpty());
  dropItemImage->SetActive(marks && square.HasDropItem());
  // This mark is inverted: it appears while the square is not stable.
  stabilityItemImage->SetActive(marks && !Match3BoardGravityController::Instance->CheckIsStable(square.pos));
  mergeLockItemImage->SetActive(marks && MyPowerBoostHandler::Instance->HasMergeLock(square.pos));
  PropellerTargetScoreText->Object().SetActive(!marks);
  if (!marks) PropellerTargetScoreText->SetPlain(Concat(PropellerConsumer::GetTargetScoreForSquare(square, false)));
}

void MyBoardItemSquareDebugView::OnDisabled() {
  if (debugCanvasObject) debugCanvasObject->SetActive(false);
}
