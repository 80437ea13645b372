/*
 * Shows the number of the player's level and starts that level on request. The number appears once
 * the progress is ready. StartMatchLevel compares it with the last existing level and opens either
 * the popup for entering the level or the one for levels still to come.
 */
#include "game/devtools/leveltools/Match3LevelCheckPlayButton.h"

#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/messages/ComingSoonLevelPopup.h"

REGISTER(Match3LevelCheckPlayButton);

void Match3LevelCheckPlayButton::Describe(Description<Match3LevelCheckPlayButton>& type) {
  using Self = Match3LevelCheckPlayButton;
  type.Inject(&Self::popups)
      .Inject(&Self::levelMaster)
      .Inject(&Self::progress)
      .Field("levelNoText", &Self::levelNoText)
      .Call("StartMatchLevel", &Self::StartMatchLevel);
}

void Match3LevelCheckPlayButton::OnStart() { Run(ShowLevel()); }

Routine Match3LevelCheckPlayButton::ShowLevel() {
  // Waits because the label is filled just once and would otherwise keep a number read too early.
  co_await Until([&] { return progress->IsReady(); });
  levelNoText->SetText(Concat(progress->GetLevel()));
}

void Match3LevelCheckPlayButton::StartMatchLevel() {
  int lastLevel = levelMaster->GetMaxLevelCount(CandyLevelTypeEnum::QATeam);
  // If the game has no levels for testers, count the players' levels.
  if (lastLevel == 0) lastLevel = levelMaster->GetMaxLevelCount(CandyLevelTypeEnum::MainUser);
  // If the last level is 100, level 100 can still be played, and level 101 leads to the popup.
  if (progress->GetLevel() > lastLevel) return void(popups->Show<ComingSoonLevelPopup>());
  // Clears the editor's level and test settings first, so that the popup doesn't open with those
  // of an earlier test.
  levelMaster->editorLevel = nullptr;
  levelMaster->levelTestSettings = nullptr;
  if (LevelEnterPopup* const door = popups->Show<LevelEnterPopup>()) door->Init(false);
}
