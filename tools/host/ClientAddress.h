#pragma once

#include <boost/asio/ip/address.hpp>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// Who calls, as the limits count him.
namespace ClientAddress {

using Ip = boost::asio::ip::address;

// None for what is no address.
std::optional<Ip> Parse(std::string_view text);
// Of an IPv6 address the part that stands for a household.
std::string HouseholdOf(const std::optional<Ip>& address);
// Of an IPv6 household the network that one customer may have, with 256 of them.
std::string NetworkOf(const std::string& household);
// Whom the proxies have heard: `hops` as they stand in "X-Forwarded-For", with or without ports.
std::optional<Ip> Behind(std::optional<Ip> caller, std::vector<std::string> hops, const std::set<Ip>& proxies);

}  // namespace ClientAddress
