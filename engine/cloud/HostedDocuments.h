#pragma once

#include <random>

#include "engine/cloud/Documents.h"
#include "engine/cloud/ServerConnection.h"

// The document database on a server (tools/host). If the server cannot be reached, calls return Offline.
class HostedDocuments final : public Documents {
 public:
  struct Options {
    std::string address;
    // Returns the session token that proves to the server who the player is. `wasRefused` is true if the server has
    // refused the last token. Called on the thread that sends the request.
    std::function<std::string(const std::string& user, bool wasRefused)> sessionTokenFor;
    // True if a thread of its own waits for changes. If false, TakeChanged asks the server itself, so that a run
    // repeats exactly.
    bool waitsAside = true;
    // Called on the waiting thread when TakeChanged has something to return.
    std::function<void()> onChanged = {};
  };

  explicit HostedDocuments(Options options);
  ~HostedDocuments() override;

  // The server has no operator. Without a user, these functions act for a player without a name.
  DocumentList Read(const DocumentSelection& selection, const DocumentUser& user) override;
  DocumentNews ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                        const std::string& cursor) override;
  std::vector<DocumentNews> ReadManyNews(const std::vector<NewsQuestion>& questions, const DocumentUser& user) override;
  // If the answer is lost, sends the commit again for some seconds. It takes effect only once. If the result is Failed,
  // the commit may still have gone through.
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
  Json::Node Write(const NewsQuestion& question) const;
  DocumentNews AskForDocuments(std::string_view path, const std::string& body, const DocumentUser& user);
  // The answer to a commit or a deed.
  struct Changed {
    CloudResult result;
    Json::Node answer = {};
  };
  // Sends a commit or a deed, again and again for some seconds if its answer is lost. With `isWorthRepeating` false, as
  // for a commit without writes, a lost answer just means Offline. Returns nullopt if a document has changed in the
  // meantime, so that the caller must work out the writes again.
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
