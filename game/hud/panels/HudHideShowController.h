#pragma once

#include <array>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

class HudHideShowMove;
class SceneButtonsUIController;

// Which panels are to be hidden.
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
  // Set by who ends his request himself, with TakeBack.
  const Component* holder = nullptr;
};

// The stack of requests that moves the seven panels. Whoever raises Hide raises Show once when he goes.
//
//   HudHideShowController::Hide.Raise({});      HudHideShowController::Show.Raise(false);
class HudHideShowController final : public Component {
 public:
  static inline Ref<HudHideShowController> Instance;
  static inline Event<const HudEventArgs&> Hide;
  // Takes back the newest request that has no holder. With true, or when none is left, all panels come in.
  static inline Event<bool> Show;

  static void Describe(Description<HudHideShowController>& type);

  // Ends the holder's request, also under a newer one.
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
