#include "game/shell/localisation/TermParameters.h"

#include <vector>

namespace {

constexpr std::string_view kParameterOpen = "{[";
constexpr std::string_view kParameterClose = "]}";

std::vector<Ref<I_ParameterProvider>> providers;

std::optional<std::string> ParameterValue(std::string_view name) {
  for (const auto& provider : providers) {
    if (auto value = provider ? provider->GetParameterValue(name) : std::nullopt) return value;
  }
  return std::nullopt;
}

}  // namespace

void TermParameters::Add(Ref<I_ParameterProvider> provider) {
  Remove(provider.Get());
  providers.push_back(provider);
}

void TermParameters::Remove(const I_ParameterProvider* provider) {
  std::erase_if(providers, [&](const auto& kept) { return !kept || kept.Get() == provider; });
}

std::string TermParameters::Fill(std::string text) {
  for (size_t at = text.find(kParameterOpen); at != text.npos; at = text.find(kParameterOpen, at)) {
    const size_t end = text.find(kParameterClose, at);
    if (end == text.npos) break;
    const auto value = ParameterValue(text.substr(at + kParameterOpen.size(), end - at - kParameterOpen.size()));
    if (value) text.replace(at, end + kParameterClose.size() - at, *value);
    at = value ? at + value->size() : end;
  }
  return text;
}
