#pragma once

#include <boost/asio/ip/address.hpp>
#include <optional>
#include <string>
#include <string_view>

// Clients' addresses, as the server's limits need them.
namespace ClientAddress {

using Ip = boost::asio::ip::address;

// Returns nothing if the text isn't an IP address.
std::optional<Ip> Parse(std::string_view text);
// Returns the text under which the limits count this address. For IPv6 it is the household's /56, as in nginx.conf.
std::string LimitKey(const Ip& address);
// Returns true if only this machine or its network can reach the address.
bool IsPrivate(const Ip& address);

}  // namespace ClientAddress
