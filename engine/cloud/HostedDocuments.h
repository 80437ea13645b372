#pragma once

#include <random>

#include "engine/cloud/Documents.h"
#include "engine/cloud/ServerConnection.h"

// The document database behind a server (tools/host). A server that cannot be reached is Offline.
class HostedDocuments final : public Documents {
 public:
  struct Options {
    std::string address;
    // The token that proves him to be that user; another one with `anew`, as the server has refused the last. It is
    // called on the thread of the call.
    std::function<std::string(const std::string& user, bool anew)> sessionTokenFor;
    // A thread of its own waits for changes. Otherwise TakeChanged asks the server, and a run repeats exactly.
    bool waitsAside = true;
    // Called on that thread when TakeChanged has something to tell.
    std::function<void()> onChanged = {};
  };

  explicit HostedDocuments(Options options);
  ~HostedDocuments() override;

  // The server knows no operator: without a user these act for a player who has no name.
  DocumentList Read(const DocumentSelection& selection, const DocumentUser& user) override;
  DocumentNews ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                        const std::string& cursor) override;
  // One whose answer is lost is sent again for some seconds, and takes effect once. Failed may thus have been done.
  std::optional<CloudResult> Commit(const DocumentCommit& commit) override;
  std::string RegisterPlayer(const NewPlayer& player) override;
  std::optional<DateTime> TellTime(DateTime own) override;
  DeedAnswer Perform(const DeedCall& call) override;
  std::vector<std::string> TakeChanged(const std::vector<std::string>& places) override;
  double LookPeriod() const override;
  void EndSoon() override;

 private:
  class Watch;

  ServerConnection::Answer Ask(std::string_view path, const std::string& body, const DocumentUser& user);
  ServerConnection::Answer AskOnce(std::string_view path, const std::string& body, const DocumentUser& user);
  double TimeoutSeconds() const;
  DocumentNews AskForDocuments(std::string_view path, const std::string& body, const DocumentUser& user);
  // None when the server wants it to be worked out anew. Sent with a number, until an answer comes; what changes
  // nothing is not worth that.
  struct Changed {
    CloudResult result;
    Json::Node answer = {};
  };
  std::optional<Changed> Change(std::string_view path, Json::Node question, const DocumentUser& user,
                                bool isWorthRepeating);
  void BackOff();

  Options options;
  ServerConnection connection;
  std::unique_ptr<Watch> watch;
  std::mt19937_64 chance{std::random_device()()};
  std::string sender;
  int64_t commitsSent = 0;
  int conflictsInARow = 0;
  int silencesInARow = 0;
};
