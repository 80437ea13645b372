/*
 * Turns the help text into nested lists of keys, strings and dicts. ReadFile keeps the result in
 * `plist`, and `Read` tells whether it worked.
 */
#include "game/shell/screens/faq/FAQReader.h"

#include "engine/json/Node.h"
#include "engine/json/Xml.h"
#include "engine/objects/Log.h"

namespace {

FAQReader::Dict DictOf(const Xml::Element& element) {
  FAQReader::Dict dict;
  for (const Xml::Element& child : element.children) {
    // The three kinds go into separate lists, so a question and its answer match only by position.
    // If the second of three questions had no string, the third answer would move up to the second
    // question.
    if (child.name == "key") dict.Key.push_back(child.AllText());
    if (child.name == "string") dict.String.push_back(child.AllText());
    if (child.name == "dict") dict.Dict2.push_back(DictOf(child));
  }
  return dict;
}

}  // namespace

std::optional<FAQReader::Plist> FAQReader::ImportXml(std::string_view text) {
  const std::optional<Xml::Element> root = Xml::Parse(text);
  const Xml::Element* const topics = root && root->name == "plist" ? root->Child("dict") : nullptr;
  // A missing or unreadable version becomes 0 and is no error.
  if (topics) return Plist{DictOf(*topics), Json::Node(root->Attribute("version")).AsReal().value_or(0), root->text};
  Log::Error("Exception importing xml file: ", root ? "a plist with a dict was expected" : Json::Error());
  return std::nullopt;
}

void FAQReader::ReadFile(std::string_view text) {
  const std::optional<Plist> imported = ImportXml(text);
  Read = imported.has_value();
  // A failed read empties `plist`, so no topics of an earlier text remain.
  plist = imported.value_or(Plist());
}
