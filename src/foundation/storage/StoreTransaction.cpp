/*
 * Writes changed values from memory before the member _hold is released.
 */
#include "foundation/storage/StoreTransaction.h"

#include "engine/core/Failures.h"
#include "foundation/storage/ZAVStorage.h"

StoreTransaction::~StoreTransaction() {
  Contain({nullptr, "saving"}, [] { ZAVStorage::SaveAll(false); });
}
