#pragma once

#include <boost/asio/ip/address.hpp>
#include <optional>
#include <string>
#include <string_view>

// Who calls, as the limits count him.
namespace ClientAddress {

using Ip = boost::asio::ip::address;

// None for what is no address.
std::optional<Ip> Parse(std::string_view text);
// Of IPv6 the /56 that a household has, as in nginx.conf.
std::string LimitKey(const Ip& address);
// What only this machine or its own network reaches.
bool IsPrivate(const Ip& address);

}  // namespace ClientAddress
