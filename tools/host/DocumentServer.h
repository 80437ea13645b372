#pragma once

#include "tools/host/DailyCeilings.h"
#include "tools/host/ReadHandler.h"
#include "tools/host/ServedFiles.h"
#include "tools/host/WorkQueues.h"
#include "tools/host/WriteHandler.h"

// Serves content and documents for as long as it lives. All that must last is in the store. It needs no App.
class DocumentServer {
 public:
  struct Options {
    HttpServer::Options http;
    // Each call gives another connection to the one database, which has the rules.
    StoreMaker makeStore;
    // Signs the players' passes. Empty: the key that the database has, and gets at its first start.
    std::string signingKey = {};
    Callers::Options callers = {};
    // What GET serves; nothing when it is empty.
    std::filesystem::path content = {};
    // For the time stamps; none is the machine's.
    std::function<DateTime()> clock = {};
    DailyCeilings::Limits limits = {};
  };

  // Throws a sentence when it cannot or must not listen there.
  explicit DocumentServer(Options options);

  const std::string& Address() const { return http.Address(); }

 private:
  HttpServer::Options WithLimits(HttpServer::Options http) const;
  std::vector<WorkQueues::Kind> WorkKinds();
  Json::Node ReadSessionToken(const std::string& authorization) const;
  void Admit(HttpRequest request, HttpServer::Reply reply);
  HttpAnswer AnswerAccounts(DocumentStore& store, const Job& job);
  HttpAnswer AddPlayer(DocumentStore& store, const Json::Node& question, const Job& job);

  const Options options;
  AccountKeeper keeper;
  Callers callers;
  DailyCeilings ceilings;
  ServedFiles files;
  ChangeWatch watch;
  WriteHandler writeHandler;
  ReadHandler readHandler;
  WorkQueues queues;
  HttpServer http;
};
