#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

// content/settings/sign-in.json.
struct SignInSettings {
  static SignInSettings Get();
  static void Describe(Description<SignInSettings>& type);

  // Whom a provider's token must be meant for.
  std::string webClientId;
  std::string appleClientId;
  std::string graphHost;
  // Where players' photos come from; with all that lies below them.
  std::vector<std::string> photoHosts;
};
