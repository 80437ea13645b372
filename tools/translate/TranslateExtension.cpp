/*
 * Translates one text with a web request and holds the caller until the answer is in. The
 * service's address comes from the settings. TryAutoTranslate steps the App itself while it waits,
 * so it needs a current App. A failed request is logged and ends as an empty text.
 */
#include "tools/translate/TranslateExtension.h"

#include <chrono>
#include <thread>

#include "engine/files/Assets.h"
#include "engine/json/Format.h"
#include "engine/json/Node.h"
#include "engine/objects/Log.h"
#include "engine/run/App.h"
#include "engine/web/Address.h"
#include "engine/web/Web.h"

namespace {

constexpr char kQuery[] = "/translate_a/single?client=gtx&sl={0}&tl={1}&dt=t&q={2}";

}  // namespace

const TranslationToolSettings& TranslationToolSettings::Get() {
  // Static, because a reference to it is returned. It has an empty address and the folder ".".
  static const TranslationToolSettings kMissing;
  const auto settings = Assets::Load<TranslationToolSettings>("settings/translation-tool");
  return settings ? *settings : kMissing;
}

void TranslationToolSettings::Describe(Description<TranslationToolSettings>& type) {
  type.Field("address", &TranslationToolSettings::address).Field("folder", &TranslationToolSettings::folder);
}

bool TranslateExtension::TryAutoTranslate(std::string_view languageCodeInput, std::string_view languageCodeOutput,
                                          std::string_view wordInput, std::string& wordOutput) {
  // The values are escaped, because a bare & in a text would end its parameter.
  const Request request = Web::Get(TranslationToolSettings::Get().address +
                                   Format(kQuery, Address::Escape(languageCodeInput),
                                          Address::Escape(languageCodeOutput), Address::Escape(wordInput)));
  App& app = *App::Current();
  while (!request.IsDone()) {
    // Without this sleep the loop would keep a processor busy until the answer comes.
    if (app.GetSetup().workers) std::this_thread::sleep_for(std::chrono::duration<double>(App::kFixedStep));
    app.Step();
  }
  if (!request.Succeeded()) Log::Warning("The translation service: ", request.Error());
  constexpr size_t kFirst = 0;
  // In an answer such as [[["Hallo", "Hello"]]] the translation lies three lists deep.
  wordOutput = request.Succeeded() ? Json::Parse(request.Text())[kFirst][kFirst][kFirst].Text() : "";
  return !wordOutput.empty();
}
