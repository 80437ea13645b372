#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

class PopupManager;

// Decides whether the player has been away long enough for a welcome.
class WelcomeBackManager final : public Component {
 public:
  static constexpr int MaxDays = 7;
  static constexpr int AfterFirstWelcomebackRewardDays = 7;
  static inline Ref<WelcomeBackManager> Instance;
  // Chooses the popup's reward.
  static inline int ComebackDays = MaxDays;
  // The player has claimed the gift in this process.
  static inline bool IsOpenOnce = false;
  static void Describe(Description<WelcomeBackManager>& type);

  static bool IsTimerExpired();
  static bool IsAnyTimerExpired() { return IsTimerExpired(); }
  static bool IsTimeExpired(int /*days*/) { return IsTimerExpired(); }
  static void SetTimer();
  // Who comes home before the timer's end has not been away: his week begins anew.
  static bool CheckWelcomePanelAppearance();
  // Begins the week anew, once the player has arrived, if he has not been away.
  void SetData();

  // If it is still due once the cloud copy has told of his other devices. `callback` runs in any case.
  void ShowWelcomeReward(Callback<> callback);

  void OnCreated() override;

 private:
  // The rewards that need no more than the timer.
  static constexpr int kEasyClaims = 6;

  static bool IsTimerOver();
  static bool Qualifies(DateTime timerEnd);
  Routine BeginWeek();
  Routine Welcome(Callback<> callback);

  Ref<PopupManager> m_popupManager;
};
