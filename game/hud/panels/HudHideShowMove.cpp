/*
 * Slides a panel between two anchored positions and switches its visibility at the ends. Show and
 * Hide share CommonTween, and each completes the running tween before it starts its own.
 */
#include "game/hud/panels/HudHideShowMove.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"

REGISTER(HudHideShowMove);

namespace {

constexpr float kPanelSeconds = 0.25f;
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
  // This must come after the earlier tween is completed: a Hide callback that ran later would make
  // the panel invisible again while it slides in.
  if (_canShow) CanvasGroupState(true);
  CommonTween = Tween::MoveAnchored(m_panel, showPos, kPanelSeconds).SetUnscaled();
}

void HudHideShowMove::Hide() {
  CompleteCommonTween();
  // The panel becomes invisible only after the slide, so that its way out can be seen.
  CommonTween = Tween::MoveAnchored(m_panel, hidePos, kPanelSeconds).SetUnscaled().OnComplete(this, [this] {
    CanvasGroupState(false);
  });
}

bool HudHideShowMove::IsHidden() const { return std::abs(m_panel->AnchoredPosition().y - hidePos.y) < kSamePlace; }

void HudHideShowMove::CanvasGroupState(bool shown) { m_panel->Object().GetOrAdd<Group>().SetShown(shown); }
