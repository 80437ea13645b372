/*
 * Connects the buttons of the level scene to the automatic players. The start methods all lead to
 * Start, which replaces the active player, and a run ends in TernminateAIAutoPlayModule, whether
 * by button, by the player's own completion or by Clear. activeAIAgent names the current player,
 * and ActivePlayer substitutes a NullAI when there is none, so callers need no null check. The
 * buttons are switched together with it: either those for starting or the one for ending is
 * visible.
 */
#include "game/devtools/autoplay/Match3AIAutoPlayer.h"

#include "engine/inject/Container.h"
#include "engine/objects/GameObject.h"
#include "game/devtools/autoplay/MatchAggressiveAI_Player.h"
#include "game/devtools/autoplay/MySemiProfessAI_Player.h"
#include "game/devtools/autoplay/MySimpleAI_Player.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/story/GameAutoPlayer.h"

REGISTER(Match3AIAutoPlayer);

namespace {

constexpr float kBeforeOwnStart = 4;

}  // namespace

void Match3AIAutoPlayer::Describe(Description<Match3AIAutoPlayer>& type) {
  using Self = Match3AIAutoPlayer;
  type.Field("panel", &Self::panel)
      .Field("startBtns", &Self::startBtns)
      .Field("terminateBtn", &Self::terminateBtn)
      .Field("BigginerAIAgent", &Self::BigginerAIAgent)
      .Field("SemiProfessionalAIAgent", &Self::SemiProfessionalAIAgent)
      .Field("ProfessionalAIAgent", &Self::ProfessionalAIAgent)
      .Field("AggressiveAIAgent", &Self::AggressiveAIAgent)
      .Call("StartSimpleAIAgentAutoPlay", &Self::StartSimpleAIAgentAutoPlay)
      .Call("StartSemiProAutoPlayModule", &Self::StartSemiProAutoPlayModule)
      .Call("StartProfessionalAutoPlayModule", &Self::StartProfessionalAutoPlayModule)
      .Call("StartAggressiveAIAgentAutoPlay", &Self::StartAggressiveAIAgentAutoPlay)
      .Call("TernminateAIAutoPlayModule", &Self::TernminateAIAutoPlayModule);
}

void Match3AIAutoPlayer::Initialize() {
  panel->SetActive(Container::Process().Get<MyCheatManager>()->CanCheat());
  // The delayed start doesn't depend on the panel, so it also happens where the buttons are
  // hidden.
  if (GameAutoPlayer::RunWithMatch3) Run(StartSoon());
}

Routine Match3AIAutoPlayer::StartSoon() {
  co_await Seconds(kBeforeOwnStart);
  StartAggressiveAIAgentAutoPlay();
}

void Match3AIAutoPlayer::Clear() {
  // Ends a StartSoon that is still waiting. Otherwise it could start a player after the level has
  // been cleared.
  StopAll();
  TernminateAIAutoPlayModule();
}

void Match3AIAutoPlayer::StartSimpleAIAgentAutoPlay() { Start(*BigginerAIAgent); }

void Match3AIAutoPlayer::StartSemiProAutoPlayModule() { Start(*SemiProfessionalAIAgent); }

// Uses the same class as the semi-professional player but another instance, so the two can differ
// only in their field values.
void Match3AIAutoPlayer::StartProfessionalAutoPlayModule() { Start(*ProfessionalAIAgent); }

void Match3AIAutoPlayer::StartAggressiveAIAgentAutoPlay() { Start(*AggressiveAIAgent); }

void Match3AIAutoPlayer::Start(AutoPlayerBase& player) {
  // Stop the player that was active before. Otherwise it would go on playing, and nothing would stop it when the level
  // ends.
  ActivePlayer().TerminateAutoPlayAIModule();
  // The termination above doesn't call onComplete, so the buttons are set explicitly here.
  ShowButtons(true);
  // Set before the start, so that a completion during the call below already finds this player and
  // can clear it.
  activeAIAgent = &player;
  // Without the second callback, WarnBeforeLastMove returns false and the player also uses its
  // last move.
  player.StartAutoPlayAIAgentModule({this, &Match3AIAutoPlayer::TernminateAIAutoPlayModule}, nullptr);
}

// Also serves as the player's onComplete. When no player is active, the call goes to NullAI and
// just resets the buttons.
void Match3AIAutoPlayer::TernminateAIAutoPlayModule() {
  ShowButtons(false);
  ActivePlayer().TerminateAutoPlayAIModule();
  activeAIAgent = nullptr;
}

// Asks the player itself: a pointer that is set doesn't prove that its routine still runs.
bool Match3AIAutoPlayer::IsAnyAgentActive() const { return ActivePlayer().IsRunning(); }

void Match3AIAutoPlayer::ShowButtons(bool isPlaying) {
  startBtns->SetActive(!isPlaying);
  terminateBtn->SetActive(isPlaying);
}

IAutoPlayAI_Player& Match3AIAutoPlayer::ActivePlayer() const {
  // One static instance is enough, because NullAI has no state.
  static NullAI nobody;
  if (activeAIAgent) return *activeAIAgent;
  return nobody;
}
