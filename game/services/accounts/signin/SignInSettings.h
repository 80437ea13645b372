#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

// The settings in content/settings/sign-in.json.
struct SignInSettings {
  static SignInSettings Get();
  static void Describe(Description<SignInSettings>& type);

  // These two are the names under which Google and Apple know this game. A token that was made for another app is
  // refused.
  std::string webClientId;
  std::string appleClientId;
  std::string graphHost;
  // The servers from which players' photos may be loaded, with all their subdomains.
  std::vector<std::string> photoHosts;
};
