/*
 * Imitates an ad network with made-up advertisers. Load waits a moment, then FinishLoading gives
 * the unit its content, if AdPace and the device's connection allow it. Present shows that content
 * either as a full-screen card with a countdown or as a card in its place, and ReportShown raises
 * the payment and tells AdPace. The units of a network share `fullScreen`, which admits one
 * full-screen ad at a time, and the counter that picks the next advertiser. StandIns records the
 * calls and can supply answers that replace the usual course.
 */
#include "engine/device/DesktopAds.h"

#include "engine/audio/Audio.h"
#include "engine/device/AdCountdown.h"
#include "engine/device/AdPace.h"
#include "engine/device/DeviceScreen.h"
#include "engine/device/StandIns.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/run/Workers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"

namespace {

constexpr double kLoadSeconds = 0.3;
constexpr float kDpPerInch = 160;
constexpr float kBestRating = 5;
constexpr float kSilence = 80;

struct Deal {
  // How long the player must watch the ad. 0 for ads that don't fill the screen.
  float seconds;
  int64_t micros;
};

// One entry for each AdKind, in the same order.
constexpr Deal kDeals[] = {{5, 12'000}, {3, 8'000}, {2, 5'000}, {0, 900}, {0, 400}};

struct Advertiser {
  static void Describe(Description<Advertiser>& type) {
    type.Field("name", &Advertiser::name).Field("headline", &Advertiser::headline).Field("action", &Advertiser::action);
    type.Field("rating", &Advertiser::rating).Field("icon", &Advertiser::icon).Field("picture", &Advertiser::picture);
  }

  std::string name;
  std::string headline;
  std::string action;
  float rating = 0;
  std::string icon;
  std::string picture;
};

CHECK_CONTENT("settings/ads", std::vector<Advertiser>);

}  // namespace

// One ad unit, owned by the network that it refers to. `content` is the loaded ad, and `view` is
// the card of a banner or native ad. A full-screen ad has no `view`; `ads.fullScreen` points to
// its unit instead.
class DesktopAds::DesktopAd final : public Ad {
 public:
  DesktopAd(DesktopAds& ads, AdKind kind, std::string_view id)
      : ads(ads), kind(kind), name(Concat(EnumName(ads.network), " ", EnumName(kind), id.empty() ? "" : " ", id)) {}

  // An ad that is on the screen stays ready, although showing it has just started a new wait in
  // AdPace. One that is loaded but not shown has to sit out a wait that another unit caused.
  bool IsReady() const override { return content && (view || WaitForNext() == 0); }
  bool IsShowing() const override { return view || ads.fullScreen == this; }
  std::optional<AdContent> Content() const override { return content; }

  Promise<bool> Load() override {
    StandIns::Record("Ads.Load", name);
    // A second call during loading gets the same promise, so one load answers all of its callers.
    if (loading) return *loading;
    Workers::RunLater(Callback<>(this, &DesktopAd::FinishLoading), kLoadSeconds);
    return loading.emplace();
  }

  void Hide() override {
    if (!view) return;
    StandIns::Record("Ads.Hide", name);
    view->Object().Destroy();
    view = nullptr;
    // While AdPace demands a wait, the ad can't be shown again, so it is dropped and the next Load
    // brings another. If a banner is hidden after 4 minutes, 6 of the 10 are left and it goes.
    // After 10 minutes it stays and can return, without a second payment.
    if (WaitForNext() > 0) content.reset();
  }

  void Discard() override {
    // Still needed after Hide, which returns early without a view and may keep the content.
    Hide();
    content.reset();
  }

  void SetPlace(const AdPlace& value) override {
    place = value;
    if (view) ShowInPlace();
  }

  void ReportShown() override {
    OnOpened.Raise();
    // The same ad can appear several times, for instance when its place changes hands. OnOpened is
    // raised each time, but the payment and the note to AdPace come once for each loaded content.
    if (std::exchange(paid, true)) return;
    const AdPayment payment{kDeals[size_t(kind)].micros, "USD", "Estimated"};
    OnPaid.Raise(payment);
    ads.OnPaid.Raise(kind, payment);
    if (keepsPace) AdPace::Current().NoteShown(kind);
  }

  void ReportClicked() override {
    StandIns::Record("Ads.Click", name);
    OnClicked.Raise();
    // Nothing here leaves the game, so the player's return follows by itself in a later frame.
    Workers::RunLater(Callback<>(this, [this] { OnReturned.Raise(); }));
  }

 private:
  double WaitForNext() const { return keepsPace ? AdPace::Current().WaitFor(kind) : 0; }

  // May run several times for one Load. `loading` stays set in between, so further calls of Load
  // join the same wait.
  void FinishLoading() {
    ads.started = true;
    const std::optional<std::string> answer = StandIns::TakeAnswer("Ads.Load");
    // An answer from StandIns switches the pace off for this unit, and the wait below is then 0. A
    // later load without an answer switches it on again.
    keepsPace = !answer;
    // A wait of 300 seconds schedules the next try in 300, but one of 0.2 seconds in 1, so that a
    // small remainder doesn't cause a rapid series of tries.
    const double wait = WaitForNext();
    // AdPace doesn't allow an ad yet. A full-screen ad goes on loading until then: if it failed, callers that show ads
    // between two screens would stop asking after some failures. A banner fails at once, because callers load it each
    // time that they want to show it.
    if (wait > 0 && kDeals[size_t(kind)].seconds > 0)
      return void(Tween::After(this, std::max(float(wait), 1.0f), [this] { FinishLoading(); }));
    // No answer at all also differs from "none", so an ad is then available unless the device is
    // offline or AdPace objects.
    const bool isFilled = answer != "none" && wait == 0 && Device::Current().IsOnline();
    // Content that is already loaded is kept. Loading again neither uses up an advertiser nor
    // allows a second payment.
    if (isFilled && !content) {
      content = ads.NextContent();
      paid = false;
    }
    // `loading` is cleared before the promise resolves, so that a listener can call Load again and
    // start afresh. The result is IsReady, not isFilled, because older content may still be ready
    // when this load brought none.
    std::exchange(loading, std::nullopt)->Resolve(IsReady());
  }

  void Present(Callback<AdResult> done) override {
    StandIns::Record("Ads.Show", name);
    const bool fillsScreen = kDeals[size_t(kind)].seconds > 0;
    // Even a refusal is reported in a later frame, so `done` doesn't run inside the caller's Show.
    if (!IsReady() || (fillsScreen && ads.fullScreen)) return Workers::RunLater([done] { done(AdResult::Failed); });
    if (fillsScreen) return FillScreen(std::move(done));
    ShowInPlace();
    Workers::RunLater(Callback<>(this, [this, done] {
      ReportShown();
      done(AdResult::Earned);
    }));
  }

  void FillScreen(Callback<AdResult> done) {
    ads.fullScreen = this;
    isEarned = false;
    const auto close = [this, done = std::move(done)](const std::string& answer) {
      // Cleared before `done` runs, so that the callback can show the next full-screen ad.
      ads.fullScreen = nullptr;
      if (answer == "fail") return done(AdResult::Failed);
      // With a card, ReportShown has been scheduled below. Without one, the answer came with
      // nothing on the screen, and the ad counts as shown here, unless it failed.
      if (!hasCard) ReportShown();
      if (answer == "earn") Earn();
      done(answer == "earn" ? AdResult::Earned : AdResult::ClosedEarly);
    };
    DeviceCard* const card = StandIns::Ask("Ads.Show", "device/ad", {this, close});
    // Tells `close` whether a card was opened. Ask returns null if there is none to wait for.
    hasCard = card != nullptr;
    if (card) {
      // On a phone the ad would stop the game and its music. Here only the music is silenced.
      Audio::Duck(card, kSilence);
      Dress(*card);
      card->Object().Get<AdCountdown>()->Begin(kDeals[size_t(kind)].seconds, kind == AdKind::Rewarded,
                                               {this, &DesktopAd::Earn});
      Workers::RunLater(Callback<>(this, &DesktopAd::ReportShown));
    }
    // The ad is used up, so another Show fails until the next Load. This must come after Dress,
    // which reads the content.
    content.reset();
  }

  void Earn() {
    // The countdown calls this at its end, and `close` again for the answer "earn". `isEarned`
    // lets just the first call raise the event. Without a card, `close` is the one that raises it.
    if (kind == AdKind::Rewarded && !std::exchange(isEarned, true)) OnEarned.Raise();
  }

  // Shows the ad in its place. The template has the smallest size that its layout needs. It is scaled to fit into the
  // place, and then stretched to fill it.
  void ShowInPlace() {
    // At 320 dots per inch, a dp is 2 pixels. With 4 pixels per unit that makes 0.5 units, so a
    // place of 320 x 50 dp measures 160 x 25 units.
    const float unitsPerDp = Device::Current().dotsPerInch / kDpPerInch / DeviceScreen::PixelsPerUnit();
    Vec2 size = place.size * unitsPerDp;
    if (size.x <= 0) size.x = Device::Current().SafeArea().Width() / DeviceScreen::PixelsPerUnit();
    // The card is made anew instead of resized, because a new shape may need the other template:
    // 320 x 50 takes the banner, 300 x 250 the poster.
    if (view) view->Object().Destroy();
    view = DeviceScreen::Show(size.x > 2 * size.y ? "device/banner" : "device/poster", DeviceScreen::Layer::Banners);
    if (!view) return;
    Dress(*view);
    Rect& rect = *view->Object().Get<Rect>();
    // The smaller ratio wins, so the layout fits both ways. A template of 400 x 100 in a place of
    // 200 x 25 gets the scale 0.25. Its size then becomes 800 x 100, which the scale turns into
    // exactly 200 x 25.
    const float scale = std::min(size.x / rect.Width(), size.y / rect.Height());
    // Written as a negation so that it also catches NaN, which 0 / 0 gives. The division by the
    // scale below needs a positive number.
    if (!(scale > 0)) return;
    view->Object().SetLocalScale(scale);
    rect.SetAnchor(place.anchor);
    rect.SetPivot(place.anchor);
    rect.SetSize(size / scale);
    rect.SetAnchoredPosition(place.offset * unitsPerDp);
  }

  // Needs loaded content. The template may leave out "rating", but it must have "visit" with a
  // button.
  void Dress(DeviceCard& card) {
    card.SetText("advertiser", content->advertiser).SetText("headline", content->headline);
    card.SetText("visit/label", content->callToAction);
    card.SetPicture("icon", content->icon).SetPicture("picture", content->picture);
    if (GameObject* const stars = card.Object().Find("rating"))
      stars->Get<Image>()->SetFill(content->rating / kBestRating);
    card.Object().Find("visit")->Get<Button>()->OnClick.Add(this, &DesktopAd::ReportClicked);
  }

  DesktopAds& ads;
  AdKind kind;
  std::string name;
  AdPlace place;
  // Has a value just while a load is under way, including the time spent waiting for AdPace.
  std::optional<Promise<bool>> loading;
  std::optional<AdContent> content;
  // Whether AdPace decides when this ad is ready. False if a test has set the answer to Load.
  bool keepsPace = true;
  bool paid = false;
  bool hasCard = false;
  bool isEarned = false;
  Ref<DeviceCard> view;
};

// Without an answer for "Ads.Network", the network counts as present.
bool DesktopAds::IsPresent() const { return StandIns::TakeAnswer("Ads.Network") != "absent"; }

Promise<> DesktopAds::Start() {
  StandIns::Record("Ads.Start", EnumName(network));
  const Promise<> done;
  Workers::RunLater(Callback<>(this, [this, done] {
    started = true;
    done.Resolve();
  }));
  return done;
}

Ad& DesktopAds::Unit(AdKind kind, std::string_view id) {
  // The map holds pointers, so the references that were handed out stay valid when more units are
  // added. An empty id is a key like any other.
  std::unique_ptr<Ad>& unit = units[{kind, std::string(id)}];
  if (!unit) unit = std::make_unique<DesktopAd>(*this, kind, id);
  return *unit;
}

// Goes through the advertisers in turn, across all units of the network: with three of them, the
// fourth ad is the first one again. If the list is missing or empty, the ad has empty parts but
// still counts as loaded.
AdContent DesktopAds::NextContent() {
  const auto all = Assets::Load<std::vector<Advertiser>>("settings/ads");
  if (!all || all->empty()) return {};
  const Advertiser& next = (*all)[served++ % all->size()];
  return {next.name,   Terms::Resolve(next.headline), Terms::Resolve(next.action),
          next.rating, Sprite::Named(next.icon),      Sprite::Named(next.picture)};
}
