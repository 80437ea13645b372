/*
 * Describes the fields of newspaper pages and converts pages to the form in which they are saved.
 * Both kinds of page go through SavedFormOf, and differ only in where their creation time comes
 * from.
 */
#include "game/meta/cutscenes/pages/Newspaper.h"

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"

namespace {

// Converts a page to the form in which it is saved. NewspaperFactory reads the time as ticks.
template <class Page>
KovrinNewspaperData SavedFormOf(const Page& page, DateTime created) {
  // The values are matched by position, so their order must follow the fields of
  // KovrinNewspaperData. The layout is saved as a plain number, so pages already saved rely on the
  // numbers of the layouts staying the same.
  return {page.Title, page.Text, page.SpriteName, int(page.Layout), Concat(created.Ticks()), page.Rewards};
}

}  // namespace

void SpritePath::Describe(Description<SpritePath>& type) {
  type.Field("AtlasName", &SpritePath::AtlasName)
      .Field("BundleName", &SpritePath::BundleName)
      .Field("SpriteName", &SpritePath::SpriteName);
}

void NewspaperData::Describe(Description<NewspaperData>& type) {
  using Self = NewspaperData;
  // Of these fields, only Layout, Title, Text, SpriteName and Rewards reach the saved form. The
  // others, such as Subject and Text2, are lost in the conversion.
  type.Field("Id", &Self::Id)
      .Field("Layout", &Self::Layout)
      .Field("Title", &Self::Title)
      .Field("Text", &Self::Text)
      .Field("IsSubjectAvailable", &Self::IsSubjectAvailable)
      .Field("Subject", &Self::Subject)
      .Field("IsText2Available", &Self::IsText2Available)
      .Field("Text2", &Self::Text2)
      .Field("IsLetterWriter", &Self::IsLetterWriter)
      .Field("LetterWriter", &Self::LetterWriter)
      .Field("SpriteName", &Self::SpriteName)
      .Field("EpisodeNo", &Self::EpisodeNo)
      .Field("Order", &Self::Order)
      .Field("Thumbnail", &Self::Thumbnail)
      .Field("Rewards", &Self::Rewards);
}

void NewspaperCollection::Describe(Description<NewspaperCollection>& type) {
  type.Field("Newspapers", &NewspaperCollection::Newspapers);
}

// This data has no creation time, so the page counts as created now. Two calls can give different
// times.
KovrinNewspaperData NewspaperData::ToFluxNewspaperData() const { return SavedFormOf(*this, GameUtilities::Now()); }

// Keeps the page's own time, so that saving it again doesn't make it look newer.
KovrinNewspaperData Newspaper::ToFluxNewspaperData() const { return SavedFormOf(*this, CreationTime); }
