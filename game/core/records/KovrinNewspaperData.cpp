/*
 * Describes a newspaper page and the message that carries one.
 */
#include "game/core/records/KovrinNewspaperData.h"

#include "engine/objects/Description.h"

void KovrinNewspaperData::Describe(Description<KovrinNewspaperData>& type) {
  type.Field("tit", &KovrinNewspaperData::Title)
      .Field("tex", &KovrinNewspaperData::Text)
      .Field("spn", &KovrinNewspaperData::SpriteName)
      .Field("lyt", &KovrinNewspaperData::NewspaperLayout)
      .Field("cre", &KovrinNewspaperData::CreationTime)
      .Field("rwl", &KovrinNewspaperData::Rewards);
}

// The whole page is one nested field, "nd". The names inside it come from
// KovrinNewspaperData::Describe.
void KovrinNewspaperMessage::Describe(Description<KovrinNewspaperMessage>& type) {
  type.Field("nd", &KovrinNewspaperMessage::FluxNewspaperData);
}
