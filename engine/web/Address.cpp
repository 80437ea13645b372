/*
 * Reads and builds web addresses with curl's URL parser. Url holds one parsed address: the first
 * Follow sets it, a later one resolves a link against it, and Part returns a piece of it. A
 * failure is remembered, so the parts of an invalid address are empty, and the checks built on
 * them say no.
 */
#include "engine/web/Address.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <memory>

#include "engine/objects/Strings.h"

namespace {

// Copies a text that curl has allocated, and frees it.
std::string Taken(char* text, int length = -1) {
  const std::unique_ptr<char, void (*)(void*)> owned(text, curl_free);
  if (!text) return {};
  return length < 0 ? std::string(text) : std::string(text, length);
}

class Url {
 public:
  explicit Url(std::string_view address) { Follow(address); }

  void Follow(std::string_view link) {
    const std::string text = Strings::Replace(link, " ", "%20");
    // Once false, `good` stays false: after a bad base, even a complete link gives no address.
    good = good && curl_url_set(url.get(), CURLUPART_URL, text.c_str(), 0) == CURLUE_OK;
  }

  std::string Part(CURLUPart part) const {
    char* text = nullptr;
    if (good) curl_url_get(url.get(), part, &text, 0);
    return Taken(text);
  }

 private:
  std::unique_ptr<CURLU, void (*)(CURLU*)> url{curl_url(), curl_url_cleanup};
  bool good = true;
};

}  // namespace

bool Address::IsIp(std::string_view text) {
  const std::string whole(text);
  in6_addr parsed;
  return whole.find('\0') == whole.npos &&
         (inet_pton(AF_INET, whole.c_str(), &parsed) == 1 || inet_pton(AF_INET6, whole.c_str(), &parsed) == 1);
}

std::string Address::HostOf(std::string_view address) { return Strings::Lower(Url(address).Part(CURLUPART_HOST)); }

bool Address::IsLoopback(std::string_view address) {
  const std::string host = HostOf(address);
  in_addr number{};
  // The number has to parse first, since "127.example.com" is a name that can lead anywhere.
  if (inet_pton(AF_INET, host.c_str(), &number) == 1) return host.starts_with("127.");
  return host == "localhost" || host == "[::1]";
}

bool Address::IsAllowed(std::string_view address) {
  const std::string scheme = Url(address).Part(CURLUPART_SCHEME);
  return scheme == "https" || (scheme == "http" && IsLoopback(address));
}

std::optional<std::string> Address::Resolve(std::string_view base, std::string_view link) {
  Url url(base);
  url.Follow(link);
  std::string address = url.Part(CURLUPART_URL);
  return address.empty() ? std::nullopt : std::optional(std::move(address));
}

std::string Address::Escape(std::string_view text) {
  // curl takes a length of 0 as a request to measure the text itself, and a string_view need not
  // end in a zero.
  return text.empty() ? std::string() : Taken(curl_easy_escape(nullptr, text.data(), int(text.size())));
}

std::string Address::Unescape(std::string_view text) {
  if (text.empty()) return {};
  int length = 0;
  char* const plain = curl_easy_unescape(nullptr, text.data(), int(text.size()), &length);
  // The length is passed on because "%00" becomes a zero byte, at which a plain copy would end.
  return Taken(plain, length);
}

std::string_view Address::WithoutQuery(std::string_view address) {
  return address.substr(0, address.find_first_of("?#"));
}
