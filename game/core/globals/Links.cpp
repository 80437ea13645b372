/*
 * Finds each web address by its name in one content file, so an address can change without a
 * change to the code. The public functions differ only in the name they pass to `Address`, which
 * does the loading and reports what it can't find. A caller then gets an empty string, not an
 * exception.
 */
#include "game/core/globals/Links.h"

#include <map>

#include "engine/device/System.h"
#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"

namespace {

using Addresses = std::map<std::string, std::string>;
constexpr char kFile[] = "settings/links";

// A file that fails to load and a name that is absent take the same path: one report that contains
// the name, then an empty string. The first test also protects the lookup, since `addresses` may
// hold nothing.
std::string Address(const std::string& name) {
  const auto addresses = Assets::Load<Addresses>(kFile);
  if (addresses && addresses->contains(name)) return addresses->at(name);
  Fault::Report(Concat(kFile, " lacks ", name));
  return {};
}

}  // namespace

CHECK_CONTENT(kFile, Addresses);

std::string Links::PlayStore() { return Address("PlayStore"); }
std::string Links::AppleStore() { return Address("AppleStore"); }
std::string Links::WhatsAppUrl() { return Address("WhatsAppUrl"); }
std::string Links::DiscordLink() { return Address("DiscordLink"); }
std::string Links::PrivacyUrl() { return Address("PrivacyUrl"); }
std::string Links::MoreAppsAndroid() { return Address("MoreAppsAndroid"); }
std::string Links::MoreAppsIOS() { return Address("MoreAppsIOS"); }
std::string Links::facebookUrl() { return Address("facebookUrl"); }
std::string Links::instagramUrl() { return Address("instagramUrl"); }
std::string Links::youtubeUrl() { return Address("youtubeUrl"); }
std::string Links::twitterUrl() { return Address("twitterUrl"); }
std::string Links::PingHost() { return Address("PingHost"); }
std::string Links::TermsOfServiceUrl() { return PrivacyUrl(); }

// Only iOS gets Apple's store. Any other platform, desktop included, falls through to the Play
// Store.
void Links::OpenGameStore() {
  System::Current().OpenAddress(Device::Current().platform == Platform::IOS ? AppleStore() : PlayStore());
}
