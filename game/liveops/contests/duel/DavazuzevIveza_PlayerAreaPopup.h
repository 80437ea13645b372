#pragma once

#include "engine/motion/Tween.h"
#include "engine/time/Routine.h"
#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"

class DuelSide;
class Slider;

// The two face to face. Its one button starts a duel, leads to the level, claims or goes on; closing it takes the
// result that it shows.
class DavazuzevIveza_PlayerAreaPopup final : public EventPopup {
 public:
  static void Describe(Description<DavazuzevIveza_PlayerAreaPopup>& type);

  // On the popup that has just been shown. The callback waits for PanelCloseCallback, and runs once.
  void InitialPanelOpenCall(Callback<> closeCallback) { panelCloseCall = std::move(closeCallback); }
  void PanelCloseCallback() { std::exchange(panelCloseCall, {})(); }
  // Shows the duel as it stands.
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
  // An opponent is being found, or the prize is being shown.
  bool isSearching = false;
  bool isPaying = false;
};

class DavazuzevIvezaHintPopup final : public EventHintPopup {};
