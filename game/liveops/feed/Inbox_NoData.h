#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// The line that stands in an empty list of the inbox.
class Inbox_NoData final : public Component {
 public:
  static void Describe(Description<Inbox_NoData>& type);

  // A list that could not be loaded says that the server is away.
  void CheckForEmptyCase(bool isLoaded = true);

 private:
  Ref<Text> noDataTxt;
  std::string noInterNetMsg;
  std::string notloggedInMsg;
  std::string noDataMsg;
  Ref<GameObject> parent;
};
