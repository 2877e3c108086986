/*
 * Shows and hides a panel that explains missing content. Wake publishes the component as
 * `instance` for its thread and hides the panel; after that, opening sets the text before the
 * panel appears. A later Wake on the same thread takes the place of the earlier instance.
 */
#include "backend/bundles/AssetBundleTagInfoUi.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE(AssetBundleTagInfoUi, Component) {
  FIELD(_panelWarningBundles).Required();
  FIELD(_uiLabelDescription).Required();
  OPERATION(ClosePanelWarningBundles);
}

thread_local Ref<AssetBundleTagInfoUi> AssetBundleTagInfoUi::instance;

void AssetBundleTagInfoUi::Wake() {
  instance = this;
  _panelWarningBundles->SetActive(false);
}

void AssetBundleTagInfoUi::OpenPanelWarningBundles(TypeWarningBundles type) {
  // GameType and Scene share one text; only Team has its own.
  const bool isForTeam = type == TypeWarningBundles::Team;
  _uiLabelDescription->text = ScriptLocalization::Get(isForTeam ? "Common/InfoParty_Bands" : "Common/Info_Bands");
  _panelWarningBundles->SetActive(true);
}

void AssetBundleTagInfoUi::ClosePanelWarningBundles() { _panelWarningBundles->SetActive(false); }
