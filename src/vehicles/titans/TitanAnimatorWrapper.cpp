#include "vehicles/titans/TitanAnimatorWrapper.h"

#include "engine/animation/Animator.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "vehicles/titans/TitanTransformNet.h"

DESCRIBE(TitanAnimatorWrapper, Component) {
  FIELD(_animator);
  FIELD(skinnedMesh);
  FIELD(lerpScript);
  FIELD(inParent);
}

void TitanAnimatorWrapper::SetTrigger(std::string_view) {}
void TitanAnimatorWrapper::ResetTrigger(std::string_view) {}
void TitanAnimatorWrapper::SetIsGrounded(bool) {}
