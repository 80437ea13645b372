/*
 * Connects a collector's model with its view. SetModel lays out the view for the size and wanted
 * kind, and hits then refresh the number from Durability(). AnimateDestroy hands its callbacks to
 * `removal` and checks the block's squares for matches as part of the tidying.
 */
#include "game/board/blocks/collector/CandyCollectorBlockController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/collector/CandyCollectorBlockModel.h"
#include "game/board/blocks/collector/CandyCollectorBlockView.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"

REGISTER(CandyCollectorBlockController);
REGISTER(CandyCollectorBlockAnimationComponent);

void CandyCollectorBlockController::Describe(Description<CandyCollectorBlockController>& type) {
  type.Base<SquareGroupBlockController>().Field("tweenTarget", &CandyCollectorBlockController::tweenTarget);
}

CandyCollectorBlockView& CandyCollectorBlockController::View() const {
  // The cast is unchecked: the block's template must carry a CandyCollectorBlockView.
  return static_cast<CandyCollectorBlockView&>(*SquareGroupBlockView);
}

void CandyCollectorBlockController::SetModel(BlockModelPtr model) {
  SquareGroupBlockController::SetModel(model);
  const auto& collector = static_cast<const CandyCollectorBlockModel&>(*model);
  View().SetView(collector.width, collector.heigth, collector.targetType);
  View().RefreshAmount(Durability());
  // This needs SetView to have run, because that call chooses the layout whose picture gives the
  // position.
  tweenTarget->SetPosition(View().PicturePosition());
}

void CandyCollectorBlockController::AnimateDecrease(DropItemType /*sourceType*/) {
  animator->Play("Decrease");
  View().RefreshAmount(Durability());
}

void CandyCollectorBlockController::AnimateClick() {
  if (!destroyCalled) animator->Play("Decrease");
}

void CandyCollectorBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  destroyCalled = true;
  // The main square is part of the symbol, so collectors on different squares hold under different
  // names.
  const std::string symbol = Concat("CandyCollectorDestroy", SquareGroupBlockModel->mainPosition);
  // The squares are copied into the lambda, so the later check doesn't depend on the model still
  // holding them.
  const auto checkMatches = [squares = SquareGroupBlockModel->templatePositions] {
    for (const SquarePos square : squares) Match3BoardTemplatesManager::Instance->CheckLocalMatch(square);
  };
  removal.Begin({.startFall = std::move(startFall),
                 .key = BoardAnimationTrackMaster::Instance->Hold(Object(), symbol),
                 .tidy = {this, checkMatches},
                 .onComplete = std::move(onComplete)});
  PlayRemoval("Destroy");
}
