#pragma once

#include "engine/bundles/Publication.h"
#include "engine/json/Node.h"
#include "tools/host/ContentTree.h"
#include "tools/host/PublishedFiles.h"

// Brings a changed tree to the games that are installed already. README.md tells the operator about it.
class Publisher {
 public:
  // Lines for the operator.
  struct Report {
    std::vector<std::string> published;
    // With the reason. What has changed since the program was made is told each time.
    std::vector<std::string> waiting;
  };

  // `program` is the game's version; `bundles` are those of settings/server.json.
  Publisher(DocumentStore& store, ContentTree tree, std::string program, Json::Node bundles);

  // "1.9" is older than "1.10".
  static bool IsOlder(std::string_view version, std::string_view than);
  // Whether it is known what the games of this version came with.
  bool KnowsProgram() const { return state.program == program; }
  // Takes the tree for that. Nothing counts as published then.
  void NoteProgram();
  bool HasPublished() const { return !state.current.empty(); }
  // Throws a sentence when it cannot be. Whatever ends it, games have all of it or nothing.
  Report Publish();

 private:
  // What games can be given: the tree, but for what stays as they have it.
  ContentTree::Digests Offer() const;
  // Empty for what travels.
  std::string WhyItStays(const std::string& name) const;
  bool LosesText(const std::string& name) const;
  std::vector<std::string> TellChanges() const;
  std::vector<std::string> TellWaiting() const;
  Publication Gather() const;
  void Upload(const std::string& name) const;
  std::vector<DocumentWrite> RaiseBundleVersions() const;
  std::set<std::string> FilesOf(const PublishedFiles::State& state) const;
  // In one step, and then lets go of what nobody is given any more.
  void Replace(const PublishedFiles::State& next, std::vector<DocumentWrite> more);

  DocumentStore& store;
  const ContentTree tree;
  const std::string program;
  const Json::Node bundles;
  PublishedFiles::State state;
  ContentTree::Digests installed;
  ContentTree::Digests published;
  ContentTree::Digests offer;
  std::vector<std::string> changedCode;
};
