#include "engine/draw/text/JapanesePhrases.h"

#include <unicode/brkiter.h>

#include <array>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/draw/text/Utf8.h"
#include "engine/files/Assets.h"
#include "engine/json/Node.h"
#include "engine/objects/PerApp.h"

namespace {

// One to three characters near a possible end of a phrase. `from` says where they begin; 0 is the first character after
// that end. The model has a table of weights under each `name`.
struct Feature {
  std::string_view name;
  int from;
  size_t length;
};
constexpr std::array<Feature, 13> kFeatures{{{"UW1", -3, 1},
                                             {"UW2", -2, 1},
                                             {"UW3", -1, 1},
                                             {"UW4", 0, 1},
                                             {"UW5", 1, 1},
                                             {"UW6", 2, 1},
                                             {"BW1", -2, 2},
                                             {"BW2", -1, 2},
                                             {"BW3", 0, 2},
                                             {"TW1", -3, 3},
                                             {"TW2", -2, 3},
                                             {"TW3", -1, 3},
                                             {"TW4", 0, 3}}};

// A trained model. Each group of characters near a place has a weight for or against an end of a phrase there. The sum
// of the weights decides.
class Model {
 public:
  Model() {
    const auto file = Assets::Load<std::string>("texts/japanese-phrases");
    const Json::Node all = file ? Json::Parse(*file) : Json::Node();
    for (size_t i = 0; i < kFeatures.size(); ++i) {
      for (const Json::Node& weight : all[kFeatures[i].name]) {
        weights[i].emplace(Utf8::Decode(weight.Key()), weight.Int());
        sum += weight.Int();
      }
    }
  }

  bool IsEnd(std::u32string_view text, int place) const {
    int score = 0;
    for (size_t i = 0; i < kFeatures.size(); ++i) {
      const int from = place + kFeatures[i].from;
      if (from < 0 || from + kFeatures[i].length > text.size()) continue;
      const auto found = weights[i].find(std::u32string(text.substr(from, kFeatures[i].length)));
      if (found != weights[i].end()) score += found->second;
    }
    return 2 * score > sum;
  }

 private:
  std::array<std::unordered_map<std::u32string, int>, kFeatures.size()> weights;
  int sum = 0;
};
PerApp<Model> model;

bool IsChinese(char32_t code) { return code >= 0x4E00 && code <= 0x9FFF; }

// The model ends some phrases inside a word, so a dictionary removes these ends. An end between a kana and a Chinese
// sign stays, because the sign may begin a new phrase.
class Words {
 public:
  Words() : breaks(icu::BreakIterator::createWordInstance(icu::Locale::getJapanese(), error)) {}

  void KeepWhole(std::u32string_view text, std::vector<bool>& ends) {
    if (U_FAILURE(error)) return;
    const auto units = icu::UnicodeString::fromUTF32(reinterpret_cast<const UChar32*>(text.data()), int(text.size()));
    breaks->setText(units);
    int unit = 0;
    size_t start = 0;
    for (size_t place = 0; place < text.size(); ++place) {
      unit += U16_LENGTH(text[place]);
      const bool isBeforeChinese = place + 1 < text.size() && IsChinese(text[place + 1]);
      if (breaks->isBoundary(unit)) {
        start = place + 1;
      } else if (ends[place] && (!isBeforeChinese || IsChinese(text[place]))) {
        ends[place] = false;
        if (start > 0 && isBeforeChinese) ends[start - 1] = true;
      }
    }
  }

 private:
  UErrorCode error = U_ZERO_ERROR;
  std::unique_ptr<icu::BreakIterator> breaks;
};
PerApp<Words> words;

}  // namespace

std::vector<bool> JapanesePhrases::Ends(std::u32string_view text) {
  std::vector<bool> ends(text.size(), true);
  for (size_t place = 1; place < text.size(); ++place) ends[place - 1] = model->IsEnd(text, int(place));
  words->KeepWhole(text, ends);
  return ends;
}
