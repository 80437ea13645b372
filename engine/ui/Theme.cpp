/*
 * Loads the theme with the changes for the current language into tables, and answers lookups by
 * name from them. Loading waits until a lookup goes through Loaded(), and happens again after
 * Forget. The JSON is merged completely before any of it is read, so a style can start from a base
 * that the language has changed. A change of the theme's files drops the tables and then lets
 * Terms tell the texts.
 */
#include "engine/ui/Theme.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/ui/StyleChanges.h"
#include "engine/ui/Terms.h"

namespace {

constexpr std::string_view kFile = "theme.json";
// Any other key at the top of theme.json is taken as a list of language codes.
constexpr std::string_view kSections[] = {"colors", "fonts", "styles", "pictures"};
// Fonts and styles can refer to others. A chain of such references that is longer than this must be a circle.
constexpr int kDeepestNesting = 16;

using FontList = std::vector<std::string>;

struct StyleEntry : StyleChanges {
  static void Describe(Description<StyleEntry>& type) {
    type.Base<StyleChanges>().Field("from", &StyleEntry::from).Field("color", &StyleEntry::color);
  }

  std::string from;
  // Stays empty if the style names no colour, so that the colour of its base is kept.
  std::optional<Color> color;
};

template <class Value>
std::vector<std::string> NamesOf(const StringMap<Value>& map) {
  std::vector<std::string> names;
  for (const auto& [name, value] : map) names.push_back(name);
  std::ranges::sort(names);
  return names;
}

template <class Value>
const Value* Find(const StringMap<Value>& map, std::string_view name) {
  const auto found = map.find(name);
  return found == map.end() ? nullptr : &found->second;
}

template <class Value>
std::string Unknown(std::string_view kind, std::string_view name, const StringMap<Value>& known) {
  return Concat("the theme has no ", kind, " \"", name, "\"", Strings::Suggestion(name, NamesOf(known)));
}

template <class Value>
Value Demand(const StringMap<Value>& map, std::string_view kind, std::string_view name, Value otherwise) {
  if (const Value* const value = Find(map, name)) return *value;
  Fault::Report(Unknown(kind, name, map));
  return otherwise;
}

// Merges objects member by member, and replaces everything else whole, lists included. Laying
// {"size": 30} over {"size": 38, "wrap": true} changes the size and keeps "wrap".
void Overlay(Json::Node& base, const Json::Node& changes) {
  for (const Json::Node& member : changes) {
    Json::Node* const old = base.Find(member.Key());
    if (old && old->IsObject() && member.IsObject()) {
      Overlay(*old, member);
    } else {
      base.Set(member.Key(), member);
    }
  }
}

std::string FileOf(const std::string& language) { return Concat("languages/", language, "/theme.json"); }

// Returns the theme with the changes for one language. For "pt-BR", the changes for "pt" are made first, then those for
// "pt-BR".
Json::Node ReadForLanguage(const std::string& language) {
  const Json::Node file = ContentFiles::ReadJson(kFile);
  Json::Node theme = file;
  // For a code without a hyphen, such as "pt", both rounds use the same code, and the second only
  // repeats the first.
  for (const std::string& code : {language.substr(0, language.find('-')), language}) {
    // Goes through the unchanged file, because Overlay modifies the theme during the loop.
    for (const Json::Node& entry : file) {
      if (std::ranges::count(kSections, entry.Key())) continue;
      if (std::ranges::count(Strings::Split(Strings::Lower(entry.Key()), ' '), Strings::Lower(code))) {
        Overlay(theme, entry);
      }
    }
    // Comes after the entries in theme.json, so the language's own file wins over them for the
    // same code.
    Overlay(theme, ContentFiles::ReadJson(FileOf(code)));
  }
  return theme;
}

struct Tables : Tracked {
  Tables() {
    Assets::OnFileChanged.Add(this, [](const std::string& file) {
      if (file != kFile && file != FileOf(Terms::Language())) return;
      // Must come before Terms::Changed, which makes the texts look up their styles again.
      // Otherwise they would find the old ones.
      Theme::Forget();
      Terms::Changed();
    });
  }

  // Reads colours and fonts before the styles, which look them up.
  void Load() {
    // Set before anything is read, because styles look up colours and fonts through Loaded() while
    // this runs. If it were still false, such a lookup would start loading again.
    loaded = true;
    colors.clear();
    fonts.clear();
    styles.clear();
    const Json::Node theme = ReadForLanguage(Terms::Language());
    Reading reading(Reading::Strict);
    ReadValue(colors, theme["colors"], reading);
    ReadValue(pictures, theme["pictures"], reading);
    for (const Json::Node& list : theme["fonts"]) {
      // Each load makes new lists, so whoever still holds one from before keeps it unchanged.
      const auto files = std::make_shared<FontList>();
      CollectFonts(theme["fonts"], list, *files, reading, 0);
      fonts[list.Key()] = files;
    }
    for (const Json::Node& style : theme["styles"]) ReadStyle(theme["styles"], style, reading, 0);
    reading.ReportFaults();
  }

  static void CollectFonts(const Json::Node& lists, const Json::Node& list, FontList& files, Reading& reading,
                           int depth) {
    if (!reading.Expect(list.IsList() && depth < kDeepestNesting, list, "a list of fonts that does not name itself"))
      return;
    for (const Json::Node& name : list) {
      // A name that is itself a list is replaced by the files of that list, at the same position.
      // The order matters, since the first file that has a character is used for it.
      if (const Json::Node* const inner = lists.Find(name.Text())) {
        CollectFonts(lists, *inner, files, reading, depth + 1);
      } else {
        files.push_back(name.Text());
      }
    }
  }

  const TextStyle& ReadStyle(const Json::Node& all, const Json::Node& node, Reading& reading, int depth) {
    // A style may have been read already as the base of an earlier one, so the order of styles in
    // the file doesn't matter.
    if (const TextStyle* const known = Find(styles, node.Key())) return *known;
    StyleEntry entry;
    {
      const Reading::Step step(reading, node.Key());
      ReadValue(entry, node, reading);
    }
    TextStyle style;
    // The base is read completely and copied, then the style's own fields go on top. Styles that
    // start from each other are not in the table yet, so they recurse until the depth reaches 16,
    // where the fault is reported and that style starts from a bare one.
    if (const Json::Node* const base = all.Find(entry.from); base && depth < kDeepestNesting) {
      style = ReadStyle(all, *base, reading, depth + 1);
    } else if (!entry.from.empty()) {
      reading.Complain(node, Concat(node.Key(), ": cannot start from the style \"", entry.from, "\""));
    }
    // Only a style that gets no font from itself or its base falls back to "main".
    if (!entry.font && !style.fonts) entry.font = "main";
    entry.ApplyTo(style);
    // The colour is a field of StyleEntry and not of StyleChanges, so it is carried over
    // separately.
    style.color = entry.color.value_or(style.color);
    return styles[node.Key()] = style;
  }

  bool loaded = false;
  StringMap<Color> colors;
  StringMap<std::shared_ptr<const FontList>> fonts;
  StringMap<TextStyle> styles;
  std::vector<std::string> pictures;
};
PerApp<Tables> tables;
// Exists for the call in its initialiser, which hands over the two functions. The comma operator
// drops the result of the call and gives true.
[[maybe_unused]] const bool kColorsAreHere = (LookUpColors(Theme::FindColor, Theme::ColorNames), true);

const Tables& Loaded() {
  if (!tables->loaded) tables->Load();
  return *tables;
}

}  // namespace

Color Theme::GetColor(std::string_view name) { return Demand(Loaded().colors, "colour", name, Color::White()); }

const TextStyle& Theme::Style(std::string_view name) {
  if (const TextStyle* const style = FindStyle(name)) return *style;
  Fault::Report(Unknown("style", name, Loaded().styles));
  // Static, because the caller gets a reference to it when even the default style is missing.
  static const TextStyle kBare;
  const TextStyle* const usual = FindStyle(kDefaultStyle);
  return usual ? *usual : kBare;
}

std::optional<Color> Theme::FindColor(std::string_view name) {
  // Colours written as digits are parsed without loading the theme.
  if (name.starts_with('#')) return Color::Parse(name);
  const Color* const color = Find(Loaded().colors, name);
  return color ? std::optional(*color) : std::nullopt;
}

const TextStyle* Theme::FindStyle(std::string_view name) { return Find(Loaded().styles, name); }

std::string Theme::Picture(std::string_view numberOrPath) {
  const std::optional<int64_t> number = Json::Node(numberOrPath).AsInteger();
  if (!number) return std::string(numberOrPath);
  // The cast turns a negative number into a huge one, so -1 gives an empty text just like a number
  // past the end.
  return size_t(*number) < Loaded().pictures.size() ? Loaded().pictures[*number] : std::string();
}

std::shared_ptr<const std::vector<std::string>> Theme::Fonts(std::string_view name) {
  // An unknown name gets whichever list comes first in the map. If the theme has no fonts at all,
  // the result is null, so callers must allow for that.
  return Demand(Loaded().fonts, "font", name, Loaded().fonts.empty() ? nullptr : Loaded().fonts.begin()->second);
}

std::vector<std::string> Theme::ColorNames() { return NamesOf(Loaded().colors); }

std::vector<std::string> Theme::StyleNames() { return NamesOf(Loaded().styles); }

// Only marks the tables as outdated. Their content stays until the next lookup loads them again.
void Theme::Forget() { tables->loaded = false; }
