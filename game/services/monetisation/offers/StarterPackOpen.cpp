/*
 * Runs the rotation of starter offers on values in the local store: the current offer's number,
 * its start time and the level at which the window is next due to open by itself. The routine
 * SetTimeInButton updates the countdown every second and moves on to the next offer when the time
 * is up. The window opens through a click or through the list of PopUpAutoOpenManager. Both ways
 * end in Open, which clears the auto-open flag and sets the next level.
 */
#include "game/services/monetisation/offers/StarterPackOpen.h"

#include <algorithm>
#include <charconv>

#include "engine/files/Assets.h"
#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/DateTime.h"
#include "engine/time/TimeSpan.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/PlausibleTime.h"
#include "game/services/monetisation/offers/StarterPacksPanel.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

CHECK_CONTENT("collections/StarterOffers", StarterOffers);

namespace {

const StarterPackUnlocks& StarterRules() { return StarterOffers::Get()._StarterPackUnlock; }

TimeSpan StarterTimeLeft() {
  const std::string stored = SPrefs::GetString(DBKeys::StarterPackTimeKey);
  int64_t ticks = 0;
  // If the text is empty or isn't a number, `ticks` stays 0.
  std::from_chars(stored.data(), stored.data() + stored.size(), ticks);
  const DateTime began = PlausibleTime::ClampStored(DBKeys::StarterPackTimeKey, DateTime::FromTicks(ticks), TimeSpan());
  // Never negative, so SetTimeInButton can recognise an expired offer by comparing with exactly
  // zero.
  return std::max(began.AddMinutes(StarterRules().TimeIntervals) - GameUtilities::Now(), TimeSpan());
}

}  // namespace

void OfferPackData::Describe(Description<OfferPackData>& type) {
  type.Field("product", &OfferPackData::product).Field("IsLastOffer", &OfferPackData::IsLastOffer);
}

std::vector<ItemAmountPair> OfferPackData::giveRewards() const { return ShopProduct::Find(product).value().m_packData; }

void StarterPackUnlocks::Describe(Description<StarterPackUnlocks>& type) {
  using Self = StarterPackUnlocks;
  type.Field("UnlockAtLevel", &Self::UnlockAtLevel)
      .Field("LevelIntervals", &Self::LevelIntervals)
      .Field("TimeIntervals", &Self::TimeIntervals);
}

void StarterOffers::Describe(Description<StarterOffers>& type) {
  type.Field("AllOffersSO", &StarterOffers::AllOffersSO)
      .Field("_StarterPackUnlock", &StarterOffers::_StarterPackUnlock);
}

const StarterOffers& StarterOffers::Get() {
  static const auto offers = Assets::Load<StarterOffers>("collections/StarterOffers");
  return *offers;
}

const OfferPackData* StarterOffers::Offer(int number) const {
  // The stored number may be 0 or lie beyond the end of the list, so it is checked before it
  // becomes an index.
  return number >= 1 && number <= std::ssize(AllOffersSO) ? &AllOffersSO[size_t(number - 1)] : nullptr;
}

REGISTER(StarterPackOpen);

void StarterPackOpen::Describe(Description<StarterPackOpen>& type) {
  using Self = StarterPackOpen;
  type.Inject(&Self::_popupManager)
      .Field("ButtonObject", &Self::ButtonObject)
      .Field("TimerText", &Self::TimerText)
      .Call("OpenCurrentStarterPack", &Self::OpenCurrentStarterPack);
}

bool StarterPackOpen::IsUnlocked() { return SPrefs::GetInt(DBKeys::Level) > StarterRules().UnlockAtLevel; }

bool StarterPackOpen::IsStarterPackPopupOpen() { return SPrefs::GetInt(DBKeys::StarterPackPopupShow) == 1; }

void StarterPackOpen::SetStarterPackPopupOpen(bool shown) { SPrefs::SetInt(DBKeys::StarterPackPopupShow, shown); }

void StarterPackOpen::SetLevelReachVal() {
  // At level 10 with an interval of 5, the window is next due at level 15.
  SPrefs::SetInt(DBKeys::StarterPackLevelInverval, SPrefs::GetInt(DBKeys::Level) + StarterRules().LevelIntervals);
}

bool StarterPackOpen::IsMaxLevelAutoOpenReady() {
  return SPrefs::GetInt(DBKeys::Level) >= SPrefs::GetInt(DBKeys::StarterPackLevelInverval);
}

void StarterPackOpen::UpdateCurentSelected() {
  const int stored = SPrefs::GetInt(DBKeys::StarterPackCurrentSelectedKey);
  const OfferPackData* const current = StarterOffers::Get().Offer(stored);
  // With three offers, the third marked as the last, the numbers run 1, 2, 3 and then 1 again. A
  // stored number that has no offer also leads to 1.
  SPrefs::SetInt(DBKeys::StarterPackCurrentSelectedKey, current && !current->IsLastOffer ? stored + 1 : 1);
  // The new offer must get its own start time. With the old one it would already count as expired.
  ResetTime();
}

void StarterPackOpen::ResetTime() {
  SPrefs::SetString(DBKeys::StarterPackTimeKey, Concat(GameUtilities::Now().Ticks()));
}

void StarterPackOpen::SetAutoOpenOdEven() {
  // The exchange sets the flag and returns its old value, so repeated calls don't raise the
  // counter again while the flag stays set.
  if (std::exchange(IsOpenedFirstTime, true)) return;
  const int runs = SPrefs::GetInt(DBKeys::StarterPackOddEvenOpenKey);
  // Every second counted run asks for the automatic opening: counts 0, 2 and 4 set the flag, while
  // 1 and 3 leave it as it is.
  if (runs % 2 == 0) IsAutoOpen = true;
  SPrefs::SetInt(DBKeys::StarterPackOddEvenOpenKey, runs + 1);
}

void StarterPackOpen::ResetStarterPackData() {
  // The start time and the mark that the window was shown are not deleted here.
  SPrefs::DeleteKey(DBKeys::StarterPackLevelInverval);
  SPrefs::DeleteKey(DBKeys::StarterPackCurrentSelectedKey);
  SPrefs::DeleteKey(DBKeys::StarterPackOddEvenOpenKey);
}

std::string StarterPackOpen::TimeLeftText() {
  // Minutes don't roll over into hours: 3900 seconds give "65 : 00".
  const int left = int(StarterTimeLeft().TotalSeconds());
  return Format("{0:00} : {1:00}", left / 60, left % 60);
}

void StarterPackOpen::OnCreated() {
  if (!Instance) Instance = this;
  PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(this, &StarterPackOpen::OfferFirstTime);
}

void StarterPackOpen::OnStart() { RunAlways(SetTimeInButton()); }

// Adds the offer to the windows that open by themselves, until the player has seen it once.
void StarterPackOpen::OfferFirstTime() {
  if (!IsStarterPackPopupOpen()) AddToAutoOpenList();
}

bool StarterPackOpen::AddToAutoOpenList(const Callback<>& then) {
  if (!IsUnlocked()) return false;
  PopUpAutoOpenManager::Instance->InsertInQueue({"StarterPacksPanel",
                                                 [then] {
                                                   // Instance is looked up when the entry's turn comes,
                                                   // not when it is queued, because the object may be
                                                   // gone by then.
                                                   if (Instance) Instance->Open(then);
                                                 },
                                                 &StarterPackOpen::IsUnlocked});
  return true;
}

Routine StarterPackOpen::SetTimeInButton() {
  co_await NextFrame();
  SetButtonState();
  // The level is tested on each pass. If the offers are locked, the routine ends and doesn't wait
  // for the level.
  while (IsUnlocked()) {
    // Done before the text is written, so that the button shows the new offer's time instead of
    // "00 : 00".
    if (StarterTimeLeft() == TimeSpan()) UpdateCurentSelected();
    TimerText->SetPlain(TimeLeftText());
    // Unscaled, so the countdown goes on when game time is slowed or paused.
    co_await UnscaledSeconds(1);
  }
}

// The button stays hidden until the window has been marked as shown, even if the offers are
// unlocked.
void StarterPackOpen::SetButtonState() { ButtonObject->SetActive(IsUnlocked() && IsStarterPackPopupOpen()); }

void StarterPackOpen::OpenCurrentStarterPack() { Open({}); }

void StarterPackOpen::Open(const Callback<>& then) {
  // A click counts as well: any opening clears the flag and moves the level mark on, so with a
  // positive interval AutoOpenReady is false afterwards.
  IsAutoOpen = false;
  SetLevelReachVal();
  _popupManager->Show<StarterPacksPanel>({.callback = then});
}
