/*
 * Connects the model of a balloon pillar with its picture. SetModel puts the controller into the
 * model and shows the line. A hit then goes from the model through Decrease to the picture and its
 * segment, and comes back through callbacks to RemoveFarSegment if the far segment is gone. The
 * picture's `AllRunningData` and the model's `templatePositions` both lose their last entry there,
 * so their far ends stay the same.
 */
#include "game/board/blocks/lines/PillerBalloonController.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/lines/DynamicBalloonBlockSizeChanger.h"
#include "game/board/blocks/lines/LineBlockModels.h"
#include "game/board/blocks/lines/PillerSquareItem.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/core/services/DebugClass.h"

REGISTER(PillerBalloonItemView);
REGISTER(PillerBalloonController);

void PillerBalloonItemView::Describe(Description<PillerBalloonItemView>& type) {
  type.Base<LayeredBlockView>()
      .Field("BlockSizeChanger", &PillerBalloonItemView::BlockSizeChanger)
      .Field("_controller", &PillerBalloonItemView::_controller);
}

void PillerBalloonItemView::SetPillerBalloonPosition(BlockDirection towards, SquarePos base, int CutterLength,
                                                     const BlockLine& TemplatesItem) {
  direction = towards;
  basePosition = base;
  BlockSizeChanger->Initialize(CutterLength, towards, &TemplatesItem);
  // Must follow Initialize, which fills the list of segments that this goes through.
  _controller->UpdateAllForTopView();
}

void PillerBalloonController::Describe(Description<PillerBalloonController>& type) {
  type.Base<SquareGroupBlockController>().Field("_View", &PillerBalloonController::_View);
}

void PillerBalloonController::SetModel(BlockModelPtr model) {
  // The cast is not checked at run time, so `model` must be a PillerBalloonBlockModel.
  PillerBalloonModel = std::static_pointer_cast<PillerBalloonBlockModel>(model);
  PillerBalloonItem& item = PillerBalloonModel->Item;
  item._PillerBalloonController = this;
  // Copied before any square is freed, because UnlockStartingSquares later needs the full line.
  TempItem = item;
  _View->SetPillerBalloonPosition(item.Direction, item.basePosition, item.PillerLength(), TempItem);
  SquareGroupBlockController::SetModel(std::move(model));
}

void PillerBalloonController::Decrease(SquarePos Impected, const Callback<bool>& IgnoreTriggers) {
  const auto Isdecreased = [&](bool removed) {
    if (removed) RemoveFarSegment(IgnoreTriggers);
  };
  // `Isdecreased` refers to the parameter `IgnoreTriggers`, so it must not be kept beyond this
  // call.
  _View->BlockSizeChanger->AnimateDecrease(Impected, {this, Isdecreased});
}

// Segments with 3, 3 and 1 layers give 7. Removed segments are no longer in the list.
int PillerBalloonController::LayersLeft() const {
  int layers = 0;
  for (const Ref<PillerSquareItem>& segment : _View->BlockSizeChanger->AllRunningData)
    layers += segment->SquareDurability;
  return layers;
}

void PillerBalloonController::RemoveFarSegment(const Callback<bool>& IgnoreTriggers) {
  auto& segments = _View->BlockSizeChanger->AllRunningData;
  segments.back()->Object().SetActive(false);
  segments.pop_back();
  // The removed segment must be out of the list first, so that the one before it is now recognised
  // as the top and changes its image.
  UpdateAllForTopView();
  FreeFarEnd(PillerBalloonModel->Item);
  // With three squares, the first two removals end here, and the third goes on to finish the
  // block.
  if (!PillerBalloonModel->Item.templatePositions.empty()) return;
  CandyAudioPoolManager::Play(Match3BoardSoundEnums::PillerBalloonDestroy);
  // The model stops accepting hits before the squares are unlocked.
  IgnoreTriggers(true);
  UnlockStartingSquares();
}

void PillerBalloonController::UpdateAllForTopView() {
  for (const Ref<PillerSquareItem>& segment : _View->BlockSizeChanger->AllRunningData) segment->UpdateTopView();
}

bool PillerBalloonController::Is_I_AM_TopSquare(const PillerSquareItem& segment) const {
  const auto& segments = _View->BlockSizeChanger->AllRunningData;
  // Compares addresses, so it asks for this very segment and not for an equal square.
  return !segments.empty() && segments.back().Get() == &segment;
}

bool PillerBalloonController::IsImpectedIsTopLayer(SquarePos square) const {
  const std::vector<SquarePos>& squares = PillerBalloonModel->Item.templatePositions;
  return !squares.empty() && squares.back() == square;
}

void PillerBalloonController::SetBlockLayerActiveForFullLayerBlast() const {
  DebugClass::DebugErrorMessage("Impected To Top Block By Rocket");
}

void PillerBalloonController::OnUseEnded() {
  SquareGroupBlockController::OnUseEnded();
  // Gives up this controller's share in the model, so that an idle controller does not keep the
  // old block alive.
  PillerBalloonModel = nullptr;
}
