/*
 * Keeps the parameters of one cutscene command as text and turns them into numbers and bools on
 * request. A value is parsed anew at each read, so a bad text shows up only when somebody asks for
 * it. The required getters first call GetParam, which throws for a missing key, and then
 * ParseOrReport, which replaces an unreadable text by a fixed value. The optional getters check
 * HasParam instead and don't use ParseOrReport.
 */
#include "game/meta/cutscenes/engine/CutsceneCommandData.h"

#include <stdexcept>

#include "engine/objects/Log.h"
#include "engine/ui/Terms.h"
#include "game/core/helpers/Utils.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"

namespace {

constexpr int kIntOfBadText = 1;
constexpr float kFloatOfBadText = 0.25f;

std::string BadTextMessage(std::string_view kind, std::string_view key, std::string_view text) {
  return Concat("Input string Was not In Correct Format For ", kind, " Parse key : ", key, ", Value : ", text,
                ", Culture : ", Terms::Language());
}

// The callers look the text up before this function is entered. So the exception for a missing key
// passes by the try block and reaches the caller, and only a failure of the parser is turned into
// the fallback.
template <class T>
T ParseOrReport(T (*parse)(std::string_view), std::string_view kind, std::string_view key, std::string_view text,
                T fallback) {
  try {
    return parse(text);
  } catch (const std::exception&) {
    if (const auto reports = FirebaseAnalyticsEntryFile::Instance)
      reports->CrashnlyticException(BadTextMessage(kind, key, text));
    return fallback;
  }
}

}  // namespace

void CutsceneCommandData::Describe(Description<CutsceneCommandData>& type) {
  type.Field("commandName", &CutsceneCommandData::commandName)
      .Field("id", &CutsceneCommandData::id)
      .Field("requirements", &CutsceneCommandData::requirements)
      .Field("parameters", &CutsceneCommandData::parameters)
      .Field("IsEditMode", &CutsceneCommandData::IsEditMode)
      .Field("stopskip", &CutsceneCommandData::stopskip)
      .Field("IfStuckTask", &CutsceneCommandData::IfStuckTask);
}

// The flags IsEditMode, stopskip and IfStuckTask aren't copied either. They are false in the copy,
// even if they are set in `other`.
CutsceneCommandData CutsceneCommandData::CopyOf(const CutsceneCommandData& other) {
  CutsceneCommandData copy;
  copy.commandName = other.commandName;
  copy.id = -1;
  copy.parameters = other.parameters;
  return copy;
}

const std::string& CutsceneCommandData::GetParam(std::string_view key) const {
  const std::string* const text = parameters.Find(key);
  if (!text) throw std::out_of_range(Concat("The parameter \"", key, "\" is missing"));
  return *text;
}

int CutsceneCommandData::GetIntParam(std::string_view key) const {
  return ParseOrReport(&Utils::GetIntParse, "Int", key, GetParam(key), kIntOfBadText);
}

float CutsceneCommandData::GetFloatParam(std::string_view key) const {
  return ParseOrReport(&Utils::GetFloatParse, "Float", key, GetParam(key), kFloatOfBadText);
}

bool CutsceneCommandData::GetBoolParam(std::string_view key) const {
  return ParseOrReport(&Utils::GetBoolParse, "Bool", key, GetParam(key), false);
}

// The result is a copy in both cases, so it stays valid after `fallback` is gone.
std::string CutsceneCommandData::GetOptionalParam(std::string_view key, std::string_view fallback) const {
  return HasParam(key) ? GetParam(key) : std::string(fallback);
}

int CutsceneCommandData::GetOptionalIntParam(std::string_view key, int fallback) const {
  return HasParam(key) ? Utils::GetIntParse(GetParam(key)) : fallback;
}

bool CutsceneCommandData::GetOptionalBoolParam(std::string_view key, bool fallback) const {
  return HasParam(key) ? Utils::GetBoolParse(GetParam(key)) : fallback;
}

float CutsceneCommandData::GetOptionalFloatParam(std::string_view key, float fallback) const {
  if (!HasParam(key)) return fallback;
  // With the text "abc" and a fallback of 2 this logs an error and returns 2, where GetFloatParam
  // would return 0.25.
  if (float number = 0; Utils::TryGetFloatParse(GetParam(key), number)) return number;
  Log::Error(BadTextMessage("Optional Float", key, GetParam(key)));
  return fallback;
}

void CutsceneCommandData::AddParam(const std::string& key, std::string text) {
  if (HasParam(key)) throw std::invalid_argument(Concat("The parameter \"", key, "\" is there already"));
  parameters[key] = std::move(text);
}

std::string CutsceneCommandData::ToString() const {
  std::string text = Concat("(", id, ") ", commandName, " : ");
  // Line breaks are taken out of the values to keep the command on one line, such as "(3) Walk :
  // k:to v:door".
  for (const auto& [key, value] : parameters) text += Concat(" k:", key, " v:", Strings::Replace(value, "\n", ""));
  return text;
}
