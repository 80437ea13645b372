/*
 * Collects fault texts in one list for the whole process, where the text itself is the key that
 * stops repeats. Once Take has emptied the list, the same text is logged again.
 */
#include "engine/objects/Fault.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/objects/Log.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Strings.h"

namespace {

std::vector<std::string>& Reported() {
  // Never freed, so faults can still be reported while static objects are destroyed.
  static auto* const faults = new std::vector<std::string>();
  return *faults;
}

}  // namespace

void Fault::Report(std::string text) {
  if (std::ranges::find(Reported(), text) != Reported().end()) return;
  Reported().push_back(text);
  Log::Write(LogKind::Fault, std::move(text));
}

const std::vector<std::string>& Fault::All() { return Reported(); }

std::vector<std::string> Fault::Take() { return std::exchange(Reported(), {}); }

void Fault::ReportException(std::string_view place, std::string_view step) {
  try {
    // Rethrows the exception being handled; outside a catch block this would end the program.
    throw;
  } catch (const std::exception& error) {
    Report(Concat(place, ": ", step, ": ", error.what()));
  } catch (...) {
    Report(Concat(place, ": ", step, ": an exception of unknown kind"));
  }
}

void detail::ThrowNone(std::string_view type) { throw std::logic_error(Concat("a Ref<", type, "> is none")); }
