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

// Earned: a full-screen ad was watched to its end and has closed; a banner or native ad has appeared.
NAMED_ENUM(AdResult, Earned, ClosedEarly, Failed);

struct AdPayment {
  // Millionths of the currency's unit.
  int64_t micros = 0;
  std::string currency;
  // "Estimated" or "Precise".
  std::string precision;
};

// Where a banner or native ad lies. Lengths are in dp, 160 to the inch.
struct AdPlace {
  // This point of the ad lies on the same point of the safe area; (0, 0) is the lower left corner.
  Vec2 anchor{0.5f, 0};
  Vec2 offset;
  // A width of 0 is all there is.
  Vec2 size{320, 50};
};

// What a native ad consists of, for a game that draws it itself.
struct AdContent {
  std::string advertiser;
  std::string headline;
  std::string callToAction;
  // Of 5.
  float rating = 0;
  std::shared_ptr<const Sprite> icon;
  std::shared_ptr<const Sprite> picture;
};

// One ad unit, which holds at most one loaded ad. A full-screen ad is used up by showing it; the others stay loaded.
// The scene that asked may be gone when an ad ends: grant in a service that lives as long as the process.
class Ad : public Tracked {
 public:
  virtual bool IsReady() const = 0;
  // Whether one is ready then; never answered inside the call.
  virtual Promise<bool> Load() = 0;
  // `done` hears an AdResult once, never inside the call.
  template <class O, class F>
  void Show(const O& owner, F done) {
    Present({owner, std::move(done)});
  }
  void Show() { Present({}); }
  virtual bool IsShowing() const = 0;
  // Takes a banner or native ad off the screen; Discard also lets go of what was loaded, of any kind.
  virtual void Hide() = 0;
  virtual void Discard() = 0;
  virtual void SetPlace(const AdPlace& place) = 0;

  // None unless it is ready. Who draws it tells when it is on the screen and when it is pressed.
  virtual std::optional<AdContent> Content() const = 0;
  virtual void ReportShown() = 0;
  virtual void ReportClicked() = 0;

  Event<> OnOpened;
  // A rewarded ad has been watched to its end; it may stay open for as long as the player likes.
  Event<> OnEarned;
  Event<> OnClicked;
  // The player is back from what his click had opened.
  Event<> OnReturned;
  Event<const AdPayment&> OnPaid;

 protected:
  virtual void Present(Callback<AdResult> done) = 0;
};

// An ad network:
//
//   Ad& video = Ads::Of(AdNetwork::First).Unit(AdKind::Rewarded);
//   if (video.IsReady()) video.Show(this, [this](AdResult result) { .. }); else video.Load();
class Ads {
 public:
  static Ads& Of(AdNetwork network);
  virtual ~Ads() = default;

  // False on a device that does not carry the network at all.
  virtual bool IsPresent() const { return true; }
  // Answers in a later frame. Loading starts the network too, if nobody has.
  virtual Promise<> Start() = 0;
  virtual bool IsStarted() const = 0;
  // The same kind and id give the same unit for as long as the App runs.
  virtual Ad& Unit(AdKind kind, std::string_view id = {}) = 0;

  // Of all its units, after their own.
  Event<AdKind, const AdPayment&> OnPaid;
};
