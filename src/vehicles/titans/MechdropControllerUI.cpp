#include "vehicles/titans/MechdropControllerUI.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(MechdropControllerUI, Component) { FIELD(aimSprite).Required(); }

thread_local Ref<MechdropControllerUI> MechdropControllerUI::instance;

Vector3 MechdropControllerUI::PositionOnScreen(Vector3) const { return {}; }
bool MechdropControllerUI::TargetIsOnScreen(Vector3) const { return false; }
float MechdropControllerUI::GetAimZoneWidthForLastTarget(float, Vector3) const { return 0; }
void MechdropControllerUI::StretchCapture(float) {}
void MechdropControllerUI::UpdateFocusOnTarget(const Ref<Mortal>&, float, const Ref<TitanBehavior>&, bool) {}
void MechdropControllerUI::DisableAllInterface() {}
