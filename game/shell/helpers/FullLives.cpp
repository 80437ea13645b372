/*
 * Runs a popup that leads from full lives to a level, the community or the season pass. At the
 * start it sets the tag, the life count and the pass button from the state of the pass and the
 * lives. The ways to a level and to the community hide the active popup before they go on, while
 * the pass popup is shown with an option that hides the previous one.
 */
#include "game/shell/helpers/FullLives.h"

#include <game/ports/CommunityPort.h>
#include <game/ports/LivesPort.h>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Text.h"
#include "game/core/store/MyDB.h"
#include "game/ports/LevelPlayPort.h"
#include "game/ports/SeasonPassPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(FullLives);

namespace {

constexpr char kPassPopup[] = "SeasonPassPurchasePopUp";
// The toast in OpenCommunityPanel names this level in its text, so change both together.
constexpr int kFirstLevelWithTeams = 11;

}  // namespace

void FullLives::Describe(Description<FullLives>& type) {
  type.Base<GamePopup>()
      .Field("CookPassTag", &FullLives::CookPassTag)
      .Field("livesCountText", &FullLives::livesCountText)
      .Field("passButton", &FullLives::passButton)
      .Call("ClosePanel", &FullLives::ClosePanel)
      .Call("OpenLevelPanel", &FullLives::OpenLevelPanel)
      .Call("OpenCommunityPanel", &FullLives::OpenCommunityPanel)
      .Call("OpenCookPass", &FullLives::OpenCookPass);
}

// True once the pass has been bought. Whether it can still be bought is a separate question, which
// OnStart asks for the button.
bool FullLives::IsCookPassAvailable() const { return SeasonPassPort::Get().IsSeasonPassPurchased(); }

void FullLives::ShowHideCookPassTag() {
  CookPassTag->SetActive(IsCookPassAvailable());
  livesCountText->SetText(Concat(LivesPort::Get().MaxLives()));
}

void FullLives::OpenLevelPanel() {
  PopupManager->HideActivePopup();
  LevelPlayPort::Get().ShowLevelEnterPopup();
}

void FullLives::OpenCommunityPanel() {
  // Level 10 gets the toast and this popup stays open; level 11 goes on to the community.
  if (MyDB::GetIntData(DBKeys::Level) < kFirstLevelWithTeams)
    return ToastMessageController::Show("It will unlock at level-11");
  PopupManager->HideActivePopup();
  CommunityPort::Get().LeaderBoardCommonClick();
}

void FullLives::OpenCookPass() { PopupManager->Show(kPassPopup, {.IsHidePreviousPopup = true}); }

void FullLives::OnStart() {
  ShowHideCookPassTag();
  passButton->SetActive(SeasonPassPort::Get().CanPurchaseSeasonPass());
}
