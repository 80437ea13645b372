/*
 * Shows the achievements as ranked rows and the best trophies in a cabinet. Opening subscribes to
 * onPanelUpdate and then reports to the controller, whose update leads back to SetDataInUI. That
 * method ranks the records, fills and orders the reused rows, refreshes the cabinet and may scroll
 * to the top. The close button goes through the controller, so that its callback and saving run
 * too.
 */
#include "game/liveops/achievements/AchievementPopup.h"

#include <algorithm>
#include <tuple>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/achievements/AchievementCell.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/shell/localisation/ThemeChanger.h"

REGISTER(AchievementPopup);

namespace {

constexpr int kBannerShows = 1;
constexpr float kShiftForBanner = 80;
constexpr float kScrollUpSeconds = 0.15f;
constexpr float kEmptyPlaceAlpha = 0.3f;

struct RankedAchievement {
  AchievementType type;
  bool hasClaim;
  int lastClaimed;
  float progress;
  bool isFinished;
};

RankedAchievement Rank(const AchivementProgressData& record, const AchievemtCellData& data) {
  const int reached = record.FirstReachedAndUnclaimed(data);
  float progress = -1;
  if (data.TierCount() > 0) {
    const int tier = reached >= 0 ? reached : std::clamp(record.LastClaimed(), 0, data.TierCount() - 1);
    // The lower bound of 1 keeps the division below from dividing by zero. The cap on the count
    // keeps the share at 1 or less, so 50 of 40 gives 1.
    const int target = std::max(data.achievementTargetDatas[tier].targetAmount, 1);
    progress = float(std::min(record.CurrentProgress, target)) / float(target);
  }
  // With no tiers in the content, 0 >= 0 makes the achievement finished, and its row is hidden.
  return {record.type, reached >= 0, record.LastClaimed(), progress, record.ClaimedInARow() >= data.TierCount()};
}

std::vector<RankedAchievement> InListOrder(const AchievementPopupController& controller) {
  std::vector<RankedAchievement> ranked;
  for (const AchivementProgressData& record : controller.achievementProgressClass.achivementProgressDatas) {
    ranked.push_back(Rank(record, controller.GetAchievemtCellData(record.type)));
  }
  // Tuples compare from left to right: a claimable row with last claimed tier 0 comes before an
  // unclaimable one with tier 3. The sort is stable, so equal rows keep the order of the records.
  std::ranges::stable_sort(ranked, std::greater(), [](const RankedAchievement& each) {
    return std::tuple(each.hasClaim, each.lastClaimed, each.progress);
  });
  return ranked;
}

}  // namespace

void AchievementPopup::Describe(Description<AchievementPopup>& type) {
  type.Base<GamePopup>()
      .Field("scrollView", &AchievementPopup::scrollView)
      .Field("cellTemplate", &AchievementPopup::cellTemplate)
      .Field("_mainObject", &AchievementPopup::_mainObject)
      .Field("cabinet", &AchievementPopup::cabinet)
      .Call("CloseClick", &AchievementPopup::OnCloseButtonClick);
}

void AchievementPopup::OnEnabled() {
  GameDelegates::onBannerAdShow.AddWhileEnabled(this, &AchievementPopup::OnBannerAdShow);
  OnBannerAdShow(GlobalVariable::BannerAdStatus == kBannerShows);
}

void AchievementPopup::OnBannerAdShow(bool value) {
  _mainObject->SetAnchoredPosition({value ? kShiftForBanner : 0, 0});
}

void AchievementPopup::OnPopupOpen() {
  // Has to come before OnListOpened, whose UpdateScoreData raises the panel update that fills the
  // rows for the first time.
  AchievementStaticClass::onPanelUpdate.Add(this, &AchievementPopup::SetDataInUI);
  if (AchievementPopupController::instance) AchievementPopupController::instance->OnListOpened(*this);
}

void AchievementPopup::OnClose() {
  AchievementStaticClass::onPanelUpdate.RemoveAll(this);
  GamePopup::OnClose();
  if (AchievementPopupController::instance && !IsDestroying) AchievementPopupController::instance->OnListHidden();
}

void AchievementPopup::OnCloseButtonClick() {
  if (IsClosing()) return;
  AchievementPopupController::instance ? AchievementPopupController::instance->ClosePopup() : Close();
}

void AchievementPopup::SetDataInUI() {
  const AchievementPopupController* const controller = AchievementPopupController::instance;
  if (!controller || !controller->IsUnlocked()) return;
  const std::vector<RankedAchievement> ranked = InListOrder(*controller);
  GameObject& rows = scrollView->Content()->Object();
  while (cellList.size() < ranked.size()) cellList.push_back(cellTemplate->Spawn<AchievementCell>(&rows));

  // Cleared before the rows are filled, so that an index from the previous order doesn't remain
  // when nothing can be claimed.
  LastClaimBtnIndex = -1;
  for (int position = 0; position < int(cellList.size()); ++position) {
    AchievementCell& cell = *cellList[position];
    // Rows are kept for the next refresh, so those beyond the ranking are hidden, not removed.
    const bool isShown = position < int(ranked.size()) && !ranked[position].isFinished;
    cell.Object().SetSibling(position);
    cell.Object().SetActive(isShown);
    if (isShown) cell.SetCell(ranked[position].type);
  }
  FillCabinet();
  Layout::SettleNow(rows);
  // The exchange stands first so that it runs at each refresh. The first filling scrolls; later
  // ones scroll if there is a prize to claim, and otherwise leave the list where the player has
  // it.
  if (!std::exchange(isSetOnce, true) || controller->HasClaimAvailable()) SetScroll();
}

void AchievementPopup::SetScroll() {
  Tween::ScrollY(scrollView, 1, kScrollUpSeconds).SetEase(Ease::Linear).SetUnscaled();
}

// Needs the controller to exist; SetDataInUI has checked that before the call.
void AchievementPopup::FillCabinet() {
  std::vector<int> trophies;
  for (const auto& record : AchievementPopupController::instance->achievementProgressClass.achivementProgressDatas) {
    trophies.push_back(record.ClaimedInARow());
  }
  std::ranges::sort(trophies, std::greater());
  // Fits the counts to the places: 1, 3, 0, 2 are sorted to 3, 2, 1, 0, of which a cabinet of
  // three shows 3, 2, 1. Spare places get 0 and are dimmed.
  trophies.resize(cabinet.size());
  for (size_t place = 0; place < cabinet.size(); ++place) {
    cabinet[place]->SetTheme(trophies[place]);
    cabinet[place]->Object().Get<Image>()->SetAlpha(trophies[place] > 0 ? 1 : kEmptyPlaceAlpha);
  }
}
