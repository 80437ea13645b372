#include "game/shell/widgets/VerticleRecyclableScrollView.h"

#include "engine/objects/Log.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"

namespace {

float WidthOf(const std::vector<Ref<Rect>>& rects) {
  float width = 0;
  for (const Ref<Rect>& rect : rects) width += rect ? rect->Width() : 0;
  return width;
}

float WorldX(const Rect& rect) {
  Layout::SettleNow(rect);
  return rect.Object().Position().x;
}

}  // namespace

void VerticleRecyclableScrollView::Describe(Description<VerticleRecyclableScrollView>& type) {
  type.Field("scrollViewViewportTranform", &VerticleRecyclableScrollView::scrollViewViewportTranform)
      .Field("scrollViewContentTranform", &VerticleRecyclableScrollView::scrollViewContentTranform)
      .Field("targetUICellTemplate", &VerticleRecyclableScrollView::targetUICellTemplate)
      .Field("numberOfWorkingInstances", &VerticleRecyclableScrollView::numberOfWorkingInstances)
      .Field("topMostPositionReference", &VerticleRecyclableScrollView::topMostPositionReference)
      .Field("bottomMostPositionReference", &VerticleRecyclableScrollView::bottomMostPositionReference)
      .Field("topObjects", &VerticleRecyclableScrollView::topObjects)
      .Field("extraObjectsToConsiderInHeight", &VerticleRecyclableScrollView::extraObjectsToConsiderInHeight)
      .Field("topPadding", &VerticleRecyclableScrollView::topPadding)
      .Field("bottomPadding", &VerticleRecyclableScrollView::bottomPadding)
      .Field("spacing", &VerticleRecyclableScrollView::spacing)
      .Field("scrollViewOfRect", &VerticleRecyclableScrollView::scrollViewOfRect);
}

void VerticleRecyclableScrollView::OnEnabled() {
  isViewInitialized = false;
  InitializeScrollView();
  isViewInitialized = true;
}

void VerticleRecyclableScrollView::InitializeScrollView() {
  while (std::ssize(cells) < numberOfWorkingInstances) {
    cells.emplace_back(targetUICellTemplate->Spawn<Rect>(&scrollViewContentTranform->Object()));
    cellSize = cells.back()->Size();
  }
  if (!scrollViewOfRect) scrollViewOfRect = Object().Get<Scroll>();
  scrollViewOfRect->OnChanged.Remove(this, &VerticleRecyclableScrollView::OnScrolled);
  scrollViewOfRect->OnChanged.AddWhileEnabled(this, &VerticleRecyclableScrollView::OnScrolled);
  SetViewHeight();
  InitializeScrollStartPosition();
}

void VerticleRecyclableScrollView::InitializeScrollStartPosition() {
  Log::Info("Initialize");
  scrollViewOfRect->SetHorizontal(0);
  cellViewRange = {0, std::min(numberOfWorkingInstances, GetListCount()) - 1};
  const float start = topPadding + WidthOf(topObjects);
  for (int i = 0; i <= cellViewRange.y; ++i) Show(*cells[i], i, start + float(i) * (GetCellHeight() + spacing));
}

void VerticleRecyclableScrollView::SetViewHeight() {
  const int count = GetListCount();
  const float items = GetCellHeight() * float(count) + spacing * float(std::max(count - 1, 0));
  scrollViewContentTranform->SetWidth(topPadding + items + bottomPadding + WidthOf(extraObjectsToConsiderInHeight));
}

void VerticleRecyclableScrollView::CheckForListRecycle() {
  if (cells.empty()) return;
  // Move cells in one direction only. If the cells reach past both markers, they would otherwise go back and forth for
  // ever.
  bool movedOn = false;
  while (RecycleFirst()) movedOn = true;
  while (!movedOn && RecycleLast()) continue;
}

void VerticleRecyclableScrollView::OnScrolled() {
  if (isViewInitialized) CheckForListRecycle();
}

bool VerticleRecyclableScrollView::RecycleFirst() {
  if (cellViewRange.y >= GetListCount() - 1 || WorldX(*cells.front()) >= WorldX(*topMostPositionReference))
    return false;
  const float x = cells.back()->AnchoredPosition().x + spacing + GetCellHeight();
  cells.push_back(cells.front());
  cells.pop_front();
  ++cellViewRange.x;
  Show(*cells.back(), ++cellViewRange.y, x);
  return true;
}

bool VerticleRecyclableScrollView::RecycleLast() {
  if (cellViewRange.x <= 0 || WorldX(*cells.back()) <= WorldX(*bottomMostPositionReference)) return false;
  const float x = cells.front()->AnchoredPosition().x - spacing - GetCellHeight();
  cells.push_front(cells.back());
  cells.pop_back();
  --cellViewRange.y;
  Show(*cells.front(), --cellViewRange.x, x);
  return true;
}

void VerticleRecyclableScrollView::Show(Rect& cell, int index, float x) {
  SetCell(cell, index);
  cell.SetAnchoredPosition({x, cell.AnchoredPosition().y});
}
