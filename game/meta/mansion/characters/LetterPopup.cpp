/*
 * Fills the popup from one page's data, using one of two sets of widgets. A page with a
 * `SpriteName` goes into the scrap set and also gets a back side with a picture of handwriting;
 * other pages go into the letter set. The chosen set gets its texts and its front picture first,
 * and then its root is turned on and the other one turned off.
 */
#include "game/meta/mansion/characters/LetterPopup.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/shell/localisation/MyLocalizationManager.h"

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
      .Field("scrapBack", &LetterPopup::scrapBack)
      .Field("lipstick", &LetterPopup::lipstick);
}

void LetterPopup::Fill(const NewspaperData& page) {
  const bool isScrap = !page.SpriteName.empty();
  const Sheet& sheet = isScrap ? scrap : letter;
  ShowTerm(*sheet.Letter_TitleText, page.Title);
  ShowTerm(*sheet.Letter_Text1, page.Text);
  if (sheet.Letter_Text2) ShowTerm(*sheet.Letter_Text2, page.Text2);
  ShowTerm(*sheet.Letter_Subject, page.Subject);
  ShowPicture(*sheet.LetterImage, "CharacterImages/", page.Thumbnail.SpriteName);
  if (isScrap) ShowBack(page);
  // Both roots are set each time, so a popup that has shown a scrap can show a letter next.
  letter.root->SetActive(!isScrap);
  scrap.root->SetActive(isScrap);
}

// Shows the back of the scrap, on which somebody has written in lipstick. The writing is a picture, and languages can
// have their own; the default is the English one. The picture's pivot marks the middle of the paper.
void LetterPopup::ShowBack(const NewspaperData& page) {
  ShowPicture(*scrapBack, "_sources/textures/newspapersprites/", page.SpriteName);
  // Keeps what follows the last slash: "notes/scrap3" gives "scrap3". Without a slash, `rfind`
  // returns `npos`, and adding 1 wraps it to 0, so the whole name is kept.
  const std::string piece = page.SpriteName.substr(page.SpriteName.rfind('/') + 1);
  for (const std::string& language : {MyLocalizationManager::GetActiveLanguageCode(), std::string("en")}) {
    // The sprite is set before it is checked. If neither language has the picture, the image ends
    // up without a sprite and the position below isn't changed.
    lipstick->SetSprite(Assets::Load<Sprite>(Concat("lipstick/", language, "/", piece)));
    if (lipstick->GetSprite()) break;
  }
  lipstick->SetNativeSize();
  if (const SpritePtr& writing = lipstick->GetSprite()) {
    // Moves the object by the distance from the pivot to the picture's centre. A pivot of (0.25,
    // 0.5) and a size of 200 x 100 give the position (50, 0); a centred pivot gives (0, 0).
    lipstick->Object().SetLocalPosition((Vec2(0.5f, 0.5f) - writing->pivot) * writing->size);
  }
}
