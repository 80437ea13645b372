#pragma once

#include <stdexcept>

#include "engine/cloud/Deed.h"
#include "engine/cloud/DocumentNews.h"
#include "engine/cloud/DocumentWrite.h"
#include "engine/json/Node.h"

// What the game and the document server say to each other; tools/host/README.md lists the requests.
// Reading trusts nothing: what is not as it should be throws Malformed.
namespace DocumentWire {

// What cannot be read of a message. The text is a sentence for whoever sent it.
struct Malformed : std::runtime_error {
  using std::runtime_error::runtime_error;
};

Json::Node Write(const DocumentSelection& selection);
DocumentSelection ReadSelection(const Json::Node& node);

// Without its user and time, which are the server's to say.
Json::Node Write(const DocumentCommit& commit);
DocumentCommit ReadCommit(const Json::Node& node);

Json::Node Write(const NewPlayer& player);
NewPlayer ReadNewPlayer(const Json::Node& node);
// Without its player and time, likewise.
Json::Node Write(const DeedCall& call);
DeedCall ReadDeed(const Json::Node& node);

Json::Node Write(const DocumentNews& news);
// Of one that is there, as it stands in news; and whole news from the texts of such ones.
Json::Node Write(const Document& document);
std::string WriteWhole(const std::vector<std::string>& documents, const std::string& cursor);
DocumentNews ReadNews(const Json::Node& node);

Json::Node Write(const ChangedPlaces& changed);
ChangedPlaces ReadPlaces(const Json::Node& node);

}  // namespace DocumentWire
