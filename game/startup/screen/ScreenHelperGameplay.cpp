/*
 * Fits the level's layout to the screen whenever the component is enabled. OnEnabled tests the
 * shape of the screen and hands the result to Fit, which waits for `Waitforsetup` seconds before
 * it moves anything.
 */
#include "game/startup/screen/ScreenHelperGameplay.h"

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/time/Routine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

REGISTER(ScreenHelperGameplay);

namespace {

constexpr float kSquarestTablet = 1.2f;
constexpr float kWidestTablet = 1.7f;

}  // namespace

void ScreenHelperGameplay::Describe(Description<ScreenHelperGameplay>& type) {
  type.Field("LeftPanel", &ScreenHelperGameplay::LeftPanel)
      .Field("Match3UICanvas", &ScreenHelperGameplay::Match3UICanvas)
      .Field("Match3Roots", &ScreenHelperGameplay::Match3Roots)
      .Field("Match3RootsOffset", &ScreenHelperGameplay::Match3RootsOffset)
      .Field("LeftPanelOffset", &ScreenHelperGameplay::LeftPanelOffset)
      .Field("Match3UICanvasScaleFactor", &ScreenHelperGameplay::Match3UICanvasScaleFactor)
      .Field("Waitforsetup", &ScreenHelperGameplay::Waitforsetup);
}

bool ScreenHelperGameplay::IsIpadOrTab() {
  const Device& device = Device::Current();
  // Without a main camera, the size of the device gives the ratio. The casts prevent an integer
  // division, which would turn 2048 / 1536 into 1.
  const float aspect = Camera::Main() ? Camera::Main()->Aspect() : float(device.width) / float(device.height);
  // A 4:3 screen (about 1.33) and a 16:10 screen (1.6) count as tablets, but a 16:9 screen (about
  // 1.78) does not.
  return aspect > kSquarestTablet && aspect <= kWidestTablet;
}

void ScreenHelperGameplay::OnEnabled() { Run(Fit(IsIpadOrTab())); }

Routine ScreenHelperGameplay::Fit(bool isTablet) {
  co_await Seconds(Waitforsetup);
  if (Match3Roots) Match3Roots->SetPosition({Match3RootsOffset, 0, 0});
  if (!isTablet) co_return;
  if (LeftPanel) LeftPanel->SetAnchoredPosition({LeftPanelOffset, 0});
  if (!Match3UICanvas || Match3UICanvasScaleFactor <= 0) co_return;
  // The size times the pixels per unit is the size in pixels. For example, 1000 units of 2 pixels
  // are 2000 pixels, and a factor of 4 makes the new reference 500. The test above rules out a
  // division by zero.
  Match3UICanvas->SetReference(Match3UICanvas->Size() * Match3UICanvas->PixelsPerUnit() / Match3UICanvasScaleFactor);
}
