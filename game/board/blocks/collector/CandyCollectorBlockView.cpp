/*
 * Lays out a collector of any size around its middle. SetView derives this middle from width and
 * height, places the frame, hit area and pictures there, and chooses between the stacked and the
 * row layout. RefreshAmount writes the number into both layouts, while PicturePosition depends on
 * which one SetView made active.
 */
#include "game/board/blocks/collector/CandyCollectorBlockView.h"

#include <algorithm>

#include "engine/draw/SpriteView.h"
#include "engine/input/HitArea.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/board/blocks/collector/CandyCollectorBlockBordersView.h"
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"

REGISTER(CandyCollectorBlockTargetView);
REGISTER(CandyCollectorBlockView);

namespace {

// The stacked layout is drawn for 2 x 2 squares. For fewer columns or rows it is scaled down: its scale is at most the
// number of columns or rows times these values.
constexpr float kScalePerColumn = 0.62f;
constexpr float kScalePerRow = 0.5f;

}  // namespace

void CandyCollectorBlockTargetView::Describe(Description<CandyCollectorBlockTargetView>& type) {
  type.Field("spriteRenderer", &CandyCollectorBlockTargetView::spriteRenderer);
}

void CandyCollectorBlockTargetView::SetView(Match3TargetItemEnum targetType) {
  if (!spriteRenderer) spriteRenderer = Object().Get<SpriteView>();
  const SpritePtr picture = Match3TargetItemsImages::Of(targetType);
  if (!spriteRenderer || !picture) return;
  // Drops the size set by an earlier call, so that Size() below measures the new picture and not
  // the old fixed size.
  spriteRenderer->SetSize(std::nullopt);
  spriteRenderer->SetSprite(picture);
  const Vec2 size = spriteRenderer->Size();
  // Makes the longer side 1 and keeps the proportions: 1.5 x 3 becomes 0.5 x 1.
  spriteRenderer->SetSize(size / std::max(size.x, size.y));
}

void CandyCollectorBlockView::Describe(Description<CandyCollectorBlockView>& type) {
  using Self = CandyCollectorBlockView;
  type.Base<LayeredBlockView>()
      .Field("bordersView", &Self::bordersView)
      .Field("targetBase", &Self::targetBase)
      .Field("stackedLayout", &Self::stackedLayout)
      .Field("rowLayout", &Self::rowLayout)
      .Field("targetView", &Self::targetView)
      .Field("targetView2", &Self::targetView2)
      .Field("amountText", &Self::amountText)
      .Field("amountText2", &Self::amountText2)
      .Field("collider", &Self::collider);
}

void CandyCollectorBlockView::SetView(int width, int height, Match3TargetItemEnum targetType) {
  const Vec2 size{float(width), float(height)};
  // The main square is the top left one and lies at the origin, so the middle is to the right of
  // it and below. A block of 3 x 2 gives X = 1 and Y = -0.5; a single square gives 0 for both.
  X = size.x * 0.5f - 0.5f;
  Y = -(size.y * 0.5f - 0.5f);
  collider->SetOffset({X, Y});
  collider->SetBox(size);
  targetBase->SetLocalPosition({X, Y, 0});
  bordersView->Set(width, height);
  // Uses X and Y, so it must come after they are set.
  SetCustomView();

  // A single square uses the stacked layout, and so does a row if the template has no `rowLayout`.
  const bool isRow = rowLayout && height == 1 && width > 1;
  if (rowLayout) rowLayout->SetActive(isRow);
  stackedLayout->SetActive(!isRow);
  // The tightest limit wins: 2 x 2 gives 1, 1 x 2 gives 0.62, and 3 x 1 without a row layout gives
  // 0.5.
  stackedLayout->SetLocalScale(std::min({1.0f, size.x * kScalePerColumn, size.y * kScalePerRow}));
  targetView->SetView(targetType);
  if (targetView2) targetView2->SetView(targetType);
}

void CandyCollectorBlockView::SetCustomView() { bordersView->Object().SetLocalPosition({X, Y, 0}); }

void CandyCollectorBlockView::RefreshAmount(int amount) {
  amountText->SetText(std::to_string(amount));
  if (amountText2) amountText2->SetText(std::to_string(amount));
}

Vec3 CandyCollectorBlockView::PicturePosition() const {
  // A template with a `rowLayout` also needs `targetView2`, which is used here without a check.
  return (stackedLayout->IsActive() ? targetView : targetView2)->Object().Position();
}
