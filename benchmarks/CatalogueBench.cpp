
/*
 * Times two things about the product catalogue: creating it from mounted content, and finding
 * products in it by id.
 */
#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"

namespace {

ProductConfig& LoadCatalogue() { return SceneObject::Create("catalogue").Add<ProductConfig>(); }

BENCH("loading the whole catalogue", "ms", 7) {
  BuiltContent::MountAll();
  // Done beforehand, so that the store's opening is not charged to the catalogue.
  ZAVStorage::Get<bool>("opens the store");
  return MillisecondsOnce(LoadCatalogue);
}

BENCH("100,000 look-ups of a product by its id", "ms", 5) {
  BuiltContent::MountAll();
  std::vector<std::string> ids;
  for (const Ref<Product>& product : LoadCatalogue().products) ids.push_back(product->id);
  return Milliseconds([&] {
    // The remainder goes round the ids again and again; it needs a catalogue that is not empty.
    for (std::size_t i = 0; i < 100'000; ++i)
      if (!ProductConfig::GetProduct(ids[i % ids.size()])) throw std::logic_error("a product is missing");
  });
}

}  // namespace
