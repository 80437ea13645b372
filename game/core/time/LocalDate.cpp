#include "game/core/time/LocalDate.h"

#include "engine/objects/Strings.h"
#include "engine/run/Region.h"

namespace {

struct RegionForm {
  std::string_view regions;
  std::string_view form;
};

constexpr RegionForm kLocalDays[] = {
    {"PH PR US", "M/d/yyyy"},
    {"AT BG BY CH CZ DE DK EE FI HR IL IS KZ LI LV NO PL RO RS RU SI SK TR UA", "dd.MM.yyyy"},
    {"BR FR GB IE IN IT LU PT", "dd/MM/yyyy"},
    {"CL NL", "dd-MM-yyyy"},
    {"CN JP TW ZA", "yyyy/M/d"},
    {"HU KR", "yyyy. M. d."},
    {"CA LT SE", "yyyy-MM-dd"},
};
constexpr RegionForm kLocalTimes[] = {{"AU CA CO GR IN MY NZ PH PR SG US VE", "h:mm tt"}};

std::string_view FormIn(std::span<const RegionForm> forms, std::string_view usual) {
  const std::string& region = Region::Current();
  for (const RegionForm& entry : forms) {
    if (region.size() == 2 && entry.regions.find(region) != entry.regions.npos) return entry.form;
  }
  return usual;
}

}  // namespace

std::string LocalDate::Day(DateTime day) { return day.ToText(FormIn(kLocalDays, "d/M/yyyy")); }

std::string LocalDate::Moment(DateTime moment) {
  return Concat(Day(moment), " ", moment.ToText(FormIn(kLocalTimes, "HH:mm")));
}
