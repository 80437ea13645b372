/*
 * Moves a row of buttons between their recorded places and hidePos.x, each starting slightly after
 * the one before. OnEnabled records the places, and Slide uses them for both directions.
 */
#include "game/hud/shelf/HudHideShowMove_Buttons.h"

#include "engine/objects/Description.h"
#include "engine/ui/Rect.h"

REGISTER(HudHideShowMove_Buttons);

namespace {

constexpr float kButtonSeconds = 0.1f;
constexpr float kButtonGap = 0.05f;

}  // namespace

void HudHideShowMove_Buttons::Describe(Description<HudHideShowMove_Buttons>& type) {
  type.Base<HudHideShowMove>()
      .Field("m_buttons", &HudHideShowMove_Buttons::m_buttons)
      .Field("m_customEase_In", &HudHideShowMove_Buttons::m_customEase_In)
      .Field("m_customEase_Out", &HudHideShowMove_Buttons::m_customEase_Out);
}

// The places that the buttons have now become the targets of Show. They are stored in the order of
// m_buttons, because Slide pairs the two lists by index.
void HudHideShowMove_Buttons::OnEnabled() {
  m_showPosition.clear();
  for (const Ref<Rect>& button : m_buttons) m_showPosition.push_back(button->AnchoredPosition());
}

void HudHideShowMove_Buttons::Slide(bool in) {
  CommonTween.Kill();
  CommonTween = Tween::Sequence(this).SetUnscaled();
  for (size_t i = 0; i < m_showPosition.size(); ++i) {
    const Tween step = Tween::MoveAnchoredX(m_buttons[i], in ? m_showPosition[i].x : hidePos.x, kButtonSeconds);
    // The steps overlap: three buttons start at 0, 0.05 and 0.1 seconds, and the last arrives at
    // 0.2.
    CommonTween.Insert(float(i) * kButtonGap, step.SetEase(in ? m_customEase_In : m_customEase_Out));
  }
}
