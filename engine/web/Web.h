#pragma once

#include "engine/web/Request.h"

// Requests to servers. No call waits: answers come in the first pass of a later frame.
//   request = Web::Get(address, {.timeout = 15});
//   co_await request;
//   if (request.Result() == WebResult::Success) Use(request.Text());
// Only https is asked, except on this machine, also after a redirect. Success says that an answer came, not that it
// is good: read and check it before it replaces anything.
namespace Web {

struct Options {
  // Seconds for the whole request, and for a stretch in which nothing arrives.
  float timeout = 30;
  float stall = 30;
  // A larger answer ends as Data.
  int64_t limit = 64 << 20;
  // A picture that states more pixels ends as Data.
  int64_t mostPixels = 4096 * 4096;
  // A picture comes smaller when a side is longer; 0 keeps its size.
  int longestSide = 0;
  // For an address that a stranger has given: says whether it may be asked, also after a redirect.
  bool (*isTrusted)(const std::string& address) = nullptr;
};

Request Get(std::string_view address, Options options = {});
Request Head(std::string_view address, Options options = {});
// The answer is decoded, and Request::Sprite gives it.
Request Picture(std::string_view address, Options options = {});
Request Post(std::string_view address, std::string body, std::string_view contentType = "application/json",
             Options options = {});

// Whether a request is under way.
bool IsBusy();

// The first pass of a frame.
void Update();

}  // namespace Web
