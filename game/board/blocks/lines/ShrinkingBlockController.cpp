/*
 * Runs the cuts of a block that shortens towards its base, and holds the board while a cut is
 * still at work. SetModel ties the model's line to the controller and sizes the picture.
 * DecreaseWoodCutter then counts a step and starts the slide, and the report comes back through
 * OnCutReported, which frees the far end and, after the last cut, the base. ChangePendingSteps
 * ties the board's hold to the count in pendingSteps. The two final controllers differ in what
 * they show when the block leaves.
 */
#include "game/board/blocks/lines/ShrinkingBlockController.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/lines/LineBlockModels.h"
#include "game/board/blocks/lines/ShrinkingSizeChanger.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardEffects.h"

REGISTER(WoodCutterItemView);
REGISTER(BlueCartoonItemView);
REGISTER(WoodCutterController);
REGISTER(BlueCartoonController);

namespace {

// The delays after the last cut, in seconds: until the squares are unlocked, and until the base is free.
constexpr float kUnlockDelay = 0.2f;
constexpr float kBaseDelay = 0.3f;

}  // namespace

void ShrinkingBlockView::Describe(Description<ShrinkingBlockView>& type) {
  type.Base<LayeredBlockView>().Field("BlockSizeChanger", &ShrinkingBlockView::BlockSizeChanger);
}

void ShrinkingBlockView::SetWoodCutterPosition(BlockDirection towards, SquarePos base, int length) {
  direction = towards;
  basePosition = base;
  BlockSizeChanger->Initialize(length, towards);
}

bool ShrinkingBlockView::DecreaseWoodCutter(Callback<bool> done) {
  return BlockSizeChanger->AnimateDecrease(std::move(done));
}

void ShrinkingBlockController::Describe(Description<ShrinkingBlockController>& type) {
  type.Base<SquareGroupBlockController>().Field("_View", &ShrinkingBlockController::_View);
}

void ShrinkingBlockController::SetModel(BlockModelPtr model) {
  WoodCutterModel = std::static_pointer_cast<ShrinkingBlockModel>(model);
  ShrinkingLine& line = WoodCutterModel->Item;
  line._WoodCutterController = this;
  TempItem = line;
  _View->SetWoodCutterPosition(line.Direction, line.basePosition, int(line.templatePositions.size()));
  // The pointer is moved away only here, because the cast above still reads it.
  SquareGroupBlockController::SetModel(std::move(model));
}

void ShrinkingBlockController::DecreaseWoodCutter(Callback<bool> done) {
  const auto onReport = [this, done](bool finished) {
    OnCutReported(finished);
    done(finished);
  };
  // The step is counted before the view is asked, because a length without a row in `AllData`
  // reports within this very call, and the far end would then be freed while the board is not
  // held. A refused cut takes its step back.
  ChangePendingSteps(1);
  if (!_View->DecreaseWoodCutter({this, onReport})) ChangePendingSteps(-1);
}

void ShrinkingBlockController::OnCutReported(bool finished) {
  ShrinkingLine& line = WoodCutterModel->Item;
  FreeFarEnd(line);
  // An ordinary cut is over here. The last one keeps its step until the base is free, so the board
  // stays held through both delays.
  if (!finished) return ChangePendingSteps(-1);
  Tween::After(this, kUnlockDelay, [this] { UnlockStartingSquares(); });
  Tween::After(this, kBaseDelay, [this, &line] {
    FreeBase(line);
    // If `AllData` of the picture has no row for a length, the last cut comes too early. No further cut frees the
    // squares that are left, so free them here.
    while (pendingSteps == 1 && !line.templatePositions.empty()) FreeBase(line);
    ChangePendingSteps(-1);
  });
}

void ShrinkingBlockController::ChangePendingSteps(int by) {
  // Hold is taken on the way from 0 to 1 and released on the way from 1 to 0. Overlapping cuts,
  // with counts such as 1, 2, 1, 0, share one hold.
  if (pendingSteps == 0) busy = BoardAnimationTrackMaster::Instance->Hold(Object(), "Shrink");
  pendingSteps += by;
  if (pendingSteps == 0) busy.Release();
}

void ShrinkingBlockController::ShowLeaving() { BoardEffects::Play(leavingEffect, Object().Position()); }

void ShrinkingBlockController::OnUseEnded() {
  SquareGroupBlockController::OnUseEnded();
  WoodCutterModel = nullptr;
  pendingSteps = 0;
}

void WoodCutterController::Describe(Description<WoodCutterController>& type) {
  type.Base<ShrinkingBlockController>().Field("ParticlesToPlayDestroy", &WoodCutterController::leavingEffect);
}

void BlueCartoonController::Describe(Description<BlueCartoonController>& type) {
  type.Base<ShrinkingBlockController>()
      .Field("DestroyParticle", &BlueCartoonController::leavingEffect)
      .Field("LastNonTargetMovingClone", &BlueCartoonController::LastNonTargetMovingClone)
      .Call("GenerateClone", &BlueCartoonController::GenerateClone);
}

void BlueCartoonController::GenerateClone() {
  BoardEffects::Play(LastNonTargetMovingClone, Object().Position(), Object().Angle());
}

void BlueCartoonController::ShowLeaving() {
  ShrinkingBlockController::ShowLeaving();
  // The picture is hidden before the clone appears, so that the creature is not seen twice.
  _View->BlockSizeChanger->RotationRoot->SetActive(false);
  GenerateClone();
}
