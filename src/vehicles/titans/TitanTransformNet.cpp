#include "vehicles/titans/TitanTransformNet.h"

#include "engine/core/content/Describe.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(TitanTransformNet, TransformView) {
  FIELD(titan).Required();
  FIELD(topPartRotSpeed);
  FIELD(bottomPartRotSpeed);
}
