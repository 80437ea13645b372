/*
 * Draws the board from the stored record and chooses what to play on it. Opening the popup sets
 * faces, pins and counters to their settled state, and ShowPanel then calls CheckForAnimation. A
 * climb ends by calling RefreshUI and CheckForAnimation again, so a win or a fall can follow it.
 * The win count doubles as the index of the stone on which the pins stand.
 */
#include "game/liveops/lava/FrozenQuestMainPopUp.h"

#include "engine/device/System.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Text.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestMainPopUpAnimations.h"
#include "game/liveops/lava/FrozenQuestPlayerUI.h"
#include "game/liveops/lava/FrozenQuestResultPopUp.h"
#include "game/liveops/lava/FrozenQuestTutorial.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(LevelCheckPointData);
REGISTER(FrozenQuestMainPopUp);

void LevelCheckPointData::Describe(Description<LevelCheckPointData>& type) {
  type.Field("playerPositions", &LevelCheckPointData::playerPositions)
      .Field("throwOutPositions", &LevelCheckPointData::throwOutPositions);
}

// Uses the local position, so stones and pins must share the same parent space. A stone at (100,
// 50) with a listed place of (-20, 10) puts the pin at (80, 60).
Vec2 LevelCheckPointData::Middle() const { return {Object().LocalPosition().x, Object().LocalPosition().y}; }

void LevelCheckPointData::Dip() { Object().Get<Animator>()->Play("Dip"); }

void FrozenQuestMainPopUp::Describe(Description<FrozenQuestMainPopUp>& type) {
  using Self = FrozenQuestMainPopUp;
  type.Base<EventPopup>()
      .Field("currentLevelsText", &Self::currentLevelsText)
      .Field("currentPlayersText", &Self::currentPlayersText)
      .Field("frozenQuestMainPopUpAnimations", &Self::frozenQuestMainPopUpAnimations)
      .Field("frozenQuestTutorial", &Self::frozenQuestTutorial)
      .Field("mainMessageText", &Self::mainMessageText)
      .Field("levelCheckPointDatas", &Self::levelCheckPointDatas)
      .Field("frozenQuestPlayerUIs", &Self::frozenQuestPlayerUIs)
      .Call("AddTestWin", &Self::AddTestWin);
}

void FrozenQuestMainPopUp::OnCreated() {
  FrozenQuestPopup::OnCreated();
  // The run's time may end while the board is open.
  FrozenQuestEvent::onFrozenQuestTimerFinished.Add(this, [this] {
    if (!FrozenQuestEvent::Instance->CanPlayEventLoseAnimation()) return;
    // The message is updated here because the fall does not refresh the board's texts.
    ShowUIMessage();
    CheckForAnimation();
  });
  // A phone can sleep for days with the board open. When it wakes up, the next cycle may begin at once. The board would
  // then show the wins of the old run above the countdown of the new cycle.
  FrozenQuestEvent::onFrozenQuestTimersReset.Add(this, [this] {
    if (FrozenQuestEvent::Instance->frozenQuestEventState == FrozenQuestEventState::READY_TO_START_EVENT) Close();
  });
}

void FrozenQuestMainPopUp::Open(bool isTutorial) {
  // The leading colons name the global class; inside a popup, the plain name refers to a member.
  if (::PopupManager::Instance->IsOpen<FrozenQuestMainPopUp>()) return;
  if (auto* const board = ::PopupManager::Instance->Show<FrozenQuestMainPopUp>()) board->ShowPanel(isTutorial);
}

void FrozenQuestMainPopUp::OnPopupOpen() {
  FrozenQuestPopup::OnPopupOpen();
  // With the run's seed, the players have the same faces each time.
  Random chance(FrozenQuestEvent::Record().randomSeed, 1);
  // One generator serves the pins in list order, so a change of that order also changes the faces.
  for (const auto& figure : frozenQuestPlayerUIs) figure->SetRandomProfilePic(chance);
  RefreshUI();
}

void FrozenQuestMainPopUp::ShowPanel(bool isTutorial) {
  constexpr float kTutorialDelay = 0.5f;
  if (isTutorial) frozenQuestTutorial->PlayTutorial(kTutorialDelay);
  CheckForAnimation();
}

void FrozenQuestMainPopUp::AddTestWin() {
  if (!System::IsDevelopmentBuild()) return;
  // The win is stored first. The board then jumps to the new state, and the climb sets it back by
  // one stone before it plays.
  FrozenQuestEvent::Instance->ADdWins();
  RefreshUI();
  CheckForAnimation();
}

void FrozenQuestMainPopUp::RefreshUI() {
  const int wins = FrozenQuestEvent::Record().currentLevelStreak;
  ShowWins(wins);
  ShowPlayers(FrozenQuestEvent::Instance->GetTotalPlayersLeft(wins));
  // With 12 pins, of which 3 fall, pins 0 to 8 are shown and pins 9 to 11 are hidden.
  const int standing = int(frozenQuestPlayerUIs.size()) - FrozenQuestMainPopUpAnimations::numberOfPlayersToThrowOut;
  for (int i = 0; i < int(frozenQuestPlayerUIs.size()); ++i) {
    // Hidden pins are placed too, so a stone needs a position for each pin. Stone 0 is the start,
    // so a run of 7 wins needs 8 stones; a missing one makes at() throw.
    frozenQuestPlayerUIs[i]->StandAt(levelCheckPointDatas.at(wins)->PlaceOf(i));
    frozenQuestPlayerUIs[i]->Object().SetActive(i < standing);
  }
  ShowUIMessage();
}

void FrozenQuestMainPopUp::ShowWins(int wins) {
  currentLevelsText->SetText(
      Concat(wins, "/", FrozenQuestEvent::Instance->frozenQuestData.totalLevelStreakToCompleteForWin));
}

void FrozenQuestMainPopUp::ShowPlayers(int players) {
  currentPlayersText->SetText(
      Concat(players, "/", FrozenQuestEvent::Instance->frozenQuestData.totalNumberOfPlayersThatCanJoin));
}

void FrozenQuestMainPopUp::ShowUIMessage() {
  const FrozenQuestPlayerPrefs record = FrozenQuestEvent::Record();
  // The result is tested before the streak, because a run that has ended can also have wins.
  if (record.HasResult()) return mainMessageText->SetTerm(record.eventResult ? Event_Win_Message : Event_Lose_Message);
  if (record.currentLevelStreak > 0) return mainMessageText->SetTerm(Event_Run_Message);
  mainMessageText->SetTerm(Event_Start_Message,
                           FrozenQuestEvent::Instance->frozenQuestData.totalLevelStreakToCompleteForWin);
}

void FrozenQuestMainPopUp::CheckForAnimation() {
  // A climb or a cycle event may call this while the board is closing.
  if (IsClosing()) return;
  const int wins = FrozenQuestEvent::Record().currentLevelStreak;
  frozenQuestMainPopUpAnimations->ResetParticleSystems();
  // The climb comes before the result, so the player sees the last step first.
  // CanPlayLevelProgressAnimation must have turned false when the climb calls back, or the same
  // climb would repeat. The test for wins keeps the starting stone, wins - 1, from becoming -1.
  if (FrozenQuestEvent::CanPlayLevelProgressAnimation(true) && wins > 0) {
    frozenQuestMainPopUpAnimations->OnPlayerPlayerTraslateToNextCheckpointAnimation(wins - 1, wins);
  } else if (FrozenQuestEvent::Instance->CanPlayEventWinAnimation()) {
    ShowResult();
  } else if (FrozenQuestEvent::Instance->CanPlayEventLoseAnimation()) {
    frozenQuestMainPopUpAnimations->OnPlayPlayerLoseEventAnimation(wins);
  }
}

void FrozenQuestMainPopUp::ShowResult() {
  constexpr float kSecondsBehindResult = 0.2f;
  if (GamePopup* const hint = PopupManager->FindOpen(hintPopup)) hint->Close();
  // The result opens first and the board closes behind it 0.2 seconds later, so the main screen
  // does not show through in between.
  PopupManager->Show<FrozenQuestResultPopUp>();
  Tween::After(this, kSecondsBehindResult, [this] {
    // The player may have closed the board during the delay.
    if (!IsClosing()) Close();
  });
}

void FrozenQuestMainPopUp::OnEscapePressed() {
  // While the tutorial is active, the back key does nothing.
  if (!frozenQuestTutorial->Object().IsActive()) GamePopup::OnEscapePressed();
}

void FrozenQuestMainPopUp::OnClose() {
  FrozenQuestPopup::OnClose();
  // When the board is being destroyed rather than closed by the player, no visit is reported and
  // no popup is opened.
  if (IsDestroying) return;
  FrozenQuestController::Instance->OnMainLevelPanelVisited();
  // The player may close the board during the last climb, before the result popup has opened. Open the result now.
  // Otherwise the win would be paid only when the next cycle begins.
  const bool isWinUnseen = FrozenQuestEvent::Record().HasUnpaidWin() && !PopupManager->IsOpen<FrozenQuestResultPopUp>();
  if (isWinUnseen) PopupManager->Show<FrozenQuestResultPopUp>();
}
