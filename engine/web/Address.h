#pragma once

#include <optional>
#include <string>
#include <string_view>

// Web addresses, read by the same rules as the transport reads them.
namespace Address {

// A bare IPv4 or IPv6 address and nothing else.
bool IsIp(std::string_view text);
bool IsLoopback(std::string_view address);
// In lower case; empty for what is no address.
std::string HostOf(std::string_view address);
// https anywhere, http on this machine.
bool IsAllowed(std::string_view address);
// Where a link that was met at `base` leads.
std::optional<std::string> Resolve(std::string_view base, std::string_view link);

// For a value inside an address: "a b" becomes "a%20b".
std::string Escape(std::string_view text);
std::string Unescape(std::string_view text);
// Without the part from "?" or "#" on.
std::string_view WithoutQuery(std::string_view address);

}  // namespace Address
