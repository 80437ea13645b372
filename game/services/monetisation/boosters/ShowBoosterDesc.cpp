#include "game/services/monetisation/boosters/ShowBoosterDesc.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"

REGISTER(ShowBoosterDesc);

void ShowBoosterDesc::Describe(Description<ShowBoosterDesc>& type) {
  using Self = ShowBoosterDesc;
  type.Field("fadeImage", &Self::fadeImage)
      .Field("background", &Self::background)
      .Field("canvasGroup", &Self::canvasGroup)
      .Field("boosterImage", &Self::boosterImage)
      .Field("nameText", &Self::nameText)
      .Field("descriptionText", &Self::descriptionText)
      .Field("particles", &Self::particles);
}

void ShowBoosterDesc::OnEnabled() {
  ShowDescription.AddWhileEnabled(this, &ShowBoosterDesc::ShowDescriptions);
  HideDescription.AddWhileEnabled(this, &ShowBoosterDesc::HideDescriptions);
}

void ShowBoosterDesc::ShowDescriptions(Match3BoosterType booster) {
  boosterImage->SetSprite(BoosterInfoData::Get().GetSprite_Regular(booster));
  BoosterInfoData::Explain(booster, *nameText, *descriptionText);
  canvasGroup->Object().Parent()->SetActive(true);
  FadeTo(true);
}

void ShowBoosterDesc::FadeTo(bool shown) {
  for (const Ref<GameObject>& particle : particles) particle->SetActive(shown);
  GameObject& parts = *canvasGroup->Object().Parent();
  if (!parts.IsActive()) return;
  const float shade = shown ? 0.5f : 0;
  fade.Kill();
  fade = Tween::Sequence(this)
             .Append(Tween::Fade(fadeImage, shade, 0.2f))
             .Join(Tween::Fade(background, shade, 0.2f))
             .Join(Tween::Fade(canvasGroup, shown ? 1 : 0, 0.1f))
             .OnComplete([&parts, shown] { parts.SetActive(shown); });
}
