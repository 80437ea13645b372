#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/Enum.h"

// Connection: no whole answer came. Protocol: the server said no, or the address is not allowed.
// Data: the answer is too large, or not the picture that was asked for.
NAMED_ENUM(WebResult, Pending, Success, Connection, Protocol, Data);

struct WebQuestion {
  std::string method = "GET";
  std::string address;
  std::string body;
  std::string contentType;
  // The transport may give up after so many seconds, and must after so many bytes.
  float timeout = 0;
  int64_t limit = 0;
};

struct WebAnswer {
  // By name in any letter case.
  std::optional<std::string> Header(std::string_view name) const;

  int status = 200;
  std::string body;
  std::vector<std::pair<std::string, std::string>> headers;
};

struct WebProgress {
  // Success stands for any whole answer, whatever its status.
  WebResult result = WebResult::Pending;
  std::string error;
  int64_t received = 0;
  std::optional<int64_t> size;
  // Filled at the end.
  WebAnswer answer{.status = 0};
};

// One question under way. Destroying it stops it.
class WebTransfer {
 public:
  virtual ~WebTransfer() = default;
  // Called once a frame on the main thread, until the result is no longer Pending.
  virtual WebProgress Poll() = 0;
};

// What carries questions to a server. Redirects, time-outs and the rule about https are not its business.
class WebTransport {
 public:
  virtual ~WebTransport() = default;
  virtual std::unique_ptr<WebTransfer> Start(const WebQuestion& question) = 0;
};
