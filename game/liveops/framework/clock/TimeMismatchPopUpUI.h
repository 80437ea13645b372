#pragma once

#include "engine/objects/Component.h"

class IN_OUT_Pop;
class Text;

// A panel for ClockTimeUpdateDetector. It shows the server's time and the device's, if the detector has them, and opens
// the device's date settings. When the clock is wrong, players see TimeChangedPopUp instead.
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
