// One class for each remote value. Only content/templates/RemoteConfig.json uses them, so they need no header.

#include <climits>

#include "engine/cloud/RemoteConfig.h"
#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/board/core/source/UserFirebaseGroupHandler.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/level/progress/LevelMovesHandler.h"
#include "game/services/accounts/remote/BaseConfig.h"
#include "game/services/accounts/remote/RemoteSignals.h"
#include "game/startup/delivery/levels/LevelAssetBundleManager.h"

namespace {

// The view points into `value` and is valid only as long as that is. A missing text gives an empty
// view.
std::string_view TextOf(const RemoteValue& value) { return value.text ? *value.text : std::string_view(); }

void LogEntry(const auto&... parts) { DebugClass::DebugNormalMessage("RemoteConfig : ", parts...); }

// Passes the conversion through unchanged and only logs the text if it failed, so callers still
// have to check for an empty result.
template <class T>
std::optional<T> LoggedIfRefused(std::optional<T> converted, const RemoteValue& value) {
  if (!converted) DebugClass::DebugMessageWithColor(Concat("SetFirebaseData... cannot use ", TextOf(value)), "yellow");
  return converted;
}

std::optional<bool> ServiceBoolean(const RemoteValue& value) { return LoggedIfRefused(value.AsBool(), value); }

// Accepts numbers from 1 to INT_MAX and drops the fraction: 2.9 gives 2, while 0.5 and -3 give
// nothing. A value that isn't a number becomes 0 and is refused by the same test.
std::optional<int> PositiveNumber(const RemoteValue& value) {
  const double number = LoggedIfRefused(value.AsNumber(), value).value_or(0);
  // The range is checked before the cast, because converting a double that doesn't fit into an int
  // is undefined.
  return number >= 1 && number <= INT_MAX ? std::optional(int(number)) : std::nullopt;
}

// Base of the entries that add no fields of their own. Taking the entry as a parameter gives each
// one a Describe for its own type, which passes on the fields of BaseConfig.
template <class Entry>
struct ConfigOf : BaseConfig {
  static void Describe(Description<Entry>& type) { type.template Base<BaseConfig>(); }
};

// For a value that switches something on or off. Accepts only "true" and "false".
template <class Entry, bool& target>
struct FlagTextConfig : ConfigOf<Entry> {
  void SetData(const RemoteValue& value) override {
    // Case and outer spaces don't matter: " True " switches the target on. Any other text, such as
    // "1" or a missing one, leaves the target as it was.
    const std::string text = Strings::Lower(Strings::Trim(TextOf(value)));
    if (text == "true" || text == "false") target = text == "true";
  }
};

// Stores a whole number in the global given as `target`, which keeps its value if the text can't
// be parsed. Unlike PositiveNumber, this sets no range, so the readers of the global must cope
// with whatever number was parsed.
template <class Entry, int& target>
struct IntegerTextConfig : ConfigOf<Entry> {
  void SetData(const RemoteValue& value) override {
    target = KovrinExtensionsMethods::TryParseInt(TextOf(value)).value_or(target);
  }
};

}  // namespace

// This entry and those down to StarterPackAfterNoOfInterstialAdsConfig differ only in the global
// that they write. Each passes itself as the first argument, so that ConfigOf describes the right
// type.
struct BannerAdConfig final : FlagTextConfig<BannerAdConfig, RemoteAds::canShowBannerAd> {};
struct InterstialAdAtPopupCloseConfig final
    : FlagTextConfig<InterstialAdAtPopupCloseConfig, GlobalVariable::CanShowInterstialAdAtPopupClose> {};
struct InterstialAdAtStartConfig final
    : FlagTextConfig<InterstialAdAtStartConfig, GlobalVariable::CanShowStartingInterstialAd> {};
struct InterstialAdAtStartFirstTimeConfig final
    : FlagTextConfig<InterstialAdAtStartFirstTimeConfig, GlobalVariable::CanShowStartingInterstialAdFirstTime> {};
struct OfflineAdConfig final : FlagTextConfig<OfflineAdConfig, GlobalVariable::CanShowOfflineAd> {};
struct OpenAppAdAtGameStartConfig final : FlagTextConfig<OpenAppAdAtGameStartConfig, GlobalVariable::CanShowAppOpenAd> {
};
struct StartingFlowConfig final : FlagTextConfig<StartingFlowConfig, GlobalVariable::isStartingFlowAvalible> {};

struct PremiumPackSessionConfig final
    : IntegerTextConfig<PremiumPackSessionConfig, GlobalVariable::PremiumPackPopupOpenSessionCount> {};
struct SpinWheelLevelShowConfig final
    : IntegerTextConfig<SpinWheelLevelShowConfig, GlobalVariable::SpinWheelPopupOpenLevelCount> {};
struct StarterPackAfterNoOfInterstialAdsConfig final
    : IntegerTextConfig<StarterPackAfterNoOfInterstialAdsConfig, GlobalVariable::StarterPackAfterNoOfInterstialAds> {};

struct AdStarConfig final : ConfigOf<AdStarConfig> {
  void SetData(const RemoteValue& value) override {
    // The condition asks whether there is a value, not whether it is true: a false is stored as
    // well, and differs from the empty state before any value has arrived.
    if (const std::optional<bool> show = ServiceBoolean(value)) RemoteAds::CanShowAdButon = show;
  }
};

struct NativeAdConfig final : ConfigOf<NativeAdConfig> {
  void SetData(const RemoteValue& value) override {
    if (const std::optional<bool> show = ServiceBoolean(value)) LogEntry("NativeAdConfig canShowNAtiveAd ", *show);
  }
};

struct OpenAppAdConfig final : ConfigOf<OpenAppAdConfig> {
  void SetData(const RemoteValue& value) override {
    const std::optional<bool> show = ServiceBoolean(value);
    // A refused value leaves the flag as it was, which is true at the start.
    if (!show) return;
    RemoteAds::canShowOpenAppAd = *show;
    LogEntry("OpenAppAdConfig canShowOpenAppAd ", *show);
  }
};

struct VideoStoryConfig final : ConfigOf<VideoStoryConfig> {
  void SetData(const RemoteValue& value) override {
    // Falls back on the current setting, so a refused value changes nothing.
    GlobalVariable::VideoIntroShow = ServiceBoolean(value).value_or(GlobalVariable::VideoIntroShow);
  }
};

struct InterstialConfig final : ConfigOf<InterstialConfig> {
  void SetData(const RemoteValue& value) override {
    const std::optional<int> seconds = PositiveNumber(value);
    // A wait of 0 or less counts as no value, so interstitialSeconds stays empty or keeps its
    // earlier number.
    if (!seconds) return;
    RemoteAds::interstitialSeconds = seconds;
    LogEntry("InterstialConfig wait time ", *seconds);
  }
};

struct MaxLevelConfig final : ConfigOf<MaxLevelConfig> {
  void SetData(const RemoteValue& value) override {
    const std::optional<int> level = PositiveNumber(value);
    // Keeps the level limit from being set to anything below 1.
    if (!level) return;
    LevelAssetBundleManager::SetMaxLevel(*level);
    LogEntry("MaxLevelConfig data ", *level);
  }
};

struct LevelMoveConfig final : ConfigOf<LevelMoveConfig> {
  void SetData(const RemoteValue& value) override {
    // The handler gets the raw text, which is empty if the value has none, and does its own
    // parsing.
    if (LevelMovesHandler::instance) LevelMovesHandler::instance->ReadDataFromString(TextOf(value));
  }
};

struct TaskStarConfig final : ConfigOf<TaskStarConfig> {
  void SetData(const RemoteValue& value) override {
    // Raised for an empty text too, so listeners must be able to handle one. The string is a
    // temporary that ends with this call; a listener that needs it later has to copy it.
    RemoteSignals::OnTaskStars.Raise(std::string(TextOf(value)));
    LogEntry("TaskStarConfig data ", TextOf(value));
  }
};

struct UserGroupConfig final : ConfigOf<UserGroupConfig> {
  void SetData(const RemoteValue& value) override {
    // Only a missing text is skipped; one that is present but empty still reaches SetGroup.
    if (!value.text) return;
    UserFirebaseGroupHandler::SetGroup(*value.text);
    LogEntry("UserGroupConfig data ", *value.text);
  }
};

// The content of the bubble ad's value, which BubbleAdConfig reads from JSON and can write back.
struct BubbleAd {
  static void Describe(Description<BubbleAd>& type) {
    type.Field("IsShow", &BubbleAd::IsShow).Field("Time", &BubbleAd::Time);
  }

  bool IsShow = false;
  float Time = 0;
};

// Derives from BaseConfig directly, because it has fields of its own to describe besides the
// common ones.
struct BubbleAdConfig final : BaseConfig {
  static void Describe(Description<BubbleAdConfig>& type) {
    type.Base<BaseConfig>()
        .Field("bubbleAd", &BubbleAdConfig::bubbleAd)
        .Field("bubbleData", &BubbleAdConfig::bubbleData)
        .Call("GetJson", &BubbleAdConfig::GetJson);
  }

  void SetData(const RemoteValue& value) override {
    const std::optional<BubbleAd> read = Json::Read<BubbleAd>(TextOf(value));
    // Text that can't be read as a BubbleAd leaves the previous settings untouched.
    if (!read) return;
    bubbleAd = *read;
    GlobalVariable::IsBubbleAdAvalible = bubbleAd.IsShow;
    GlobalVariable::BubbleAdTime = bubbleAd.Time;
    // Comes after both globals are set, so that listeners see the new values. It is raised again
    // each time a value with IsShow is applied, even an unchanged one; switching the ad off raises
    // nothing.
    if (bubbleAd.IsShow) RemoteAds::OnBubbleWanted.Raise();
  }
  // The reverse of SetData: turns the current fields into JSON text, for example to get a text for
  // defaultJson.
  void GetJson() { bubbleData = Json::Write(bubbleAd); }

  BubbleAd bubbleAd;
  std::string bubbleData;
};

// The classes are used by name from the template, so each new entry needs a line here. The shared
// base templates need none.
REGISTER(AdStarConfig);
REGISTER(BannerAdConfig);
REGISTER(BubbleAdConfig);
REGISTER(InterstialAdAtPopupCloseConfig);
REGISTER(InterstialAdAtStartConfig);
REGISTER(InterstialAdAtStartFirstTimeConfig);
REGISTER(InterstialConfig);
REGISTER(LevelMoveConfig);
REGISTER(MaxLevelConfig);
REGISTER(NativeAdConfig);
REGISTER(OfflineAdConfig);
REGISTER(OpenAppAdAtGameStartConfig);
REGISTER(OpenAppAdConfig);
REGISTER(PremiumPackSessionConfig);
REGISTER(SpinWheelLevelShowConfig);
REGISTER(StarterPackAfterNoOfInterstialAdsConfig);
REGISTER(StartingFlowConfig);
REGISTER(TaskStarConfig);
REGISTER(UserGroupConfig);
REGISTER(VideoStoryConfig);
