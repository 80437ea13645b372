#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/Enum.h"

// How a request has ended.
//   Connection: no complete answer has arrived.
//   Protocol: the server has refused, or the address is not allowed.
//   Data: the answer is too large, or is not the picture that was asked for.
NAMED_ENUM(WebResult, Pending, Success, Connection, Protocol, Data);

struct WebQuestion {
  std::string method = "GET";
  std::string address;
  std::string body;
  std::string contentType;
  // The transport may give up after `timeout` seconds, and must give up after `limit` bytes.
  float timeout = 0;
  int64_t limit = 0;
};

struct WebAnswer {
  // Returns the header with this name. Ignores upper and lower case.
  std::optional<std::string> Header(std::string_view name) const;

  int status = 200;
  std::string body;
  std::vector<std::pair<std::string, std::string>> headers;
};

struct WebProgress {
  // Success means that a complete answer has arrived, whatever its status.
  WebResult result = WebResult::Pending;
  std::string error;
  int64_t received = 0;
  std::optional<int64_t> size;
  // Empty until the transfer has ended.
  WebAnswer answer{.status = 0};
};

// A request on its way. Destroying this object stops it.
class WebTransfer {
 public:
  virtual ~WebTransfer() = default;
  // Returns the progress. Called once a frame on the main thread, until the result is no longer Pending.
  virtual WebProgress Poll() = 0;
};

// Sends requests to a server. Redirects, timeouts and the rule about https are handled by RunningRequest.
class WebTransport {
 public:
  virtual ~WebTransport() = default;
  virtual std::unique_ptr<WebTransfer> Start(const WebQuestion& question) = 0;
};
