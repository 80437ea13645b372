#include "game/liveops/harvest/HarvestRoundBlock.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(HarvestRoundBlock);

void HarvestRoundBlock::Describe(Description<HarvestRoundBlock>& type) {
  using Self = HarvestRoundBlock;
  type.Field("RoundBlockImage", &Self::RoundBlockImage)
      .Field("RoundBlockText", &Self::RoundBlockText)
      .Field("Collected", &Self::Collected)
      .Field("Current", &Self::Current)
      .Field("LockedLine", &Self::LockedLine);
}

void HarvestRoundBlock::Show(int id, int reached) {
  constexpr float kCurrentMarkerScale = 1.15f;
  RoundBlockImage->SetSprite(id < reached ? Collected : id == reached ? Current : LockedLine);
  RoundBlockText->SetText(Concat(id));
  Object().SetLocalScale(id == reached ? kCurrentMarkerScale : 1);
}

void HarvestRoundBlock::PlayRoundGreen() {
  constexpr float kFadeSeconds = 0.2f;
  Tween::Sequence(this)
      .Append(Tween::Fade(RoundBlockImage, 0, kFadeSeconds))
      .Call([this] { RoundBlockImage->SetSprite(Collected); })
      .Append(Tween::Fade(RoundBlockImage, 1, kFadeSeconds))
      .SetUnscaled();
}
