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
// Of an IPv6 address the network that one customer may have: whatever is limited for each address would else be had
// some hundred times by one person.
std::string NetworkOf(const std::optional<Ip>& address);
// The part of it that a household has, or some hundred telephones; empty where that is not to be told.
std::string HouseholdOf(const std::optional<Ip>& address);
// Whom the proxies have heard: `told` are the values of the headers "X-Forwarded-For", with or without ports.
std::optional<Ip> Behind(std::optional<Ip> caller, std::vector<std::string_view> told, const std::set<Ip>& proxies);

}  // namespace ClientAddress
