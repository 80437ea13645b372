/*
 * Loads the booster table from the content and looks boosters up in it. Get returns a copy of the
 * loaded table, and the getters for single values go through Of.
 */
#include "game/services/monetisation/boosters/BoosterInfoData.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Text.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/Match3BoosterType.h"

CHECK_CONTENT("collections/BoosterInfo", BoosterInfoData);

void BoosterInfo::Describe(Description<BoosterInfo>& type) {
  using Self = BoosterInfo;
  type.Field("boosterType", &Self::boosterType)
      .Field("price", &Self::price)
      .Field("buyableAmount", &Self::buyableAmount)
      .Field("regularImage", &Self::regularImage)
      .Field("whiteStrokeImage", &Self::whiteStrokeImage);
}

void BoosterInfoData::Describe(Description<BoosterInfoData>& type) {
  type.Field("m_boostersInfo", &BoosterInfoData::m_boostersInfo);
}

BoosterInfoData BoosterInfoData::Get() { return *Assets::Load<BoosterInfoData>("collections/BoosterInfo"); }

void BoosterInfoData::Explain(Match3BoosterType booster, Text& title, Text& info) {
  // Both keys are a prefix plus the enumerator's name, so renaming a Match3BoosterType value also
  // changes the terms it needs.
  title.SetTerm(Concat(GlobalVariable::boosterClaimPopupTitleTextKey, EnumName(booster)));
  info.SetTerm(Concat(GlobalVariable::boosterClaimPopupInfoTextKey, EnumName(booster)));
}

BoosterInfo BoosterInfoData::Of(Match3BoosterType booster) const {
  const auto found = std::ranges::find(m_boostersInfo, booster, &BoosterInfo::boosterType);
  // The first match wins if a booster is listed twice. A missing one gets a default entry instead
  // of an error.
  return found == m_boostersInfo.end() ? BoosterInfo() : *found;
}
