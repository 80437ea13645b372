/*
 * Prepares the app store's review window and shows it on request. OnStart may prepare it early,
 * while RateAndReview starts LaunchReview, which uses that result or prepares the window itself.
 * The two routines share `isPrepared`.
 */
#include "game/shell/screens/rating/AppRating.h"

#include "engine/device/Reviews.h"
#include "engine/objects/Description.h"
#include "engine/time/Promise.h"
#include "game/core/globals/Links.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AdsPort.h"
#include "game/shell/screens/rating/RateUs.h"

REGISTER(AppRating);

namespace {

constexpr int kFirstLevel = 6;
constexpr int kLevelInterval = 8;

}  // namespace

bool AppRating::IsInAppRatingLevelComplete() {
  if (SPrefs::HasKey(InAppRatingIsDone) || AdsPort::Get().InterstitialsWatched() || !RateUs::IsLevelCompleted)
    return false;
  const int level = SPrefs::GetInt(DBKeys::Level);
  return level >= kFirstLevel || level % kLevelInterval == 0;
}

void AppRating::DirectlyOpen() { Links::OpenGameStore(); }

void AppRating::OnStart() {
  if (IsInAppRatingLevelComplete()) preparation = Run(InitReview(false));
}

void AppRating::RateAndReview() {
  // Uses up the win, so IsInAppRatingLevelComplete returns false until another level is won.
  RateUs::IsLevelCompleted = false;
  Run(LaunchReview());
}

Routine AppRating::InitReview(bool force) {
  const Promise<> request = Reviews::Current().Prepare();
  co_await request;
  if (request.IsRejected()) {
    DebugClass::DebugMessageWithColor("requestFlowOperation.Error: " + request.Reason(), "red");
    if (force) DirectlyOpen();
    co_return;
  }
  isPrepared = true;
  SPrefs::SetBool(InAppRatingIsDone, true);
  DebugClass::DebugNormalMessage("InitReview: ", force, " _playReviewInfo: ", isPrepared);
}

Routine AppRating::LaunchReview() {
  if (!isPrepared) {
    // The early attempt may still be waiting. It is stopped so that it can't finish beside the new
    // one.
    preparation.Stop();
    co_await InitReview(true);
  }
  // The forced preparation has failed and has already opened the store page, so nothing is left to
  // do.
  if (!isPrepared) co_return;
  const Promise<> review = Reviews::Current().Request();
  co_await review;
  // A prepared window serves for one request. The next launch has to prepare again, whatever the
  // outcome of this one.
  isPrepared = false;
  if (!review.IsRejected()) co_return;
  DebugClass::DebugMessageWithColor("launchFlowOperation.Error: " + review.Reason(), "red");
  DirectlyOpen();
}
