#include "tools/host/ClientAddress.h"

#include <algorithm>

#include "engine/objects/Strings.h"

namespace {

// "192.0.2.1:5678", "[2001:db8::1]:80" and "[2001:db8::1]" name an address too.
std::string_view WithoutPort(std::string_view hop) {
  if (hop.starts_with('[')) return hop.substr(1, hop.find(']') - 1);
  return std::ranges::count(hop, ':') == 1 ? hop.substr(0, hop.find(':')) : hop;
}

std::string Shortened(const ClientAddress::Ip& address, size_t length) {
  auto bytes = address.to_v6().to_bytes();
  std::fill(bytes.begin() + length, bytes.end(), 0);
  return boost::asio::ip::address_v6(bytes).to_string();
}

}  // namespace

std::optional<ClientAddress::Ip> ClientAddress::Parse(std::string_view text) {
  boost::system::error_code error;
  const Ip address = boost::asio::ip::make_address(text, error);
  if (error) return {};
  const bool isMapped = address.is_v6() && address.to_v6().is_v4_mapped();
  return isMapped ? make_address_v4(boost::asio::ip::v4_mapped, address.to_v6()) : address;
}

std::string ClientAddress::NetworkOf(const std::optional<Ip>& address) {
  constexpr size_t kBytesOfNetwork = 6;
  const bool isWhole = !address || address->is_v4() || address->is_loopback();
  return isWhole ? address ? address->to_string() : "" : Shortened(*address, kBytesOfNetwork);
}

std::string ClientAddress::HouseholdOf(const std::optional<Ip>& address) {
  constexpr size_t kBytesOfHousehold = 7;
  return address && address->is_v6() && !address->is_loopback() ? Shortened(*address, kBytesOfHousehold) : "";
}

// Each proxy adds at the end whom it has heard. What stands before that, anybody may have written, and as much of it as
// he likes.
std::optional<ClientAddress::Ip> ClientAddress::Behind(std::optional<Ip> caller, std::vector<std::string_view> told,
                                                       const std::set<Ip>& proxies) {
  while (caller && proxies.contains(*caller) && !told.empty()) {
    std::string_view& last = told.back();
    const size_t comma = last.rfind(',');
    const std::optional<Ip> before = Parse(WithoutPort(Strings::Trim(last.substr(comma + 1))));
    if (!before) break;
    caller = before;
    comma == last.npos ? told.pop_back() : last.remove_suffix(last.size() - comma);
  }
  return caller;
}
