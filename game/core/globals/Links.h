#pragma once

#include <string>

// The web pages that the game opens. Their addresses are in content/settings/links.json.
namespace Links {

std::string PlayStore();
std::string AppleStore();
std::string WhatsAppUrl();
// The community page. Every support and help button leads there.
std::string DiscordLink();
std::string PrivacyUrl();
std::string MoreAppsAndroid();
std::string MoreAppsIOS();
std::string facebookUrl();
std::string instagramUrl();
std::string youtubeUrl();
std::string twitterUrl();
// Returns the same address as PrivacyUrl: both texts are on one page.
std::string TermsOfServiceUrl();
// The host to which InternetChecker::CheckPing sends its request.
std::string PingHost();

// Opens the game's page in this platform's app store.
void OpenGameStore();

}  // namespace Links
