#include "game/hud/panels/HudHideShowMove.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"

REGISTER(HudHideShowMove);
REGISTER(HudHideShowMove_Buttons);

namespace {

constexpr float kPanelSeconds = 0.25f;
constexpr float kButtonSeconds = 0.1f;
constexpr float kButtonGap = 0.05f;
constexpr float kSamePlace = 0.01f;

}  // namespace

void HudHideShowMove::Describe(Description<HudHideShowMove>& type) {
  type.Field("m_panel", &HudHideShowMove::m_panel)
      .Field("_isLeftPanel", &HudHideShowMove::_isLeftPanel)
      .Field("showPos", &HudHideShowMove::showPos)
      .Field("hidePos", &HudHideShowMove::hidePos);
}

void HudHideShowMove::Show() {
  CompleteCommonTween();
  if (_canShow) CanvasGroupState(true);
  CommonTween = Tween::MoveAnchored(m_panel, showPos, kPanelSeconds).SetUnscaled();
}

void HudHideShowMove::Hide() {
  CompleteCommonTween();
  CommonTween = Tween::MoveAnchored(m_panel, hidePos, kPanelSeconds).SetUnscaled().OnComplete(this, [this] {
    CanvasGroupState(false);
  });
}

bool HudHideShowMove::IsHidden() const { return std::abs(m_panel->AnchoredPosition().y - hidePos.y) < kSamePlace; }

void HudHideShowMove::CanvasGroupState(bool shown) { m_panel->Object().GetOrAdd<Group>().SetShown(shown); }

void HudHideShowMove_Buttons::Describe(Description<HudHideShowMove_Buttons>& type) {
  type.Base<HudHideShowMove>()
      .Field("m_buttons", &HudHideShowMove_Buttons::m_buttons)
      .Field("m_customEase_In", &HudHideShowMove_Buttons::m_customEase_In)
      .Field("m_customEase_Out", &HudHideShowMove_Buttons::m_customEase_Out);
}

void HudHideShowMove_Buttons::OnEnabled() {
  m_showPosition.clear();
  for (const Ref<Rect>& button : m_buttons) m_showPosition.push_back(button->AnchoredPosition());
}

void HudHideShowMove_Buttons::Slide(bool in) {
  CommonTween.Kill();
  CommonTween = Tween::Sequence(this).SetUnscaled();
  for (size_t i = 0; i < m_showPosition.size(); ++i) {
    const Tween step = Tween::MoveAnchoredX(m_buttons[i], in ? m_showPosition[i].x : hidePos.x, kButtonSeconds);
    CommonTween.Insert(float(i) * kButtonGap, step.SetEase(in ? m_customEase_In : m_customEase_Out));
  }
}
