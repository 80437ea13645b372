/*
 * Shows one reward as an icon and a localised text, both chosen by BalanceExchangeExtension. If
 * the value is a time, TimeSpanUI formats it and Label shows the result.
 */
#include "game/shell/helpers/InfoBalloonItem.h"

#include "engine/ui/Image.h"
#include "game/shell/helpers/BalanceExchangeExtension.h"
#include "game/shell/localisation/LocalizationLabelBase.h"
#include "game/shell/localisation/UI_TimeSpan.h"

REGISTER(InfoBalloonItem);

void InfoBalloonItem::Describe(Description<InfoBalloonItem>& type) {
  type.Field("Image", &InfoBalloonItem::Image)
      .Field("Label", &InfoBalloonItem::Label)
      .Field("TimeSpanUI", &InfoBalloonItem::TimeSpanUI);
}

void InfoBalloonItem::Refresh(const ExchangeDataBase& exchangeData) {
  const SpritePtr icon = BalanceExchangeExtension::GetSprite(exchangeData);
  Image->SetSprite(icon);
  // A reward without an icon would otherwise leave an empty image on the screen.
  Image->SetEnabled(icon != nullptr);
  // Must come before the label is set, because the label takes its replacement from TimeSpanUI.
  if (BalanceExchangeExtension::IsTimeSpanValue(exchangeData))
    TimeSpanUI->SetTimeSpan(TimeSpan::FromSeconds(exchangeData.Value));
  Label->SetLocalizationTextKey(BalanceExchangeExtension::GetValueAsLocalizedKey(exchangeData),
                                TimeSpanUI->LabelReplacement());
}
