/*
 * Runs two web requests in a row, because the second needs the IP address that the first returns.
 * Each step that fails ends the routine early, so AdsPort::CountryName changes only after
 * everything before it has worked.
 */
#include "game/core/app/Testttt.h"

#include "engine/files/Assets.h"
#include "engine/json/Json.h"
#include "engine/time/Routine.h"
#include "engine/web/Address.h"
#include "engine/web/Web.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/AdsPort.h"

REGISTER(Testttt);

namespace {

constexpr char kLookupFile[] = "settings/country-lookup";

struct LookupServices {
  static void Describe(Description<LookupServices>& type) {
    type.Field("ipEcho", &LookupServices::ipEcho).Field("geolocation", &LookupServices::geolocation);
  }

  std::string ipEcho;
  std::string geolocation;
};

struct IpApiData {
  static void Describe(Description<IpApiData>& type) { type.Field("country_name", &IpApiData::country_name); }

  // The field name must match the key in the service's answer.
  std::string country_name;
};

}  // namespace

CHECK_CONTENT(kLookupFile, LookupServices);

void Testttt::OnStart() { Run(SetCountry()); }

Routine Testttt::SetCountry() {
  const auto services = Assets::Load<LookupServices>(kLookupFile);
  if (!services) co_return;
  const Request echo = Web::Get(services->ipEcho);
  co_await echo;
  // White space around the address, such as a closing line break, would otherwise end up in the
  // next request.
  const std::string ip(Strings::Trim(echo.Text()));
  // The IP address becomes a part of the next request's address, so check it first.
  if (!echo.Succeeded() || !Address::IsIp(ip)) co_return;

  const Request lookup = Web::Get(Concat(services->geolocation, ip, "/json/"));
  co_await lookup;
  // The text of a failed request isn't parsed. Failure and unreadable text both end as an empty
  // optional.
  const std::optional<IpApiData> answer = lookup.Succeeded() ? Json::Read<IpApiData>(lookup.Text()) : std::nullopt;
  // An answer can be valid and still lack the name, which must not overwrite the stored one.
  if (!answer || answer->country_name.empty()) co_return;
  AdsPort::CountryName = answer->country_name;
  DebugClass::DebugNormalMessage("=====================^^^^==============    ", answer->country_name);
}
