/*
 * Fills a grid with one cell per team sticker, keeps one cell marked, and on confirmation hands
 * its index to a callback or, without one, to the team chat panel. A tap on a cell goes through
 * SelectClick, which moves the mark and stores the index. The confirm button reads that stored
 * index, not the cells. Show drops any callback, so a caller must set its own after the popup has
 * opened.
 */
#include "game/social/chat/screen/ChooseStickerPopup.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Scroll.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/chat/screen/ChatTeamPanel.h"

REGISTER(Emoji);
REGISTER(ChooseStickerPopup);

namespace {

constexpr float kSecondsBeforeSelection = 0.1f;

PerApp<int> lastSticker;

}  // namespace

void Emoji::Describe(Description<Emoji>& type) {
  type.Field("image", &Emoji::image).Field("select", &Emoji::select).Call("OnClick", &Emoji::OnClick);
}

void Emoji::SetImg(int place, SpritePtr badgeSprite) {
  index = place;
  image->SetSprite(std::move(badgeSprite));
  DeSelect();
}

void Emoji::OnClick() { ChooseStickerPopup::THIS->SelectClick(index); }

int& ChooseStickerPopup::SelectedIndex() { return *lastSticker; }

void ChooseStickerPopup::Describe(Description<ChooseStickerPopup>& type) {
  type.Base<PopupView>()
      .Field("Emojiprefab", &ChooseStickerPopup::Emojiprefab)
      .Field("Content", &ChooseStickerPopup::Content)
      .Field("scrollView", &ChooseStickerPopup::scrollView)
      .Call("OnSelectEmojiClick", &ChooseStickerPopup::OnSelectEmojiClick);
}

void ChooseStickerPopup::OnEnabled() {
  PopupView::OnEnabled();
  Show();
}

void ChooseStickerPopup::Show() {
  // Without this, a callback set for an earlier opening would still receive the sticker meant for
  // the team chat.
  actionToCallOnEmojiSelect = {};
  PopupView::Show();
  GenerateEmojis();
  Tween::After(this, kSecondsBeforeSelection, [this] { SelectClick(SelectedIndex()); });
}

void ChooseStickerPopup::GenerateEmojis() {
  if (!APIHandler::THIS) return;
  const std::vector<SpritePtr>& stickers = APIHandler::THIS->teamModuleScriptable->EmojiList;
  // Cells of an earlier opening are kept while the counts agree. Otherwise all of them are built
  // anew.
  if (EmojiList.size() == stickers.size()) return;
  FlusData();
  for (const SpritePtr& sticker : stickers) {
    Emoji* const cell = Emojiprefab->Spawn(Content).Get<Emoji>();
    // The list's size before push_back is the new cell's index: the first cell becomes "sticker0"
    // with index 0.
    cell->Object().SetName(Concat("sticker", EmojiList.size()));
    cell->SetImg(int(EmojiList.size()), sticker);
    EmojiList.push_back(cell);
  }
}

void ChooseStickerPopup::FlusData() {
  // The exchange empties the member first, so the list no longer holds cells that are being
  // destroyed.
  for (const Ref<Emoji>& cell : std::exchange(EmojiList, {})) cell->Object().Destroy();
}

void ChooseStickerPopup::SetScroll() { Tween::ScrollTo(scrollView, {1, 1}, animationduration); }

// Visits every cell, so that the old mark goes away as the new one appears. The stored index
// changes only if a cell has the given index.
void ChooseStickerPopup::SelectClick(int index) {
  for (const Ref<Emoji>& cell : EmojiList) {
    if (cell->index != index) {
      cell->DeSelect();
      continue;
    }
    cell->Select();
    SelectedIndex() = index;
  }
}

void ChooseStickerPopup::OnSelectEmojiClick() {
  if (GamePopup::IsClosing() || !ChatChecks::IsOnlineElseSay()) return;
  // Taken before CloseClick, so that the choice still reaches its receiver whatever closing does
  // to the member.
  const Callback<int> action = actionToCallOnEmojiSelect;
  CloseClick();
  if (action) return action(SelectedIndex());
  if (ChatTeamPanel::THIS) ChatTeamPanel::THIS->SelectedEmojiSticker(SelectedIndex());
}
