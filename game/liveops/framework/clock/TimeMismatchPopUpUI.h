#pragma once

#include "engine/objects/Component.h"

class IN_OUT_Pop;
class Text;

// The panel of the ClockTimeUpdateDetector: both times of its last calculation, and the way to the date settings.
class TimeMismatchPopUpUI final : public Component {
 public:
  static inline Ref<TimeMismatchPopUpUI> Instance;
  static void Describe(Description<TimeMismatchPopUpUI>& type);

  void OnOpenPopup();
  void OnClosePopUpCompletely();
  void OnClosePopUpAndCheckForTimeMismatch();
  void OnButtonClick_Ok();

  void OnCreated() override;

 private:
  void SetTimeReasonsText();

  Ref<IN_OUT_Pop> popUpDetector;
  Ref<IN_OUT_Pop> loadingDetectorObject;
  Ref<Text> serverTimeText;
  Ref<Text> deviceTimeText;
};
