/*
 * Turns the text of a sheet into rows of the subclass's row type, then runs the caller's callback
 * through a hook that subclasses can override.
 */
#include "tools/importer/BaseCSVParser.h"

std::string BaseCSVParser::GetWhiteSpaceRemovalRegex(std::string input) {
  // isspace must not get a negative value, which a plain char could be.
  std::erase_if(input, [](unsigned char sign) { return std::isspace(sign); });
  return input;
}

void BaseCSVParser::OnParseCSVData(std::string_view text, std::function<void()> done) {
  csvParseAction = std::move(done);
  csvParseData = {};
  CSVParser::DeserializeModel(csvParseData, GetModelType(), text, seperator);
  OnDataParseSuccessfull();
}

void BaseCSVParser::OnDataParseSuccessfull() {
  if (csvParseAction) csvParseAction();
}
