#pragma once

#include "engine/web/Request.h"

// Sends requests to servers. No call waits: answers arrive at the start of a later frame.
//   request = Web::Get(address, {.timeout = 15});
//   co_await request;
//   if (request.Result() == WebResult::Success) Use(request.Text());
// Only https is allowed, except on this machine. This also applies to redirects.
// Success means that an answer has arrived, not that its content is right. Check it before you replace anything with
// it.
namespace Web {

struct Options {
  // The request ends with WebResult::Connection after `timeout` seconds in all, or after `stall` seconds without new
  // data. Time in the background doesn't count for `stall`.
  float timeout = 30;
  float stall = 30;
  // In bytes. A larger answer ends the request with WebResult::Data.
  int64_t limit = 64 << 20;
  // A picture with more pixels ends the request with WebResult::Data.
  int64_t mostPixels = 4096 * 4096;
  // In pixels. Shrinks a picture if its longer side exceeds this. 0 keeps the size.
  int longestSide = 0;
  // For addresses that come from other players. Returns whether the game may send a request there. Also called after
  // each redirect.
  bool (*isTrusted)(const std::string& address) = nullptr;
};

Request Get(std::string_view address, Options options = {});
Request Head(std::string_view address, Options options = {});
// Loads a picture. Request::Sprite returns it.
Request Picture(std::string_view address, Options options = {});
Request Post(std::string_view address, std::string body, std::string_view contentType = "application/json",
             Options options = {});

// Whether a request is under way.
bool IsBusy();

// Called at the start of each frame.
void Update();

}  // namespace Web
