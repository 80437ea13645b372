#pragma once

#include "game/meta/cutscenes/pages/StoryPagePopup.h"

// Shows a letter that comes out of its envelope, or both sides of a torn scrap of paper.
class LetterPopup final : public StoryPagePopup {
 public:
  static void Describe(Description<LetterPopup>& type);

 private:
  // The widgets of one of the two layouts: the letter's or the scrap's.
  struct Sheet {
    static void Describe(Description<Sheet>& type);

    Ref<GameObject> root;
    Ref<Text> Letter_Text1;
    // Null in the scrap's layout.
    Ref<Text> Letter_Text2;
    Ref<Text> Letter_TitleText;
    Ref<Text> Letter_Subject;
    Ref<Image> LetterImage;
  };

  void Fill(const NewspaperData& page) override;
  void ShowBack(const NewspaperData& page);

  Sheet letter;
  Sheet scrap;
  Ref<Image> scrapBack;
  Ref<Image> lipstick;
};
