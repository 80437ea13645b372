/*
 * Shows a balloon pillar as a row of segments and finds the segment that a hit belongs to.
 * OnCreated collects the segments of the template, Initialize places them and notes those that
 * have a square, and AnimateDecrease looks up the hit one by its square. The callbacks it gives to
 * the segment capture local variables by reference, so they must be called before AnimateDecrease
 * returns, as DecreaseDurability does.
 */
#include "game/board/blocks/lines/DynamicBalloonBlockSizeChanger.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/lines/PillerSquareItem.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"

REGISTER(DynamicBalloonBlockSizeChanger);

void DynamicBalloonBlockSizeChanger::Describe(Description<DynamicBalloonBlockSizeChanger>& type) {
  type.Base<DirectedLine>().Call("TestInit", &DynamicBalloonBlockSizeChanger::TestInit);
}

void DynamicBalloonBlockSizeChanger::OnCreated() {
  for (PillerSquareItem* const segment : RotationRoot->GetBelow<PillerSquareItem>(true)) AllData.emplace_back(segment);
}

void DynamicBalloonBlockSizeChanger::Initialize(int CutterLength, BlockDirection direction,
                                                const BlockLine* SquareTemplateItem) {
  Direction = direction;
  RotateToDirection(direction);
  AllRunningData.clear();
  // The squares of the line take precedence over `CutterLength`. A line without squares hides all
  // segments.
  const int length = SquareTemplateItem ? int(SquareTemplateItem->templatePositions.size()) : CutterLength;
  for (int i = 0; i < std::ssize(AllData); ++i) {
    GameObject& segment = AllData[i]->Object();
    segment.SetLocalPosition({0, float(i), 0});
    segment.SetActive(i < length);
    if (i >= length || !SquareTemplateItem) continue;
    AllData[i]->SetPillerSquare(SquareTemplateItem->templatePositions[i]);
    AllRunningData.push_back(AllData[i]);
  }
}

void DynamicBalloonBlockSizeChanger::AnimateDecrease(SquarePos Square, const Callback<bool>& Isdecreased) {
  const auto found = std::ranges::find_if(AllRunningData, [&](const auto& item) { return item->Square == Square; });
  // For a square without a segment, `Isdecreased` is not called at all.
  if (found == AllRunningData.end()) return;
  const bool isTop = found + 1 == AllRunningData.end();
  const auto onRemoved = [&](bool removed) {
    // False also arrives here after a hit has been passed on. The inner call has then already
    // reported for the far end.
    if (!removed) return;
    CandyAudioPoolManager::Play(Match3BoardSoundEnums::PillerBalloonRopeBreak);
    Isdecreased(isTop);
  };
  // The far segment is allowed to lose its last layer, so it does not pass the hit on again. This
  // recursion is therefore at most one call deep.
  const auto passOn = [&] { AnimateDecrease(AllRunningData.back()->Square, Isdecreased); };
  CandyAudioPoolManager::Play(Match3BoardSoundEnums::PillerBalloonDecrease);
  (*found)->DecreaseDurability({this, onRemoved}, isTop, {this, passOn});
}

PillerSquareItem* DynamicBalloonBlockSizeChanger::GetTopSquareWithGreaterLayer() const {
  // Searches from the far end. With 1, 1 and 3 layers, counted from the base, it finds the second
  // segment.
  const auto found = std::find_if(AllRunningData.rbegin(), AllRunningData.rend(),
                                  [](const auto& segment) { return segment->IsAtLastStage(); });
  return found == AllRunningData.rend() ? nullptr : found->Get();
}
