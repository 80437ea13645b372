#include "game/meta/mansion/characters/LetterPopup.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(LetterPopup);

void LetterPopup::Sheet::Describe(Description<Sheet>& type) {
  type.Field("root", &Sheet::root)
      .Field("Letter_Text1", &Sheet::Letter_Text1)
      .Field("Letter_Text2", &Sheet::Letter_Text2)
      .Field("Letter_TitleText", &Sheet::Letter_TitleText)
      .Field("Letter_Subject", &Sheet::Letter_Subject)
      .Field("LetterImage", &Sheet::LetterImage);
}

void LetterPopup::Describe(Description<LetterPopup>& type) {
  type.Base<StoryPagePopup>()
      .Field("letter", &LetterPopup::letter)
      .Field("scrap", &LetterPopup::scrap)
      .Field("scrapBack", &LetterPopup::scrapBack);
}

void LetterPopup::Fill(const NewspaperData& page) {
  const bool isScrap = !page.SpriteName.empty();
  const Sheet& sheet = isScrap ? scrap : letter;
  ShowTerm(*sheet.Letter_TitleText, page.Title);
  ShowTerm(*sheet.Letter_Text1, page.Text);
  ShowTerm(*sheet.Letter_Text2, page.Text2);
  ShowTerm(*sheet.Letter_Subject, page.Subject);
  ShowPicture(*sheet.LetterImage, "CharacterImages/", page.Thumbnail.SpriteName);
  if (isScrap) ShowBack(page);
  letter.root->SetActive(!isScrap);
  scrap.root->SetActive(isScrap);
}

// The pivot of a back is where a torn piece has most room for words.
void LetterPopup::ShowBack(const NewspaperData& page) {
  ShowPicture(*scrapBack, "_sources/textures/newspapersprites/", page.SpriteName);
  const SpritePtr& back = scrapBack->GetSprite();
  if (back) scrap.Letter_Text2->Object().SetLocalPosition((back->pivot - Vec2(0.5f, 0.5f)) * back->size);
}
