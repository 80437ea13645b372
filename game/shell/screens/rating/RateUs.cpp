/*
 * Lets the player pick stars, and sends the choice either to the app store or to a second panel
 * inside the popup. `currentStar` holds the choice as an index from 0, with kNoStar for none, and
 * FillStars draws it. The confirmed index is also kept in the local store, from which ResetPanels
 * restores it. The end of the pause is stored there too, and is shared with RateUsSupport.
 */
#include "game/shell/screens/rating/RateUs.h"

#include "engine/device/System.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/core/globals/Links.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AnalyticsPort.h"
#include "game/shell/screens/rating/AppRating.h"
#include "game/shell/screens/rating/RateUsSupport.h"

REGISTER(RateUs);

namespace {

constexpr int kMinStarsForTheStore = 4;

}  // namespace

void RateUs::Describe(Description<RateUs>& type) {
  type.Base<GamePopup>()
      .Field("m_4to5StarPanel", &RateUs::m_4to5StarPanel)
      .Field("m_3orLessStarPanel", &RateUs::m_3orLessStarPanel)
      .Field("m_allStars", &RateUs::m_allStars)
      .Field("m_Star", &RateUs::m_Star)
      .Field("m_blankStar", &RateUs::m_blankStar)
      .Field("RateUsBtn", &RateUs::RateUsBtn)
      .Call("SetRateUsStar", &RateUs::SetRateUsStar)
      .Call("OpenRateUseForSelectedStar", &RateUs::OpenRateUseForSelectedStar)
      .Call("OpenRateUsLink", &RateUs::OpenRateUsLink)
      .Call("OpenDiscord", &RateUs::OpenDiscord)
      .Call("ClosePanel", &RateUs::ClosePanel)
      .Call("ResetKeysForTest", &RateUs::ResetKeysForTest);
}

void RateUs::SaveTimeToPref() {
  DebugClass::DebugNormalMessage("|=>| RateUs: key set........");
  // Stores the end of the pause, not its start. With a hold of 90 minutes, a call at 12:00 stores
  // 13:30.
  SPrefs::SetString(RateUsSupport::RateUsShowTime,
                    GameUtilities::Now().AddMinutes(RateUsSupport::showRateUsTimeHold).ToText());
}

void RateUs::OnCreated() {
  SetTimeForOpenRateUs();
  ResetPanels();
}

void RateUs::SetTimeForOpenRateUs() {
  if (!SPrefs::HasKey(RateUsSupport::RateUsShowTime)) return;
  const std::string stored = SPrefs::GetString(RateUsSupport::RateUsShowTime);
  const std::optional<DateTime> end = DateTime::Parse(stored);
  if (!end) return DebugClass::DebugNormalMessage("|=>| RateUs: cant parse stored date ", stored);
  // CheckRateUsPopupOn tests only whether this key exists and never reads the time, so an expired
  // entry has to be deleted to end the pause.
  if (*end < GameUtilities::Now()) SPrefs::DeleteKey(RateUsSupport::RateUsShowTime);
}

void RateUs::ResetPanels() {
  currentStar = m_startSelected();
  RateUsBtn->SetInteractable(true);
  FillStars();
  // A stored index of 2 locks stars 0 to 2 and leaves 3 and 4 free. With kNoStar, which is -1, all
  // of them can be pressed.
  for (int index = 0; index < std::ssize(m_allStars); ++index) m_allStars[index]->SetInteractable(index > currentStar);
  m_4to5StarPanel->SetActive(true);
  m_3orLessStarPanel->SetActive(false);
}

// Changes only what is shown. Nothing is stored until OpenRateUseForSelectedStar runs.
void RateUs::SetRateUsStar(int index) {
  currentStar = index;
  FillStars();
  DebugClass::DebugNormalMessage("|=>| RateUs: intractable ", index);
  RateUsBtn->SetInteractable(index > kNoStar);
}

void RateUs::FillStars() {
  for (int index = 0; index < std::ssize(m_allStars); ++index)
    m_allStars[index]->Object().Get<Image>()->SetSprite(index <= currentStar ? m_Star : m_blankStar);
}

void RateUs::OpenRateUseForSelectedStar() {
  Setm_startSelected(currentStar);
  // The index starts at 0, so index 3 means four stars and goes to the store, while index 2 means
  // three and switches panels.
  const int stars = currentStar + 1;
  AnalyticsPort::Get().OnLogRatingStarEvent(stars);
  if (stars < kMinStarsForTheStore) {
    m_4to5StarPanel->SetActive(false);
    m_3orLessStarPanel->SetActive(true);
    // The popup stays open here, because the second panel is part of it.
    return;
  }
  // Without an AppRating in the scene, or once its key is stored, the plain store page is used.
  if (AppRating::instance && !SPrefs::HasKey(AppRating::InAppRatingIsDone)) {
    AppRating::instance->RateAndReview();
  } else {
    OpenRateUsLink();
  }
  Close();
}

void RateUs::OpenRateUsLink() { Links::OpenGameStore(); }

void RateUs::OpenDiscord() { System::Current().OpenAddress(Links::DiscordLink()); }

void RateUs::ClosePanel() {
  Close();
  // Clears the choice on the screen only. The confirmed star stays in the local store.
  SetRateUsStar(kNoStar);
}

void RateUs::ResetKeysForTest() {
  for (const char* const key :
       {RateUsSupport::UserRatedStar, RateUsSupport::RateUsShowTime, AppRating::InAppRatingIsDone})
    SPrefs::DeleteKey(key);
}

// The default can't be 0, because 0 stands for the first star.
int RateUs::m_startSelected() { return SPrefs::GetInt(RateUsSupport::UserRatedStar, kNoStar); }

void RateUs::Setm_startSelected(int index) { SPrefs::SetInt(RateUsSupport::UserRatedStar, index); }
