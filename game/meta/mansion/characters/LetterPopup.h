#pragma once

#include "game/meta/cutscenes/pages/StoryPagePopup.h"

// A letter that comes out of its envelope, or a torn scrap with what is written on its back.
class LetterPopup final : public StoryPagePopup {
 public:
  static void Describe(Description<LetterPopup>& type);

 private:
  // One of the template's two arrangements.
  struct Sheet {
    static void Describe(Description<Sheet>& type);

    Ref<GameObject> root;
    Ref<Text> Letter_Text1;
    // None where it is a picture.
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
