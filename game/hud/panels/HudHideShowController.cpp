#include "game/hud/panels/HudHideShowController.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/core/services/DebugClass.h"
#include "game/hud/panels/HudHideShowMove.h"
#include "game/hud/panels/SceneButtonsUIController.h"

REGISTER(HudHideShowController);

namespace {

// After the task list has closed, the cutscene of a task needs this many frames to begin and to hide the panels again.
constexpr int kFramesBeforeReturn = 3;

}  // namespace

void HudEventArgs::InverseAll() {
  for (bool* const flag : {&TopLeft, &TopRight, &Left, &Right, &Bottom, &Top, &makeoverButton}) *flag = !*flag;
}

void HudEventArgs::SetAllExceptCoin(bool hide) {
  SetAllExceptCoinStar(hide);
  TopLeft = hide;
}

void HudEventArgs::SetAllExceptCoinStar(bool hide) {
  Left = Right = Bottom = Top = makeoverButton = hide;
  TopLeft = TopRight = !hide;
}

void HudHideShowController::Describe(Description<HudHideShowController>& type) {
  using Self = HudHideShowController;
  type.Field("m_topPanel", &Self::m_topPanel)
      .Field("m_topLeftPanel", &Self::m_topLeftPanel)
      .Field("m_topRightPanel", &Self::m_topRightPanel)
      .Field("m_leftPanel", &Self::m_leftPanel)
      .Field("m_rightPanel", &Self::m_rightPanel)
      .Field("m_bottomPanel", &Self::m_bottomPanel)
      .Field("m_makeoverPanel", &Self::m_makeoverPanel)
      .Field("_hudController", &Self::_hudController);
}

void HudHideShowController::OnEnabled() {
  if (!Instance) Instance = this;
  Hide.AddWhileEnabled(this, &HudHideShowController::HideHud);
  Show.AddWhileEnabled(this, &HudHideShowController::ShowHud);
}

void HudHideShowController::EndRequestOf(const Component& holder) {
  if (!Instance) return;
  std::vector<HudEventArgs>& requests = Instance->m_hudEventArgsStack;
  const bool isInForce = !requests.empty() && requests.back().holder == &holder;
  std::erase_if(requests, [&](const HudEventArgs& request) { return request.holder == &holder; });
  if (isInForce) Instance->BringBackSoon(false);
}

void HudHideShowController::HideHud(const HudEventArgs& request) {
  DebugClass::DebugErrorMessage("m_hudEventArgsStack HideHud : ", m_hudEventArgsStack.size());
  m_hudEventArgsStack.push_back(request);
  hudsReturn.Stop();
  SetHudState(request);
  _hudController->TurnOnUIBlackBackShadow(false);
}

void HudHideShowController::ShowHud(bool forceShowAll) {
  // Remove the newest request without a holder. Holders end their requests themselves, and not always in order: the
  // task list may close while a gift's window is still open above it. If that window's request were removed here, the
  // list's would stay forever.
  const auto latest =
      std::ranges::find(m_hudEventArgsStack.rbegin(), m_hudEventArgsStack.rend(), nullptr, &HudEventArgs::holder);
  if (latest != m_hudEventArgsStack.rend()) m_hudEventArgsStack.erase(std::next(latest).base());
  BringBackSoon(forceShowAll);
}

void HudHideShowController::BringBackSoon(bool all) {
  hudsReturn.Stop();
  hudsReturn = Run(BringBack(all));
}

// Waits some frames. Otherwise the panels would flash up if another request hides them again at once.
Routine HudHideShowController::BringBack(bool all) {
  co_await Frames(kFramesBeforeReturn);
  HudEventArgs none;
  none.InverseAll();
  SetHudState(all || m_hudEventArgsStack.empty() ? none : m_hudEventArgsStack.back());
  _hudController->TurnOnUIBlackBackShadow(true);
}

void HudHideShowController::SetHudState(const HudEventArgs& request) {
  for (const auto& [panel, hide] : Panels(request)) hide ? panel->Hide() : panel->Show();
}

bool HudHideShowController::IsAllUIButtonHidden() const {
  return std::ranges::all_of(Panels({}), [](const auto& entry) { return entry.first->IsHidden(); });
}

std::array<std::pair<HudHideShowMove*, bool>, 7> HudHideShowController::Panels(const HudEventArgs& request) const {
  return {{{m_topLeftPanel, request.TopLeft},
           {m_topRightPanel, request.TopRight},
           {m_topPanel, request.Top},
           {m_leftPanel, request.Left},
           {m_rightPanel, request.Right},
           {m_bottomPanel, request.Bottom},
           {m_makeoverPanel, request.makeoverButton}}};
}
