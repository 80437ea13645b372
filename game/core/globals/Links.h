#pragma once

#include <string>

// The outside pages that the game opens, from content/settings/links.json.
namespace Links {

std::string PlayStore();
std::string AppleStore();
std::string WhatsAppUrl();
// Where every support and help button leads.
std::string DiscordLink();
std::string PrivacyUrl();
std::string MoreAppsAndroid();
std::string MoreAppsIOS();
std::string facebookUrl();
std::string instagramUrl();
std::string youtubeUrl();
std::string twitterUrl();
// One document with the privacy policy.
std::string TermsOfServiceUrl();
// Whom InternetChecker::CheckPing asks.
std::string PingHost();

// The game's page in this platform's store.
void OpenGameStore();

}  // namespace Links
