/*
 * Creates the pool manager of a match and lets each registered contribution add entries straight
 * into its settings.
 */
#include "content/match/Pools.h"

#include "content/match/Match.h"

PoolManagerEntry& MatchPools::Add(std::string name, std::string_view templatePath, int count, bool reusable) {
  const Ref<SceneObject> prefab = Resources::Load<SceneObject>(templatePath);
  // A misspelt path stops the building here, with both names in the message.
  if (!prefab) throw std::runtime_error(Join("the pool \"", name, "\" has no template \"", templatePath, "\""));
  // The reference points into the vector: it holds until another Add makes that grow.
  return entries.emplace_back(
      PoolManagerEntry{.poolName = std::move(name), .strongPrefab = prefab, .count = count, .reusable = reusable});
}

MATCH_PIECE(60) {
  PoolManager& manager = SceneObject::Create("pools").Add<PoolManager>();
  MatchPools pools{manager.objSettings};
  for (const PoolContribution& share : PoolContribution::All()) share.add(pools);
}
