#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// The text in an empty list of the inbox. It tells why the list is empty.
class Inbox_NoData final : public Component {
 public:
  static void Describe(Description<Inbox_NoData>& type);

  // Shows or hides the text. Pass false if the list could not be loaded; the text then says that the server doesn't
  // respond.
  void CheckForEmptyCase(bool isLoaded = true);

 private:
  Ref<Text> noDataTxt;
  std::string noInterNetMsg;
  std::string notloggedInMsg;
  std::string noDataMsg;
  Ref<GameObject> parent;
};
