#include "game/services/accounts/signin/PlayersPhotos.h"

#include <algorithm>

#include "engine/web/Address.h"
#include "game/services/accounts/signin/SignInSettings.h"

bool PlayersPhotos::IsTrusted(const std::string& address) {
  const std::string host = Address::HostOf(address);
  const std::vector<std::string> known = SignInSettings::Get().photoHosts;
  return address.starts_with("https://") && std::ranges::any_of(known, [&](const std::string& name) {
           return host == name || host.ends_with("." + name);
         });
}
