#include "game/startup/home/PopUpAutoOpenManager.h"

#include <algorithm>

#include "engine/device/Notifications.h"
#include "engine/inject/Signals.h"
#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "game/core/app/SceneNames.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/HudPort.h"
#include "game/shell/popups/PopupManagerExtansions.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/turns/Greeting.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"
#include "game/startup/home/MainSceneLoader.h"

REGISTER(PopUpAutoOpenManager);

namespace {

constexpr int kFirstLevelWithList = 2;
constexpr float kDelayBeforeEffects = 0.5f;
constexpr float kDelayAfterEffects = 1;

int PlayerLevel() { return SPrefs::GetInt(DBKeys::Level); }

int Today() { return GameUtilities::Now().DayOfYear(); }

void Note(std::string_view text) { DebugClass::DebugMessageWithColor(text, "yellow"); }

void AddOne(std::string_view key) { SPrefs::SetInt(key, SPrefs::GetInt(key) + 1); }

void CountGameOpening() {
  if (SPrefs::GetInt(PopUpAutoOpenManager::LastGameOpenedDayKey) != Today()) {
    SPrefs::SetInt(PopUpAutoOpenManager::LastGameOpenedDayKey, Today());
    AddOne(PopUpAutoOpenManager::TotalGameOpenedDayCountKey);
  }
  AddOne(PopUpAutoOpenManager::TotalSessionCountKey);
}

void BlockInput(bool blocked) {
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->BlockUiInteraction(blocked);
}

// Under a blocked input no widget hears the finger.
Button* ButtonJustPressed() {
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase != Touch::Phase::Ended || touch.cancelled) continue;
    GameObject* const target = Input::HitAt(touch.position).target;
    if (target && target == Input::HitAt(touch.start).target) return target->Get<Button>();
  }
  return nullptr;
}

bool IsUpdatePending() {
  return UpdateAppManager::updateActionPending == UpdateAction::UpdateAvalible &&
         UpdateAppManager::UpdateShowLevelCondition();
}

// Without a network a missing area cannot come, and in place of an outdated one the present room serves as well: that
// is not said after every level.
bool IsRoomWanted() {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  const int area = SPrefs::GetInt(DBKeys::ActiveAreaNo);
  if (!bundles || !bundles->IsAreaAvailableInAssetBundle(area)) return false;
  const bool isOnline = !InternetChecker::IsInternetOff();
  if (!bundles->IsAreaLocallyCached(area)) return isOnline || !Greetings::WasSeenInSession("AllBundleDownloadPopup");
  return bundles->NeedsDownload(area) && isOnline && !Greetings::WasSeenToday("AllBundleDownloadPopup");
}

void OfferRoom() {
  AllBundleDownloadPopup::IsAutoDownload = true;
  PopupManager::Instance->Show("AllBundleDownloadPopup");
}

const Greetings::Row kUpdate({.window = "UpdateVersionPopup",
                              .rank = Greeting::Rank::Notice,
                              .isDue = &IsUpdatePending});
const Greetings::Row kRoom({.window = "AllBundleDownloadPopup",
                            .rank = Greeting::Rank::Notice,
                            .isDue = [] { return !IsUpdatePending() && IsRoomWanted(); },
                            .show = &OfferRoom});

}  // namespace

void PopUpAutoOpenManager::Describe(Description<PopUpAutoOpenManager>& type) {
  type.Field("showAfterLevels", &PopUpAutoOpenManager::showAfterLevels)
      .Inject(&PopUpAutoOpenManager::popupManager)
      .Inject(&PopUpAutoOpenManager::signals)
      .Call("CheckAuto", &PopUpAutoOpenManager::CheckAuto)
      .Call("ClearData", &PopUpAutoOpenManager::ClearData);
}

int PopUpAutoOpenManager::GetTotalSessionCount() { return SPrefs::GetInt(TotalSessionCountKey); }

int PopUpAutoOpenManager::GetTotalGameOpenedDayCount() { return SPrefs::GetInt(TotalGameOpenedDayCountKey); }

void PopUpAutoOpenManager::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  CountGameOpening();
}

void PopUpAutoOpenManager::OnStart() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, &PopUpAutoOpenManager::StartMainSceneSteps);
  Notifications::Current().OnOpened.Add(this, &PopUpAutoOpenManager::OnReminderPressed);
}

// Before home has opened, and in a level, what it promises waits for his homecoming.
void PopUpAutoOpenManager::OnReminderPressed() {
  if (Scenes::Active().Name() == SceneNames::kMain && !Scenes::Get(SceneNames::kPreloader)) Run(KeepPromise());
}

Routine PopUpAutoOpenManager::KeepPromise() {
  // A press on the main screen only puts it off.
  constexpr double kPause = 1;
  for (;;) {
    const Turn turn = Turns::Join(TurnOf::Gift);
    const bool comes = co_await turn.Comes();
    const std::vector<Greeting> greetings = Greetings::InOrder();
    const auto promised = std::ranges::find_if(greetings, [this](const Greeting& greeting) {
      return Greetings::IsPromised(greeting.window) && IsDue(greeting);
    });
    if (promised == greetings.end()) co_return;
    if (comes) co_return Open(*promised);
    co_await RealSeconds(kPause);
  }
}

void PopUpAutoOpenManager::StartMainSceneSteps() {
  if (PlayerLevel() < kFirstLevelWithList) return Note("StartMainSceneSteps Not Start!");
  Note("StartMainSceneSteps Input Blocked");
  BlockInput(true);
  landing = Turns::Join(TurnOf::Landing);
  if (IsGiftDue()) gift = Turns::Join(TurnOf::Gift);
  isLanding = true;
  // At the session's start nothing lands, and the list comes first.
  if (GlobalVariable::CurrentSessionLevelChange > 0) Run(HearEarlyPress());
  const Callback<> afterEffects(this, [this] {
    landing.Leave();
    Tween::After(this, kDelayAfterEffects, &PopUpAutoOpenManager::EndLanding);
  });
  Tween::After(this, kDelayBeforeEffects, [afterEffects] { HudPort::Get().PlayEventCollectionEffects(afterEffects); });
}

// Who wants the next level need not watch what the last one has earned: it lands all the same.
Routine PopUpAutoOpenManager::HearEarlyPress() {
  Ref<Button> pressed;
  co_await Until([&] {
    pressed = ButtonJustPressed();
    return !isLanding || (pressed && Turns::MayEnd());
  });
  if (!isLanding) co_return;
  EndLanding();
  if (!Input::IsBlocked()) pressed->Click();
}

void PopUpAutoOpenManager::EndLanding() {
  if (!std::exchange(isLanding, false)) return;
  landing.Leave();
  CheckForAutoOpenPopups({this, &PopUpAutoOpenManager::CheckForBoosterUnlock});
}

void PopUpAutoOpenManager::CheckForAutoOpenPopups(const Callback<>& actionToCallOnAutoOpenFinish) {
  Note("StartMainSceneSteps Input Unblocked!");
  BlockInput(false);
  StopAutoOpen();
  actionToCallOnAutoOpenFinish();
  talk = Run(Greet());
}

Routine PopUpAutoOpenManager::Greet() {
  std::optional<Turn> gifts = std::exchange(gift, {});
  const Turn windows = Turns::Join(TurnOf::Window);
  const Turn* turn = gifts ? &*gifts : &windows;
  isRunning = co_await turn->Comes() && Scenes::Active().Name() != SceneNames::kMinigame;
  isListDecided = true;
  if (!isRunning) co_return;
  using enum Greeting::Rank;
  bool isAsked = false;
  for (const Greeting& greeting : Greetings::InOrder()) {
    if (isAsked && greeting.rank >= Comfort) break;
    if (gifts && greeting.rank > Gift && !Greetings::IsPromised(greeting.window)) {
      // What is new at home comes between.
      gifts.reset();
      turn = &windows;
      isRunning = false;
      isRunning = co_await turn->Comes();
      if (!isRunning) co_return;
    }
    if (!IsDue(greeting)) continue;
    Open(greeting);
    co_await Until([&] { return turn->IsOver() || (Turns::IsScreenFree() && Input::Touches().empty()); });
    isRunning = !turn->IsOver();
    if (!isRunning) co_return;
    if (greeting.rank == Notice) break;
    isAsked |= greeting.rank >= Comfort;
  }
  isRunning = false;
  onListEnded.Raise();
}

// Who presses "Play" while a villager talks would never hear that he has won something.
bool PopUpAutoOpenManager::IsGiftDue() const {
  using enum Greeting::Rank;
  return std::ranges::any_of(Greetings::InOrder(), [this](const Greeting& greeting) {
    const bool isFirst = greeting.rank == Outcome || greeting.rank == Gift || Greetings::IsPromised(greeting.window);
    return isFirst && IsDue(greeting);
  });
}

bool PopUpAutoOpenManager::IsDue(const Greeting& greeting) const {
  const bool isForBeginners = greeting.rank == Greeting::Rank::Notice || Greetings::IsPromised(greeting.window);
  return (PlayerLevel() >= showAfterLevels || isForBeginners) && Greetings::IsDue(greeting);
}

void PopUpAutoOpenManager::Open(const Greeting& greeting) {
  SPrefs::SetInt(LastOffersAutoOpenedDayKey, Today());
  Greetings::NoteSeen(greeting.window);
  hasGreeted = true;
  greeting.show ? greeting.show() : void(PopupManagerExtansions::Show(popupManager, greeting.window));
}

void PopUpAutoOpenManager::StopAutoOpen() {
  isRunning = false;
  talk.Stop();
}

void PopUpAutoOpenManager::CheckForBoosterUnlock() {
  const GameObject* const mainObject = Scenes::Find("MainObject");
  if (MainSceneLoader* const loader = mainObject ? mainObject->Get<MainSceneLoader>() : nullptr)
    loader->CheckBoosterUnlocks();
}

void PopUpAutoOpenManager::CheckAuto() {
  CheckForAutoOpenPopups({this, [] { DebugClass::DebugNormalMessage("TstOpenFin"); }});
}

void PopUpAutoOpenManager::ClearData() {
  for (const char* const key : {LastOffersAutoOpenedDayKey, TotalGameOpenedDayCountKey, LastGameOpenedDayKey}) {
    SPrefs::DeleteKey(key);
  }
  CountGameOpening();
}
