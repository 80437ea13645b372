#pragma once

#include <chrono>

#include "engine/json/Node.h"
#include "tools/host/HttpServer.h"

// A request that waits for its answer.
struct Job {
  HttpRequest request;
  HttpServer::Reply reply;
  // What his pass says; null without one.
  Json::Node claims = {};
  // The mark of the one that the pass was given to; empty without a pass.
  std::string device = {};
  std::chrono::steady_clock::time_point came = std::chrono::steady_clock::now();
};

// Thrown where the answer is no.
struct Refusal {
  int status;
  const char* sentence;
  // In how many seconds he may come again; 0 says nothing of that.
  int retryAfter = 0;
};

// How questions are read, and what is said to them.
namespace Exchange {

// Refuses what is no object, and what holds more than any game asks or saves.
Json::Node ReadQuestion(const HttpRequest& request);

HttpAnswer Sentence(int status, std::string_view text);
HttpAnswer AsJson(const Json::Node& node);
HttpAnswer BadSessionToken();
// For a catch block. The database's own words stay here.
HttpAnswer AnswerToException();

}  // namespace Exchange
