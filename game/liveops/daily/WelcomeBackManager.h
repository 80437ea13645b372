#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

class PopupManager;

// Decides whether the player has been away long enough to be welcomed back with a gift. A timer of a week restarts
// whenever the player comes. If it has run out, they were away.
class WelcomeBackManager final : public Component {
 public:
  static constexpr int MaxDays = 7;
  static constexpr int AfterFirstWelcomebackRewardDays = 7;
  static inline Ref<WelcomeBackManager> Instance;
  // How many days the player was away. `WelcomebackPopup` chooses the rewards by this number.
  static inline int ComebackDays = MaxDays;
  // Whether the player has claimed the gift in this run of the game.
  static inline bool IsOpenOnce = false;
  static void Describe(Description<WelcomeBackManager>& type);

  static bool IsTimerExpired();
  static bool IsAnyTimerExpired() { return IsTimerExpired(); }
  static bool IsTimeExpired(int /*days*/) { return IsTimerExpired(); }
  static void SetTimer();
  // Returns whether the player is to be welcomed back. If the timer hasn't run out yet, restarts it and returns false.
  static bool CheckWelcomePanelAppearance();
  // Calls `CheckWelcomePanelAppearance` a moment after the player has come home.
  void SetData();

  // Syncs first, because the player may have used another device meanwhile, and then opens the popup if it is still
  // due. Runs `callback` in any case.
  void ShowWelcomeReward(Callback<> callback);

  void OnCreated() override;

 private:
  // After more claims than this, the player must be away for longer: one more week for each further claim.
  static constexpr int kEasyClaims = 6;

  static bool IsTimerOver();
  static bool Qualifies(DateTime timerEnd);
  Routine BeginWeek();
  Routine Welcome(Callback<> callback);

  Ref<PopupManager> m_popupManager;
};
