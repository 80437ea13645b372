#pragma once

#include "tools/host/DailyCeilings.h"
#include "tools/host/ReadHandler.h"
#include "tools/host/ServedFiles.h"
#include "tools/host/WorkQueues.h"
#include "tools/host/WriteHandler.h"

// Serves downloads, accounts and documents for as long as this object lives. Everything that must last is in the
// database. Works without an App.
class DocumentServer {
 public:
  struct Options {
    HttpServer::Options http;
    // Returns another connection to the same database with each call. The store that it returns also checks the rules
    // for documents.
    StoreMaker makeStore;
    // Signs the players' session tokens. If it is empty, the server uses the key in the database, which is created at
    // the first start.
    std::string signingKey = {};
    Callers::Options callers = {};
    // The folder with the files that players download. If it is empty, there are no downloads.
    std::filesystem::path content = {};
    // Returns the time for time stamps. By default this is the machine's time.
    std::function<DateTime()> clock = {};
    DailyCeilings::Limits limits = {};
  };

  // Throws a message for the operator if the server can't listen at its address, or if that address isn't private.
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
