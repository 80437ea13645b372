#pragma once

#include "engine/draw/Sprite.h"
#include "game/social/community/PopupView.h"

class Scroll;
class Template;

// One sticker in the popup's grid.
class Emoji final : public Component {
 public:
  static void Describe(Description<Emoji>& type);

  void SetImg(int place, SpritePtr badgeSprite);
  void Select() { select->SetActive(true); }
  void DeSelect() { select->SetActive(false); }
  void OnClick();

  int index = 0;

 private:
  Ref<Image> image;
  Ref<GameObject> select;
};

// Lets the player choose a sticker, and sends it to the team chat. For another chat, call SetActionForEmojiSelect after
// opening the popup.
class ChooseStickerPopup final : public PopupView {
 public:
  static inline Ref<ChooseStickerPopup> THIS;
  // The sticker that was chosen last. It is selected when the popup opens again.
  static int& SelectedIndex();

  static void Describe(Description<ChooseStickerPopup>& type);

  void Show() override;
  void SelectClick(int index);
  void OnSelectEmojiClick();
  void SetActionForEmojiSelect(Callback<int> action) { actionToCallOnEmojiSelect = std::move(action); }
  void SetScroll();
  void FlusData();

  void OnCreated() override { THIS = this; }
  void OnEnabled() override;

  Callback<int> actionToCallOnEmojiSelect;

 private:
  void GenerateEmojis();

  std::shared_ptr<const Template> Emojiprefab;
  Ref<GameObject> Content;
  Ref<Scroll> scrollView;
  std::vector<Ref<Emoji>> EmojiList;
};
