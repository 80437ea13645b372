#pragma once

#include "engine/objects/Component.h"

class Image;
class LocalizationLabelBase;
class UI_TimeSpan;
struct ExchangeDataBase;

// One reward in an InfoBalloon.
class InfoBalloonItem final : public Component {
 public:
  static void Describe(Description<InfoBalloonItem>& type);

  void Refresh(const ExchangeDataBase& exchangeData);

 private:
  Ref<::Image> Image;
  Ref<LocalizationLabelBase> Label;
  // Only formats the time. `Label` shows it.
  Ref<UI_TimeSpan> TimeSpanUI;
};
