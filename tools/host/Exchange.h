#pragma once

#include <chrono>

#include "engine/json/Node.h"
#include "tools/host/HttpServer.h"

// A request that waits for its answer.
struct Job {
  HttpRequest request;
  HttpServer::Reply reply;
  // What the player's session token says. Null without a token.
  Json::Node claims = {};
  // The hash of the device's name (SignedToken::MarkOf). Empty without a session token.
  std::string device = {};
  std::chrono::steady_clock::time_point came = std::chrono::steady_clock::now();
};

// Throw this to refuse a request. The client gets the status and the sentence.
struct Refusal {
  int status;
  const char* sentence;
  // After how many seconds the client may try again. 0 if the answer doesn't say.
  int retryAfter = 0;
};

// Functions that read requests and make answers.
namespace Exchange {

// Returns the JSON object in the request's body. Refuses any other body, and objects with more values than a game ever
// sends.
Json::Node ReadQuestion(const HttpRequest& request);

HttpAnswer Sentence(int status, std::string_view text);
HttpAnswer AsJson(const Json::Node& node);
HttpAnswer BadSessionToken();
// Call this in a catch block. Returns the answer to the request that has failed. The database's own error messages go
// only to the log.
HttpAnswer AnswerToException();

}  // namespace Exchange
