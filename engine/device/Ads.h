#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/math/Vec.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"

struct Sprite;

NAMED_ENUM(AdNetwork, First, Second);

NAMED_ENUM(AdKind, Rewarded, Interstitial, AppOpen, Native, Banner);

// Earned means that a full-screen ad was watched to its end and has closed, or that a banner or native ad has appeared.
NAMED_ENUM(AdResult, Earned, ClosedEarly, Failed);

struct AdPayment {
  // In millionths of the currency's unit: 12000 are 0.012 USD.
  int64_t micros = 0;
  std::string currency;
  // "Estimated" or "Precise".
  std::string precision;
};

// Where a banner or native ad is shown. Lengths are in dp: 160 dp are one inch.
struct AdPlace {
  // A point of the safe area, from (0, 0) in its lower left corner to (1, 1). The ad is placed with the same point of
  // its own there: (1, 1) puts the ad's upper right corner into that of the safe area.
  Vec2 anchor{0.5f, 0};
  Vec2 offset;
  // A width of 0 means the whole width of the safe area.
  Vec2 size{320, 50};
};

// The parts of a native ad, for a game that draws the ad itself.
struct AdContent {
  std::string advertiser;
  std::string headline;
  std::string callToAction;
  // From 0 to 5 stars.
  float rating = 0;
  std::shared_ptr<const Sprite> icon;
  std::shared_ptr<const Sprite> picture;
};

// An ad unit, which holds at most one loaded ad. Showing a full-screen ad uses it up; banners and native ads stay
// loaded. The scene that asked for an ad may be gone when the ad ends, so give rewards in a service that lives as long
// as the process.
class Ad : public Tracked {
 public:
  virtual bool IsReady() const = 0;
  // Resolves in a later frame: true if an ad is ready then.
  virtual Promise<bool> Load() = 0;
  // Shows the ad. Calls `done` once, in a later frame, with an AdResult.
  template <class O, class F>
  void Show(const O& owner, F done) {
    Present({owner, std::move(done)});
  }
  void Show() { Present({}); }
  virtual bool IsShowing() const = 0;
  // Takes a banner or native ad off the screen.
  virtual void Hide() = 0;
  // Hides the ad, and drops what was loaded. For all kinds of ads.
  virtual void Discard() = 0;
  virtual void SetPlace(const AdPlace& place) = 0;

  // Returns the parts of the loaded ad, or nullopt if there is none. A game that draws the ad itself must call
  // ReportShown when the ad appears, and ReportClicked when the player presses it.
  virtual std::optional<AdContent> Content() const = 0;
  virtual void ReportShown() = 0;
  virtual void ReportClicked() = 0;

  Event<> OnOpened;
  // Raised when a rewarded ad has been watched to its end. The ad may stay open for as long as the player likes.
  Event<> OnEarned;
  Event<> OnClicked;
  // Raised when the player returns to the game after a click on the ad.
  Event<> OnReturned;
  Event<const AdPayment&> OnPaid;

 protected:
  virtual void Present(Callback<AdResult> done) = 0;
};

// An ad network. To show a video:
//
//   Ad& video = Ads::Of(AdNetwork::First).Unit(AdKind::Rewarded);
//   if (video.IsReady()) video.Show(this, [this](AdResult result) { .. }); else video.Load();
class Ads {
 public:
  static Ads& Of(AdNetwork network);
  virtual ~Ads() = default;

  // False on a device that doesn't have this network at all.
  virtual bool IsPresent() const { return true; }
  // Starts the network, and resolves in a later frame. Loading an ad also starts the network if necessary.
  virtual Promise<> Start() = 0;
  virtual bool IsStarted() const = 0;
  // Returns the same ad unit for the same kind and id, for as long as the App runs.
  virtual Ad& Unit(AdKind kind, std::string_view id = {}) = 0;

  // Raised for the payments of all ad units in this network, after the unit's own OnPaid.
  Event<AdKind, const AdPayment&> OnPaid;
};
