#include "tools/host/ClientAddress.h"

#include <algorithm>

namespace asio = boost::asio;

std::optional<ClientAddress::Ip> ClientAddress::Parse(std::string_view text) {
  boost::system::error_code error;
  const Ip address = asio::ip::make_address(text, error);
  if (error) return {};
  const bool isMapped = address.is_v6() && address.to_v6().is_v4_mapped();
  return isMapped ? make_address_v4(asio::ip::v4_mapped, address.to_v6()) : address;
}

std::string ClientAddress::LimitKey(const Ip& address) {
  constexpr size_t kBytesOfHousehold = 7;
  if (address.is_v4() || address.is_loopback()) return address.to_string();
  auto bytes = address.to_v6().to_bytes();
  std::fill(bytes.begin() + kBytesOfHousehold, bytes.end(), 0);
  return asio::ip::address_v6(bytes).to_string();
}

bool ClientAddress::IsPrivate(const Ip& address) {
  if (address.is_loopback()) return true;
  if (address.is_v6()) return address.to_v6().is_link_local() || (address.to_v6().to_bytes()[0] & 0xFE) == 0xFC;
  const uint32_t bits = address.to_v4().to_uint();
  return bits >> 24 == 10 || bits >> 20 == (172 << 4 | 1) || bits >> 16 == (192 << 8 | 168);
}
