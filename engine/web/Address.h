#pragma once

#include <optional>
#include <string>
#include <string_view>

// Functions for web addresses. They use curl, which also sends the requests, so that both understand an address alike.
namespace Address {

// Whether the text is an IPv4 or IPv6 address and nothing else.
bool IsIp(std::string_view text);
bool IsLoopback(std::string_view address);
// Returns the host in lower case, or "" if the address is invalid.
std::string HostOf(std::string_view address);
// Whether the game may send requests there: by https to any host, by http only to this machine.
bool IsAllowed(std::string_view address);
// Returns the address to which a link leads that was found at `base`. The link may be relative.
std::optional<std::string> Resolve(std::string_view base, std::string_view link);

// Makes a text fit for use inside an address: "a b" becomes "a%20b".
std::string Escape(std::string_view text);
std::string Unescape(std::string_view text);
// Returns the address up to the first "?" or "#".
std::string_view WithoutQuery(std::string_view address);

}  // namespace Address
