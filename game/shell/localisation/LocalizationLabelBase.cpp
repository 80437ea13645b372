#include "game/shell/localisation/LocalizationLabelBase.h"

#include "game/core/services/DebugClass.h"
#include "game/shell/localisation/MyLocalizationManager.h"

void LocalizationLabelBase::Describe(Description<LocalizationLabelBase>& type) {
  type.Field("usePartialTranslation", &LocalizationLabelBase::usePartialTranslation)
      .Field("disableUpdateUILabel", &LocalizationLabelBase::disableUpdateUILabel)
      .Field("localizationKey", &LocalizationLabelBase::localizationKey)
      .Field("replacementList", &LocalizationLabelBase::replacementList)
      .Inject(&LocalizationLabelBase::_localizationManager);
}

void LocalizationLabelBase::SetLocalizationTextKey(std::string_view key, std::optional<ReplacementList> rpList) {
  localizationKey = key;
  SetReplacementList(std::move(rpList));
}

void LocalizationLabelBase::SetReplacementList(std::optional<ReplacementList> rpList) {
  if (rpList) replacementList = std::move(*rpList);
  RefreshLabel();
}

void LocalizationLabelBase::RefreshLabel() {
  if (!_localizationManager) return DebugClass::DebugMessageWithColor("_localizationManager is null", "yellow");
  if (!_isStarted) return;
  if (!_localizationManager->IsReady() && !(usePartialTranslation && _localizationManager->HavePartialSupport())) {
    if (std::exchange(waitingRefresh, true)) return;
    RunAlways(_localizationManager->WaitForActivation({this, &LocalizationLabelBase::RefreshLabel}));
    return;
  }
  if (!isInitialized) Initilized();
  const std::string text = GetLocalizedText();
  if (!disableUpdateUILabel) SetTextString(text);
  OnTextRefreshed.Raise(text);
}

std::string LocalizationLabelBase::GetLocalizedText() {
  return PostProcessText(_localizationManager->GetLocalizedString(localizationKey, replacementList));
}

void LocalizationLabelBase::Subscribe() {
  if (_localizationManager && !std::exchange(_isSubscribed, true)) _localizationManager->AddDelegate(this);
}

void LocalizationLabelBase::CancelSubscription() {
  if (_localizationManager && std::exchange(_isSubscribed, false)) _localizationManager->RemoveDelegate(this);
}

void LocalizationLabelBase::OnStart() {
  _isStarted = true;
  RefreshLabel();
  Subscribe();
}

void LocalizationLabelBase::Initilized() {
  if (localizationKey.empty()) localizationKey = GetTextString();
}
