// Converts DateTime and TimeSpan to text and JSON, and back.

#include <algorithm>
#include <array>
#include <span>

#include "engine/objects/Reading.h"
#include "engine/objects/Strings.h"
#include "engine/time/DateTime.h"

namespace {

constexpr int kFractionDigits = 7;
constexpr int kHalfDay = 12;
constexpr size_t kShortName = 3;
// Added to years of two digits: "26" is read as 2026 and "97" as 2097.
constexpr int kCentury = 2000;
constexpr std::string_view kDateLetters = "yMdHhmsfFtzK";
constexpr std::string_view kSpanLetters = "dhmsfF";
// F leaves out trailing zeros. K adds "Z" to a Utc date, the offset to a Local one and nothing to
// others, so the text also shows the kind.
constexpr std::string_view kJsonForm = "yyyy-MM-ddTHH:mm:ss.FFFFFFFK";

constexpr std::string_view kMonths[] = {"January", "February", "March",     "April",   "May",      "June",
                                        "July",    "August",   "September", "October", "November", "December"};
constexpr std::string_view kWeekdays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
constexpr std::string_view kHalves[] = {"AM", "PM"};

// A letter on the left selects the form beside it only if it is the entire form: "d" gives a full
// date, but "d.M" gives day and month.
constexpr std::pair<std::string_view, std::string_view> kNamedForms[] = {
    {"oO", "yyyy-MM-ddTHH:mm:ss.fffffffK"},
    {"s", "yyyy-MM-ddTHH:mm:ss"},
    {"u", "yyyy-MM-dd HH:mm:ssZ"},
    {"rR", "ddd, dd MMM yyyy HH:mm:ss 'GMT'"},
    {"d", "MM/dd/yyyy"},
    {"t", "HH:mm"},
    {"T", "HH:mm:ss"},
    {"g", "MM/dd/yyyy HH:mm"},
    {"G", "MM/dd/yyyy HH:mm:ss"},
};
// Tried in this order. A yyyy needs four digits, so "3/4/2026" can't match yyyy/M/d; it is read
// month first, as 4 March.
constexpr std::string_view kUsualDates[] = {"yyyy-M-d", "M/d/yyyy", "d.M.yyyy", "yyyy/M/d"};
constexpr std::string_view kUsualTimes[] = {"",      "TH:m:s.FFFFFFFK", " H:m:s.FFFFFFFK", "TH:mK",
                                            " H:mK", " h:m:s tt",       " h:m tt"};

// A part of a form: the same letter `count` times, such as "yyyy". If `count` is 0, the letter stands for itself.
struct Token {
  char letter;
  int count;
};

// Splits a form into runs of one letter and characters that stand for themselves: "d'd' hh"
// becomes a day part, a plain d, a space and a two-digit hour part. A backslash works inside
// quotes too.
std::vector<Token> Tokens(std::string_view form, std::string_view letters) {
  std::vector<Token> tokens;
  bool quoted = false;
  for (size_t i = 0; i < form.size(); ++i) {
    const char letter = form[i];
    if (letter == '\'') {
      quoted = !quoted;
    } else if (letter == '\\' && i + 1 < form.size()) {
      tokens.push_back({form[++i], 0});
    } else if (quoted || letters.find(letter) == letters.npos) {
      tokens.push_back({letter, 0});
    } else if (!tokens.empty() && tokens.back().count > 0 && form[i - 1] == letter) {
      // Only direct neighbours are joined. In "h''h" quotes stand between the letters, so they
      // stay two parts.
      ++tokens.back().count;
    } else {
      tokens.push_back({letter, 1});
    }
  }
  return tokens;
}

std::vector<Token> DateTokens(std::string_view form) {
  for (const auto& [names, whole] : kNamedForms) {
    if (form.size() == 1 && names.find(form) != names.npos) return Tokens(whole, kDateLetters);
  }
  return Tokens(form, kDateLetters);
}

// Zeros go in front of the whole text, even of a minus sign, so callers pass numbers that aren't
// negative; TimeSpan::ToText uses Abs for this. A number with more digits is kept whole.
std::string Padded(int64_t number, int digits) {
  const std::string text = std::to_string(number);
  return std::string(std::max(digits - int(text.size()), 0), '0') + text;
}

std::string_view Name(std::string_view name, int count) {
  return count > int(kShortName) ? name : name.substr(0, kShortName);
}

// Cuts the fraction and doesn't round it: 0.257 s has 2570000 ticks, so "ff" gives 25 and
// "FFFFFFF" gives 257.
void AppendFraction(std::string& text, Token token, int64_t ticks) {
  std::string digits = Padded(ticks % TimeSpan::kTicksPerSecond, kFractionDigits).substr(0, token.count);
  // If all digits are zeros, npos + 1 is 0 and everything is erased. The next line then removes
  // the dot too, so that no text ends in "12:00:00."
  if (token.letter == 'F') digits.erase(digits.find_last_not_of('0') + 1);
  if (digits.empty() && text.ends_with('.')) text.pop_back();
  text += digits;
}

std::string OffsetText(DateTime moment) {
  const TimeSpan offset =
      moment.GetKind() == DateTime::Kind::Utc ? TimeSpan() : moment.As(DateTime::Kind::Local).LocalOffset();
  return (offset < TimeSpan() ? "-" : "+") + offset.ToText("hh:mm");
}

std::string DatePart(DateTime moment, Token token) {
  const int count = token.count;
  const bool named = count >= int(kShortName);
  switch (token.letter) {
    case 'y': return Padded(count <= 2 ? moment.Year() % 100 : moment.Year(), count);
    case 'M': return named ? std::string(Name(kMonths[moment.Month() - 1], count)) : Padded(moment.Month(), count);
    case 'd': return named ? std::string(Name(kWeekdays[int(moment.DayOfWeek())], count)) : Padded(moment.Day(), count);
    case 'H': return Padded(moment.Hour(), count);
    // Midnight and noon are 12, not 0: hour 0 gives 11 % 12 + 1 = 12, and hour 13 gives 24 % 12 +
    // 1 = 1.
    case 'h': return Padded((moment.Hour() + kHalfDay - 1) % kHalfDay + 1, count);
    case 'm': return Padded(moment.Minute(), count);
    case 's': return Padded(moment.Second(), count);
    case 't': return std::string(kHalves[moment.Hour() / kHalfDay]);
    case 'z': return OffsetText(moment);
    default:
      if (moment.GetKind() == DateTime::Kind::Local) return OffsetText(moment);
      return moment.GetKind() == DateTime::Kind::Utc ? "Z" : "";
  }
}

// These are parts, not totals: a form without d shows 36 hours as 12.
std::string SpanPart(TimeSpan span, Token token) {
  switch (token.letter) {
    case 'd': return Padded(span.Days(), token.count);
    case 'h': return Padded(span.Hours(), token.count);
    case 'm': return Padded(span.Minutes(), token.count);
    default: return Padded(span.Seconds(), token.count);
  }
}

// Dates and spans share this loop, and `part` turns one token into text. Fractions are handled
// here because both classes have Ticks.
template <class T>
std::string Fill(const std::vector<Token>& tokens, T value, std::string (*part)(T, Token)) {
  std::string text;
  for (const Token token : tokens) {
    if (token.count == 0) {
      text += token.letter;
    } else if (token.letter == 'f' || token.letter == 'F') {
      AppendFraction(text, token, value.Ticks());
    } else {
      text += part(value, token);
    }
  }
  return text;
}

// Reads a text part by part from its beginning. If one part doesn't fit, HasReadAll returns false for good.
class Scanner {
 public:
  explicit Scanner(std::string_view text) : rest(Strings::Trim(text)) {}

  bool HasReadAll() const { return good && rest.empty(); }
  bool Skip(char letter) {
    if (!rest.starts_with(letter)) return false;
    rest.remove_prefix(1);
    return true;
  }
  void Expect(char letter) { good = Skip(letter) && good; }

  // Stops after `mostDigits` digits, so numbers can stand side by side: "20260301" fits yyyyMMdd
  // as 2026, 3 and 1. Too few digits make the whole scan fail.
  int Number(int leastDigits, int mostDigits) {
    int number = 0;
    int digits = 0;
    for (; digits < mostDigits && IsAtDigit(); ++digits) number = number * 10 + TakeDigit();
    good = good && digits >= leastDigits;
    return number;
  }

  // Returns the fraction of a second in ticks. Drops digits that are too small for a tick.
  int64_t Fraction() {
    int64_t ticks = 0;
    // For ".25" this adds 2 * 1000000 and 5 * 100000, which is 2500000 ticks. After seven digits
    // `worth` is 0, but further digits are still taken, or HasReadAll would return false.
    for (int64_t worth = TimeSpan::kTicksPerSecond / 10; IsAtDigit(); worth /= 10) ticks += worth * TakeDigit();
    return ticks;
  }

  int Index(std::span<const std::string_view> names, int count) {
    for (size_t i = 0; i < names.size(); ++i) {
      const std::string_view name = Name(names[i], count);
      if (!Strings::EqualIgnoringCase(rest.substr(0, name.size()), name)) continue;
      rest.remove_prefix(name.size());
      return int(i);
    }
    // The 0 returned below is also the index of the first name, so only HasReadAll tells a failure
    // from a match.
    good = false;
    return 0;
  }

  // Takes "Z", "+2", "+05:30" or "+0530". A missing offset isn't an error, since K may stand for
  // nothing. The sign is applied to the finished span, so "-05:30" is minus 330 minutes and not
  // minus 270.
  std::optional<TimeSpan> Offset() {
    if (Skip('Z')) return TimeSpan();
    const bool behind = Skip('-');
    if (!behind && !Skip('+')) return std::nullopt;
    const int hours = Number(1, 2);
    Skip(':');
    const TimeSpan offset(hours, Number(0, 2), 0);
    return behind ? -offset : offset;
  }

 private:
  bool IsAtDigit() const { return !rest.empty() && rest.front() >= '0' && rest.front() <= '9'; }
  int TakeDigit() {
    const int digit = rest.front() - '0';
    rest.remove_prefix(1);
    return digit;
  }

  std::string_view rest;
  bool good = true;
};

bool IsTimeOfDay(int hour, int minute, int second) { return hour < 24 && minute < 60 && second < 60; }

// Collects what the tokens of a form read, in whatever order they come. Parts that the form lacks
// keep their defaults, so "HH:mm" alone gives a time on 1 January of year 1.
struct DateParts {
  void Scan(Scanner& scanner, Token token) {
    const int count = token.count;
    const bool named = count >= int(kShortName);
    switch (token.letter) {
      case 'y': year = count <= 2 ? kCentury + scanner.Number(count, 2) : scanner.Number(4, 4); break;
      case 'M': month = named ? scanner.Index(kMonths, count) + 1 : scanner.Number(count, 2); break;
      // A weekday must be a known name, but it is neither stored nor compared with the date.
      case 'd': named ? scanner.Index(kWeekdays, count) : day = scanner.Number(count, 2); break;
      case 'H':
      case 'h': hour = scanner.Number(count, 2); break;
      case 'm': minute = scanner.Number(count, 2); break;
      case 's': second = scanner.Number(count, 2); break;
      case 'f':
      case 'F': fraction = scanner.Fraction(); break;
      case 't': half = scanner.Index(kHalves, count); break;
      default: offset = scanner.Offset();
    }
  }

  std::optional<DateTime> Moment() const {
    if (year < 1 || month < 1 || month > int(std::size(kMonths))) return std::nullopt;
    if (day < 1 || day > DateTime::DaysInMonth(year, month) || !IsTimeOfDay(hour, minute, second)) return std::nullopt;
    // 12 % 12 is 0, so 12 AM becomes 0 and 12 PM becomes 12, while 5 PM becomes 17.
    const int fullHour = half ? hour % kHalfDay + *half * kHalfDay : hour;
    const DateTime moment = DateTime(year, month, day, fullHour, minute, second).AddTicks(fraction);
    // An offset says how far the text is ahead of UTC, so it is subtracted: 12:00 with +02:00
    // becomes 10:00 Utc.
    return offset ? (moment - *offset).As(DateTime::Kind::Utc) : moment;
  }

  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
  int64_t fraction = 0;
  std::optional<int> half;
  std::optional<TimeSpan> offset;
};

}  // namespace

std::string DateTime::ToText(std::string_view form) const { return Fill(DateTokens(form), *this, DatePart); }

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view form) {
  const std::vector<Token> tokens = DateTokens(form);
  Scanner scanner(text);
  DateParts parts;
  for (size_t i = 0; i < tokens.size(); ++i) {
    const Token token = tokens[i];
    if (token.count > 0) {
      parts.Scan(scanner, token);
    } else if (token.letter == '.' && i + 1 < tokens.size() && tokens[i + 1].letter == 'F') {
      // The dot is optional here because AppendFraction removes it when no digits follow.
      scanner.Skip('.');
    } else {
      scanner.Expect(token.letter);
    }
  }
  // The "u" and "r" forms contain Z and GMT as plain characters, which set no offset when they are
  // scanned. Without this line such dates wouldn't become Utc.
  if (text.ends_with('Z') || text.ends_with("GMT")) parts.offset = TimeSpan();
  return scanner.HasReadAll() ? parts.Moment() : std::nullopt;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  for (const std::string_view date : kUsualDates) {
    for (const std::string_view time : kUsualTimes) {
      if (const auto moment = Parse(text, Concat(date, time))) return moment;
    }
  }
  return Parse(text, "r");
}

void DateTime::Read(const Json::Node& node, Reading& reading) {
  // A number counts ticks here, while TimeSpan::Read takes it as seconds. If a text can't be read,
  // the date keeps its old value.
  const std::optional<DateTime> moment = node.IsNumber() ? FromTicks(node.AsInteger().value_or(0)) : Parse(node.Text());
  if (!reading.Expect(moment.has_value(), node, "a date such as \"2026-03-01T12:00:00Z\"")) return;
  // Write adds an offset only to Local dates. So a text with an offset becomes a Local date again.
  const bool hasOffset = node.IsText() && moment->kind == Kind::Utc && !node.Text().ends_with('Z');
  *this = hasOffset ? moment->ToLocal() : *moment;
}

Json::Node DateTime::Write() const { return ToText(kJsonForm); }

std::string TimeSpan::ToText() const {
  const std::string_view fraction = ticks % kTicksPerSecond != 0 ? ".fffffff" : "";
  // Builds the form from the parts needed: minus 36 hours gives "-d.hh:mm:ss" and then
  // "-1.12:00:00". The minus sign and the dot aren't span letters, so they are copied.
  return ToText(Concat(ticks < 0 ? "-" : "", Days() != 0 ? "d." : "", "hh:mm:ss", fraction));
}

std::string TimeSpan::ToText(std::string_view form) const { return Fill(Tokens(form, kSpanLetters), Abs(), SpanPart); }

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
  constexpr int kMaxDayDigits = 6;
  Scanner scanner(text);
  const bool negative = scanner.Skip('-');
  // Whether this is days or hours shows only in what follows: "3" is 3 days, "3.04:00" begins with
  // 3 days and "3:04" with 3 hours.
  const int first = scanner.Number(1, kMaxDayDigits);
  if (scanner.HasReadAll()) return FromDays(negative ? -first : first);

  const bool hasDays = scanner.Skip('.');
  const int hours = hasDays ? scanner.Number(1, 2) : first;
  scanner.Expect(':');
  const int minutes = scanner.Number(1, 2);
  const int seconds = scanner.Skip(':') ? scanner.Number(1, 2) : 0;
  const int64_t fraction = scanner.Skip('.') ? scanner.Fraction() : 0;
  // Without days the hours aren't limited to 23, so "26:30" is 1 day, 2 hours and 30 minutes.
  if (!scanner.HasReadAll() || !IsTimeOfDay(hasDays ? hours : 0, minutes, seconds)) return std::nullopt;
  const TimeSpan span = TimeSpan(hasDays ? first : 0, hours, minutes, seconds) + FromTicks(fraction);
  return negative ? -span : span;
}

void TimeSpan::Read(const Json::Node& node, Reading& reading) {
  const std::optional<TimeSpan> span = node.IsNumber() ? FromSeconds(*node.AsReal()) : Parse(node.Text());
  if (reading.Expect(span.has_value(), node, "a length of time such as \"1.12:30:00\"")) *this = *span;
}

Json::Node TimeSpan::Write() const { return ToText(); }
