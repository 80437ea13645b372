/*
 * Grants rewards and shows them, either on cart, ribbon and chest screens that wait in queues, or
 * as icons that fly between the screen and the side panel's counters. The static entry points work
 * on the newest enabled panel. Without one, a grant still stands, and a requester's action runs at
 * once. Counters go back to the old amount right after the grant and count to the new one when an
 * icon lands or, for outgoing items, takes off. A flight stops the pending close of its panel,
 * opens the panel if needed and starts the close anew. OnDisabled ends all this and runs the
 * actions still waiting.
 */
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/run/Device.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/screens/CartAnimationPopUp.h"
#include "game/hud/rewards/screens/RibbonRewardChestScreen.h"
#include "game/hud/rewards/screens/RibbonRewardScreen.h"
#include "game/hud/tweens/WindowPurse.h"
#include "game/shell/helpers/CustomExtensionMethods.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/widgets/ImageTextItem.h"

REGISTER(SidePanelPopUp);

namespace {

// Timing of an icon before its jump. Both times start together: the icon grows for `grow` seconds,
// and the jump begins after `wait` seconds. For a hidden panel the wait is 0.3 seconds, so most of
// the panel's slide of 0.35 seconds is over when the icon jumps.
struct TakeOff {
  float grow;
  float wait;
};

constexpr TakeOff kWithPanelOut{0.1f, 0.1f};
constexpr TakeOff kWithPanelHidden{0.2f, 0.3f};
constexpr float kGrowth = 1.5f;
constexpr float kJumpSeconds = 0.45f;
constexpr float kInwardScale = 0.4f;
constexpr float kOutwardScale = 0.8f;

constexpr float kHiddenX = -250;
constexpr float kBesideNeighbourX = 285;
constexpr float kMinMainX = 10;
constexpr float kMaxMainX = 100;
constexpr float kSlideInSeconds = 0.35f;
constexpr float kWidenSeconds = 0.3f;
constexpr float kSlideOutSeconds = 0.1f;

// Indexed by PanelKind.
constexpr const char* kLandingSounds[] = {"reward/booster-land", "reward/coin", "reward/star", "reward/heart",
                                          "reward/heart"};

// Keeps the main panel clear of a notch, within limits: a safe area that starts at 0 gives 10, one
// at 44 gives 44, and one at 130 gives 100.
float GetBoosterPanelSideScrollValue() { return std::clamp(Device::Current().SafeArea().min.x, kMinMainX, kMaxMainX); }

}  // namespace

void SidePanelPopUp::Describe(Description<SidePanelPopUp>& type) {
  using Self = SidePanelPopUp;
  type.Inject(&Self::popupManager)
      .Field("m_jumpoffset", &Self::m_jumpoffset)
      .Field("m_movableItem", &Self::m_movableItem)
      .Field("m_boosterStoragePanel", &Self::m_boosterStoragePanel)
      .Field("m_sidePanelItem", &Self::m_sidePanelItem)
      .Field("m_imageCollection", &Self::m_imageCollection)
      .Field("m_imageParent", &Self::m_imageParent)
      .Field("m_canvas", &Self::m_canvas)
      .Field("m_coinStoragePanel", &Self::m_coinStoragePanel)
      .Field("m_StarStoragePanel", &Self::m_StarStoragePanel)
      .Field("m_heartStoragePanel", &Self::m_heartStoragePanel)
      .Field("m_heartAddStoragePanel", &Self::m_heartAddStoragePanel)
      .Field("m_cartScreen", &Self::m_cartScreen)
      .Field("defaultCoinPanel", &Self::defaultCoinPanel)
      .Field("defaultHeartPanel", &Self::defaultHeartPanel)
      .Field("customPosition", &Self::customPosition)
      .Field("_closeWaitTime", &Self::_closeWaitTime);
}

// Forgets panels that no longer exist, then takes the last of the list. The result may be null.
SidePanelPopUp* SidePanelPopUp::NewestEnabled() {
  std::erase_if(enabledPanels, [](const Ref<SidePanelPopUp>& panel) { return !panel; });
  return enabledPanels.empty() ? nullptr : enabledPanels.back().Get();
}

bool SidePanelPopUp::IsBoosterPanelOut() {
  const SidePanelPopUp* const self = NewestEnabled();
  // This stays true while the panel slides out, until PutAway. isOpened is already false by then.
  return self && self->panels[kMain].isOnScreen;
}

// Sets the counters back to the old amounts, so the grant must come first. A null result means
// that the action has already run, and the caller must only return.
SidePanelPopUp* SidePanelPopUp::PrepareShow(const Pairs& pairs, const Callback<>& action) {
  SidePanelPopUp* const self = NewestEnabled();
  if (!self || pairs.empty()) {
    action();
    return nullptr;
  }
  self->UpdateSidePanel(pairs);
  return self;
}

template <class Screen, class Begin>
void SidePanelPopUp::Present(RequestQueue& queue, Callback<> action, Begin begin) {
  const auto show = [this, begin](const Callback<>& done) {
    const Ref<Screen> screen = popupManager->Show<Screen>();
    // If the popup can't be shown, the action runs here. The check returned below is then false at
    // once, and the queue goes on.
    screen ? begin(*screen, done) : done();
    return [screen] { return screen && !screen->IsClosing(); };
  };
  Enqueue(queue, {show, std::move(action)});
}

void SidePanelPopUp::MoveItemsInCart(const Pairs& pairs, Callback<> action) {
  // Pay before looking for a panel, so that the player gets the rewards even if nothing can show
  // them.
  const Payouts::Receipt receipt = Payouts::Pay(pairs, {});
  SidePanelPopUp* const self = PrepareShow(pairs, action);
  if (!self) return;
  const auto show = [cart = self->m_cartScreen, pairs, receipt](const Callback<>& done) {
    cart->SetReceipt(receipt);
    cart->ShowCart(pairs, done);
    return [cart] { return cart && cart->IsShowing(); };
  };
  self->Enqueue(self->cartQueue, {show, std::move(action)});
}

void SidePanelPopUp::MoveItemInScreen(const Pairs& pairs, Callback<> action, std::string_view title,
                                      bool CanShowWatchAd) {
  const Payouts::Receipt receipt = Payouts::Pay(pairs, title);
  SidePanelPopUp* const self = PrepareShow(pairs, action);
  if (!self) return;
  // The request may wait behind others until the caller's text is gone. So it keeps its own string
  // instead of the view.
  const auto begin = [=, term = std::string(title)](RibbonRewardScreen& screen, const Callback<>& done) {
    screen.SetReceipt(receipt);
    screen.ShowScreen(pairs, done, term, CanShowWatchAd);
  };
  self->Present<RibbonRewardScreen>(self->ribbonQueue, std::move(action), begin);
}

void SidePanelPopUp::MoveItemInChest(const Pairs& pairs, Callback<> action, std::string_view title,
                                     ChestBoxColor color) {
  ShowGrantedInChest(pairs, std::move(action), title, color, {}, Payouts::Pay(pairs, title));
}

// Grants nothing itself. The caller must have paid the rewards already, because the counters
// derive the old amounts from the wallet.
void SidePanelPopUp::ShowGrantedInChest(const Pairs& pairs, Callback<> action, std::string_view title,
                                        ChestBoxColor color, std::string_view note, Payouts::Receipt receipt) {
  SidePanelPopUp* const self = PrepareShow(pairs, action);
  if (!self) return;
  const auto begin = [pairs, term = std::string(title), color, text = std::string(note), receipt](
                         RibbonRewardChestScreen& screen, const Callback<>& done) {
    screen.SetReceipt(receipt);
    screen.ShowChest(pairs, done, term, color);
    if (!text.empty()) screen.SetNote(text);
  };
  self->Present<RibbonRewardChestScreen>(self->chestQueue, std::move(action), begin);
}

void SidePanelPopUp::Enqueue(RequestQueue& queue, RequestQueue::Request request) {
  queue.waiting.push_back(std::move(request));
  // Each queue has one Serve routine at a time. If it is running, its loop finds the new request
  // by itself.
  if (!queue.isServed) Run(Serve(&queue));
}

Routine SidePanelPopUp::Serve(RequestQueue* queue) {
  queue->isServed = true;
  while (!queue->waiting.empty()) {
    const RequestQueue::Request request = std::move(queue->waiting.front());
    // The request leaves the queue before it is shown. From then on the screen looks after the
    // action, and OnDisabled runs only the actions of requests that are still queued.
    queue->waiting.pop_front();
    const RequestQueue::IsOpen isOpen = request.show(request.action);
    co_await While([&] { return isOpen(); });
  }
  queue->isServed = false;
}

void SidePanelPopUp::WatchAdDoubleReward(const ItemAmountPair& pair) {
  // This is the second grant of the same reward. With 10 coins and a reward of 50, the wallet goes
  // from 60 to 110, and `isDoubled` makes the counter start at 10 again.
  GameExtensions::AddInInventory(pair);
  if (SidePanelPopUp* const self = NewestEnabled()) self->UpdateSidePanel(pair, true);
}

void SidePanelPopUp::MoveItemInSidePanel(const ItemAmountPair& pair, Vec3 origin, float scale,
                                         const Payouts::Receipt& receipt) {
  GameExtensions::AddInInventory(pair);
  SidePanelPopUp* const self = NewestEnabled();
  if (!self) return;
  self->UpdateSidePanel(pair);
  self->Run(self->MoveItem(pair, &self->CreateView(pair, origin, scale), receipt));
}

void SidePanelPopUp::MoveItemOutSidePanel(const ItemAmountPair& pair, Vec3 end, float scale, Callback<> action) {
  GameExtensions::AddInInventory(pair);
  SidePanelPopUp* const self = NewestEnabled();
  if (!self) return action();
  self->UpdateSidePanel(pair);
  const int flight = ++self->lastFlight;
  // The action is filed under the flight's number. Whoever takes it out runs it, either the end of
  // the flight or OnDisabled, so it can't run twice.
  self->deductEffectCompleteActions[flight] = std::move(action);
  const Ref<WindowPurse> purse = self->PurseFor(PanelOf(pair.itemType));
  const Vec3 start = purse ? purse->Place() : self->PlaceOf(self->ChooseCounter(pair.itemType));
  GameObject& view = self->CreateView(pair, start, scale);
  self->Run(self->MoveOutSideItem(pair, &view, end, flight));
}

// Takes over icons that another screen has created and lets them fly. It doesn't touch the wallet,
// so the rewards must have been granted before.
void SidePanelPopUp::MoveItemAnimationFromChestAndCart(const Pairs& pairs, const Views& views) {
  if (pairs.empty()) return Log::Error("ItemContainer  is nullllll: :==> ");
  if (views.empty()) return Log::Error("Item is nullllll");
  SidePanelPopUp* const self = NewestEnabled();
  if (!self) return;
  self->UpdateSidePanel(pairs);
  // Pairs and views belong together by index. Surplus ones on either side are ignored, and so are
  // views that are gone.
  for (size_t i = 0; i < std::min(pairs.size(), views.size()); ++i) {
    if (!views[i]) continue;
    GameObject& view = views[i]->Object();
    // A tween left over from the old screen would pull the icon against its new flight.
    Tween::KillAll(view);
    // Move the icon out of its screen, which may close before the icon has landed.
    view.SetParent(self->m_imageParent);
    self->Run(self->MoveItem(pairs[i], &view));
  }
}

void SidePanelPopUp::SetDataForAnimation(bool hideCoinPanel, bool hideMainPanel, bool hideHeartPanel, bool hideAddLife,
                                         bool showDefaultCoin, bool showDefaultHeart, bool showCustomCoinPosition,
                                         GameObject* customPosition) {
  SidePanelPopUp* const self = NewestEnabled();
  if (!self) return;
  self->customPosition = customPosition;
  // The coin panel may still be out after an earlier reward. Hide it. Otherwise the player would see two coin counters
  // beside each other.
  if (hideCoinPanel) self->PutAway(kCoin);
  // To hide a panel means to mark it as opened without moving it: BeginFlight then sees no need to
  // slide it in. The mark lasts until ClosePanel or PutAway clears it. That is why PutAway has to
  // come before these lines.
  self->panels[kMain].isOpened = hideMainPanel;
  self->panels[kCoin].isOpened = hideCoinPanel;
  self->panels[kHeart].isOpened = hideHeartPanel;
  self->panels[kAddLife].isOpened = hideAddLife;
  self->canShowDefaultCoin = showDefaultCoin;
  self->canShowDefaultHeart = showDefaultHeart;
  self->canShowCustomCoinLocation = showCustomCoinPosition;
}

void SidePanelPopUp::OnDisabled() {
  // Leave the list first. The actions below may ask for new rewards, and those must not reach this
  // panel.
  std::erase_if(enabledPanels, [this](const Ref<SidePanelPopUp>& panel) { return panel.Get() == this; });
  // Stop the flights before clearing `arriving`, because each one holds an iterator into it.
  StopAll();
  arriving.clear();
  if (m_imageParent) {
    for (GameObject* const view : m_imageParent->Children()) view->Destroy();
  }
  for (int kind = 0; kind < kPanelCount; ++kind) PutAway(PanelKind(kind));

  // The map is emptied before the actions run, so an action that changes it can't disturb this
  // loop.
  for (const auto& [flight, action] : std::exchange(deductEffectCompleteActions, {})) action();
  for (RequestQueue* const queue : {&cartQueue, &ribbonQueue, &chestQueue}) {
    // This resets isServed too. Its routine has been stopped, and with the flag still set, Enqueue
    // would never start another one.
    const RequestQueue unserved = std::exchange(*queue, {});
    for (const RequestQueue::Request& request : unserved.waiting) request.action();
  }
}

void SidePanelPopUp::UpdateSidePanel(const Pairs& pairs) {
  for (const SidePanelItemContainer& counter : m_sidePanelItem) counter.ShowAmountBeforeGrant(pairs);
}

void SidePanelPopUp::UpdateSidePanel(const ItemAmountPair& pair, bool isDoubled) {
  for (const SidePanelItemContainer& counter : m_sidePanelItem) {
    // A counter that awaits another icon already shows its old amount. Writing it again would
    // reveal the full wallet too early: if a star is granted while coins are flying, the coin
    // counter must stay as it is.
    if (counter.itemType == pair.itemType || !AwaitsLanding(counter.itemType))
      counter.ShowAmountBeforeGrant(pair, isDoubled);
  }
}

bool SidePanelPopUp::AwaitsLanding(RewardableItemEnum kind) const {
  // An unlimited booster and its normal booster share one counter.
  return std::ranges::any_of(arriving, [kind](RewardableItemEnum flown) {
    return CustomExtensionMethods::GetNormalFromUnlimited(flown) ==
           CustomExtensionMethods::GetNormalFromUnlimited(kind);
  });
}

const SidePanelItemContainer* SidePanelPopUp::CounterOf(RewardableItemEnum kind) const {
  const auto found = std::ranges::find(m_sidePanelItem, kind, &SidePanelItemContainer::itemType);
  return found == m_sidePanelItem.end() ? nullptr : &*found;
}

// More than a lookup, since it uses up the flags from SetDataForAnimation. The later lines win
// over the earlier ones, and null sends the icon to customPosition through PlaceOf.
const SidePanelItemContainer* SidePanelPopUp::ChooseCounter(RewardableItemEnum kind) {
  const SidePanelItemContainer* counter = CounterOf(kind);
  if (std::exchange(canShowDefaultCoin, false)) counter = &defaultCoinPanel;
  if (std::exchange(canShowDefaultHeart, false)) counter = &defaultHeartPanel;
  // The kind is tested first, so that another item doesn't use up the flag before a coin comes.
  if (kind == RewardableItemEnum::Coin && std::exchange(canShowCustomCoinLocation, false)) counter = nullptr;
  return counter;
}

Vec3 SidePanelPopUp::PlaceOf(const SidePanelItemContainer* counter) const {
  if (counter && counter->panelItem) return counter->panelItem->WorldCenter();
  return customPosition ? customPosition->Position() : Vec3();
}

// Returns the coin counter of a window in view, or null if the item isn't a coin or another place
// was set for it. It reads the flags without clearing them, so ask before ChooseCounter does.
Ref<WindowPurse> SidePanelPopUp::PurseFor(PanelKind kind) const {
  if (kind != kCoin || canShowDefaultCoin || canShowCustomCoinLocation) return nullptr;
  return WindowPurse::InView();
}

// The item's own counter always does the counting, while the particles belong to the place that
// was chosen. The two differ if a default counter stands in.
void SidePanelPopUp::Arrive(const ItemAmountPair& pair, const SidePanelItemContainer* chosen) {
  if (const SidePanelItemContainer* const own = CounterOf(pair.itemType))
    own->AddBoosterValuesWithAnimation(pair, panels[kMain].isOpened);
  if (chosen) chosen->PlayParticle();
}

GameObject& SidePanelPopUp::CreateView(const ItemAmountPair& pair, Vec3 position, float scale) {
  ImageTextItem& view = *m_movableItem->Spawn<ImageTextItem>(m_imageParent);
  view.Init(m_imageCollection->GetItemImage(pair.itemType), pair.AmountDisplayString());
  view.Object().SetPosition(position);
  view.Object().SetLocalScale(scale);
  return view.Object();
}

float SidePanelPopUp::BeginFlight(PanelKind kind, GameObject& view, bool needsPanel) {
  // A close that is still pending would take the panel away while this icon is on its way.
  panels[kind].closeRoutine.Stop();
  // Settle this before OpenPanel, which changes isOpened.
  const bool opens = needsPanel && !panels[kind].isOpened;
  const TakeOff takeOff = opens ? kWithPanelHidden : kWithPanelOut;
  if (opens) OpenPanel(kind);
  Tween::Scale(view, view.LocalScale() * kGrowth, takeOff.grow).SetUnscaled();
  return takeOff.wait;
}

Tween SidePanelPopUp::Jump(GameObject& view, Vec3 to, float scale) const {
  Tween::Scale(view, Vec3(scale, scale, 0), kJumpSeconds).SetUnscaled();
  return Tween::Jump(view, to, m_jumpoffset, 1, kJumpSeconds).SetUnscaled();
}

Routine SidePanelPopUp::MoveItem(ItemAmountPair pair, Ref<GameObject> view, Payouts::Receipt receipt) {
  const PanelKind kind = PanelOf(pair.itemType);
  const Ref<WindowPurse> purse = PurseFor(kind);
  // Registered before the first wait, so that UpdateSidePanel spares this counter from the start.
  // The iterator later removes just this entry, even if a second item of the same kind is flying.
  const auto landing = arriving.insert(pair.itemType);
  co_await UnscaledSeconds(BeginFlight(kind, *view, !purse));
  const SidePanelItemContainer* const chosen = ChooseCounter(pair.itemType);
  StartClose(kind);
  // The icon may have been destroyed during the wait. A wild card doesn't jump at all and
  // disappears here.
  if (view && pair.itemType != RewardableItemEnum::WildCard) {
    co_await Jump(*view, purse ? purse->Place() : PlaceOf(chosen), kInwardScale);
    Audio::Play(kLandingSounds[kind], {.minGap = Audio::kUsualGap});
    Arrive(pair, chosen);
    if (purse) purse->Hop();
  }
  // Reached without a jump as well, so that the main screen doesn't show the payment again.
  receipt.MarkTold();
  arriving.erase(landing);
  if (view) view->Destroy();
}

Routine SidePanelPopUp::MoveOutSideItem(ItemAmountPair pair, Ref<GameObject> view, Vec3 end, int flight) {
  const PanelKind kind = PanelOf(pair.itemType);
  const Ref<WindowPurse> purse = PurseFor(kind);
  co_await UnscaledSeconds(BeginFlight(kind, *view, !purse));
  const SidePanelItemContainer* const chosen = ChooseCounter(pair.itemType);
  StartClose(kind);
  if (view && pair.itemType != RewardableItemEnum::WildCard) {
    // The item leaves the player's stock, so the counter changes at take-off and not, as in
    // MoveItem, after the jump.
    Arrive(pair, chosen);
    if (purse) purse->Hop();
    co_await Jump(*view, end, kOutwardScale);
  }
  if (view) view->Destroy();
  // Taking the action out before the call keeps the map free for whatever the action starts.
  if (const auto entry = deductEffectCompleteActions.extract(flight)) entry.mapped()();
}

SidePanelPopUp::PanelKind SidePanelPopUp::PanelOf(RewardableItemEnum kind) {
  switch (kind) {
    case RewardableItemEnum::Coin: return kCoin;
    case RewardableItemEnum::Star: return kStar;
    case RewardableItemEnum::Unlimited_Life: return kHeart;
    case RewardableItemEnum::Life: return kAddLife;
    default: return kMain;
  }
}

GameObject* SidePanelPopUp::ObjectOf(PanelKind kind) const {
  // The order must match PanelKind, as in kLandingSounds.
  return std::array{m_boosterStoragePanel, m_coinStoragePanel, m_StarStoragePanel, m_heartStoragePanel,
                    m_heartAddStoragePanel}[kind];
}

float SidePanelPopUp::SlideInPosition(PanelKind kind) const {
  if (kind == kMain) return GetBoosterPanelSideScrollValue();
  if (kind == kAddLife) return 0;
  // The coin panel makes way for an open heart panel and the other way round: the newcomer goes to
  // 285 instead of 0. The star panel also looks at the heart panel.
  return panels[kind == kHeart ? kCoin : kHeart].isOpened ? kBesideNeighbourX : 0;
}

void SidePanelPopUp::OpenPanel(PanelKind kind) {
  Panel& panel = panels[kind];
  // The main panel counts as opened only when its slide is complete. Until then, a further booster
  // restarts the slide and gets the longer take-off.
  if (kind != kMain) panel.isOpened = true;
  GameObject* const object = ObjectOf(kind);
  if (!object) return;
  panel.isOnScreen = true;
  m_canvas->SetActive(true);
  object->GetOrAdd<Group>().SetAlpha(1);
  // A slide-out may still be running, and its end would put the panel away again.
  panel.slide.Kill();
  panel.slide = Tween::Sequence(this)
                    .Append(Tween::MoveLocalX(object, SlideInPosition(kind), kSlideInSeconds))
                    .Join(Tween::ScaleX(object, 1, kWidenSeconds))
                    .SetUnscaled()
                    .OnComplete([&panel] { panel.isOpened = true; });
}

Routine SidePanelPopUp::ClosePanel(PanelKind kind) {
  co_await UnscaledSeconds(_closeWaitTime);
  Panel& panel = panels[kind];
  // From now on, the next item that flies must open the panel again.
  panel.isOpened = false;
  // A panel without an object has nothing to slide, so clearing the mark is enough.
  if (!ObjectOf(kind)) co_return;
  panel.slide.Kill();
  panel.slide = Tween::MoveLocalX(ObjectOf(kind), kHiddenX, kSlideOutSeconds).SetUnscaled();
  panel.slide.OnComplete(this, [this, kind] { PutAway(kind); });
}

void SidePanelPopUp::PutAway(PanelKind kind) {
  // A slide-in that went on would mark the panel as opened again when it completes.
  panels[kind].slide.Kill();
  panels[kind].isOpened = panels[kind].isOnScreen = false;
  if (GameObject* const object = ObjectOf(kind)) {
    object->SetLocalScale(1);
    // Beside a notch, a hidden panel would still be on the screen. So make it transparent as well.
    object->GetOrAdd<Group>().SetAlpha(0);
  }
  // The panels share this canvas, so it goes only when the last one has left. The flag above must
  // be cleared before this test.
  if (m_canvas && std::ranges::none_of(panels, &Panel::isOnScreen)) m_canvas->SetActive(false);
}
