#pragma once

#include "engine/motion/Tween.h"
#include "engine/time/Routine.h"
#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"

class DuelSide;
class Slider;

// The window of the Lightning Clash, with the player and the opponent. Its button starts a duel, leads to the next
// level, or closes the result. Closing the result claims the prize of a won duel, and ends a lost one.
class DavazuzevIveza_PlayerAreaPopup final : public EventPopup {
 public:
  static void Describe(Description<DavazuzevIveza_PlayerAreaPopup>& type);

  // Call this on the window that has just been opened. `closeCallback` runs once, when PanelCloseCallback is called.
  void InitialPanelOpenCall(Callback<> closeCallback) { panelCloseCall = std::move(closeCallback); }
  void PanelCloseCallback() { std::exchange(panelCloseCall, {})(); }
  // Updates the window to the duel's present state.
  void _OepnPanel() { SetEventState(); }
  void PlayBtnClick();
  void ClosePlayerAreaPopup();

  void OnPopupOpen() override;
  void OnEventEnded() override;
  void OnCloseButtonClick() override { ClosePlayerAreaPopup(); }

 private:
  using EventState = DavazuzevIvezaController::EventState;

  void SetEventState();
  void ShowOffer();
  void ShowResult();
  void ShowPrize(bool isFree);
  void SetSlider(int current, int opponent);
  void Tick();
  void StartDuel();
  Routine FindOpponent();
  void GoToLevel();
  void Claim();

  Ref<GameObject> profiles;
  Ref<DuelSide> CurrentProfile;
  Ref<DuelSide> OpponentProfile;
  Ref<Text> StartBtnText;
  Ref<Slider> slider;
  Ref<GameObject> _priceGO;
  Ref<Text> _priceText;
  Ref<GameObject> RewardTag;
  Ref<Text> _RewardText;
  Ref<Image> rewardIcon;
  Ref<GameObject> WinnerProfile;
  Ref<DuelSide> WinProfile;
  Ref<Text> WinLossText;
  Ref<GameObject> Crown;
  Ref<Text> QuoteText;
  Ref<GameObject> duelClock;
  Ref<Text> _30MinTimerText;

  EventState shown = EventState::NotActivate;
  Tween balance;
  Callback<> panelCloseCall;
  // The first is true while the window searches for an opponent, the second while it shows the paid prize. The button
  // does nothing then.
  bool isSearching = false;
  bool isPaying = false;
};

class DavazuzevIvezaHintPopup final : public EventHintPopup {};
