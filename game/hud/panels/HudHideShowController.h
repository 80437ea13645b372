#pragma once

#include <array>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

class HudHideShowMove;
class SceneButtonsUIController;

// A request to hide panels of the HUD. A field that is true hides its panel.
struct HudEventArgs {
  void InverseAll();
  void SetAllExceptCoin(bool hide);
  void SetAllExceptCoinStar(bool hide);

  bool TopLeft = true;
  bool TopRight = true;
  bool Left = true;
  bool Right = true;
  bool Bottom = true;
  bool Top = true;
  bool makeoverButton = true;
  // The component that will end this request itself, with EndRequestOf. Null if the request ends with Show.
  const Component* holder = nullptr;
};

// Hides and shows the seven panels of the HUD. Requests to hide panels are kept in a stack, and only the newest one has
// an effect. After raising Hide, you must raise Show exactly once:
//
//   HudHideShowController::Hide.Raise({});
//   HudHideShowController::Show.Raise(false);
class HudHideShowController final : public Component {
 public:
  static inline Ref<HudHideShowController> Instance;
  static inline Event<const HudEventArgs&> Hide;
  // Raise this to end the newest request that has no holder. Then the request before it has an effect again. If none is
  // left, or the argument is true, all panels are shown.
  static inline Event<bool> Show;

  static void Describe(Description<HudHideShowController>& type);

  // Ends the holder's request, even if it isn't the newest.
  static void EndRequestOf(const Component& holder);

  void HideHud(const HudEventArgs& request);
  void ShowHud(bool forceShowAll);
  void SetHudState(const HudEventArgs& request);
  bool IsAllUIButtonHidden() const;

  void OnEnabled() override;

 private:
  void BringBackSoon(bool all);
  Routine BringBack(bool all);
  std::array<std::pair<HudHideShowMove*, bool>, 7> Panels(const HudEventArgs& request) const;

  Ref<HudHideShowMove> m_topPanel;
  Ref<HudHideShowMove> m_topLeftPanel;
  Ref<HudHideShowMove> m_topRightPanel;
  Ref<HudHideShowMove> m_leftPanel;
  Ref<HudHideShowMove> m_rightPanel;
  Ref<HudHideShowMove> m_bottomPanel;
  Ref<HudHideShowMove> m_makeoverPanel;
  Ref<SceneButtonsUIController> _hudController;
  std::vector<HudEventArgs> m_hudEventArgsStack;
  Running hudsReturn;
};
