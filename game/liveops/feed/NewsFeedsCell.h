#pragma once

#include "engine/objects/Component.h"

class Button;
class Image;
class NewsFeedEventBtnState;
class Text;
struct NewsFeedCellData;

enum class NewsFeedCellState { Collect, Go };

// An event's row in the inbox.
class NewsFeedsCell final : public Component {
 public:
  static void Describe(Description<NewsFeedsCell>& type);

  void SetData(const NewsFeedCellData& celldata, NewsFeedCellState state);
  void Click();

 private:
  Ref<Image> Icon;
  Ref<Text> NameText;
  Ref<Text> DescriptionText;
  Ref<::Button> Button;
  Ref<Image> card;
  Ref<Text> BtnText;
  NewsFeedCellState cellState = NewsFeedCellState::Go;
  Ref<NewsFeedEventBtnState> btnScript;
};
