/*
 * Puts one page's pictures and texts into the widgets of the newspaper popup. The base class calls
 * Fill while the popup opens, before the claim button reacts, and its helpers hide each of these
 * widgets that would be empty.
 */
#include "game/meta/cutscenes/pages/NewspaperPopup.h"

#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/unlocks/RewardPackManager.h"

REGISTER(NewspaperPopup);

void NewspaperPopup::Describe(Description<NewspaperPopup>& type) {
  type.Base<StoryPagePopup>()
      .Inject(&NewspaperPopup::_rewardPackManager)
      .Field("mainContentImage", &NewspaperPopup::mainContentImage)
      .Field("ContentImage", &NewspaperPopup::ContentImage)
      .Field("TitleLabel", &NewspaperPopup::TitleLabel)
      .Field("ContentLabel", &NewspaperPopup::ContentLabel)
      .Field("secondLabel", &NewspaperPopup::secondLabel)
      .Field("writerLabel", &NewspaperPopup::writerLabel);
}

void NewspaperPopup::Fill(const NewspaperData& page) {
  // If there is no such pack, `_rewards` stays as it was, which is empty when the popup is first
  // filled.
  if (const RewardPack* const pack = _rewardPackManager->Get("Newspaper-DailyDrift")) _rewards = pack->Rewards;
  ShowPicture(*mainContentImage, "_sources/textures/newspapersprites/", page.SpriteName);
  // This picture comes from the page's thumbnail, not from its own SpriteName, and from another
  // folder.
  ShowPicture(*ContentImage, "CharacterImages/", page.Thumbnail.SpriteName);
  ShowTerm(*TitleLabel, page.Title);
  ShowTerm(*ContentLabel, page.Text);
  ShowTerm(*secondLabel, page.Text2);
  ShowTerm(*writerLabel, page.LetterWriter);
}
