// Makes the attachments for guns from one table, which gives each model its blocks and the
// properties it changes. The group at the end first merges each model's blocks into a mesh, then
// makes a template for each row of the catalogue, which finds its model by name and wears that
// mesh. Rows may share a model and still differ in scope.
#define CONTENT_PACK "weapon_upgrade_prefabs"
#include <algorithm>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/catalogue/Weapons.h"
#include "content/weapons/Shapes.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

/// What sits on a gun. The origin is the place that the gun has for it.
namespace {

struct Attachment {
  std::string model;
  std::vector<Properties> changes;
  std::vector<Block> blocks;
};

const std::vector<Attachment>& Attachments() {
  using enum PropertiesType;
  using Palette::Ink;
  // A quarter turn about x lays the cylinder along the barrel, so `length` runs along z. The lens
  // of the second sight, 0.01 long at 0.165, ends at 0.17, just beyond the wide ring's end at
  // 0.165, and so stays visible.
  const auto ring = [](float y, float z, float across, float length, Color color) {
    return Block{{0, y, z}, {across, length, across}, color, "Cylinder", "Plain", {90, 0, 0}};
  };
  static const std::vector<Attachment> all{
      {"Upgrade_Sight01",
       {{aimSensitivityFactor, 0.7f}},
       {{{0, 0.01f, 0}, {0.05f, 0.02f, 0.1f}, Ink},
        {{0, 0.05f, 0.025f}, {0.07f, 0.07f, 0.025f}, Ink},
        {{0, 0.052f, 0.025f}, {0.05f, 0.045f, 0.03f}, Palette::Red}}},
      {"Upgrade_Sight02",
       {{aimSensitivityFactor, 0.3f}, {maxShootDistance, 250}},
       {{{0, 0.015f, 0}, {0.03f, 0.03f, 0.1f}, Ink},
        ring(0.055f, 0, 0.05f, 0.24f, Ink),
        ring(0.055f, 0.13f, 0.08f, 0.07f, Ink),
        ring(0.055f, -0.11f, 0.065f, 0.04f, Ink),
        ring(0.055f, 0.165f, 0.06f, 0.01f, Palette::Cyan)}},
      {"Upgrade_Magazine01",
       {{maxChargerAmmoFactor, 1.5f}},
       {{{0, -0.035f, 0}, {0.056f, 0.08f, 0.08f}, Ink}, {{0, -0.08f, 0}, {0.064f, 0.018f, 0.09f}, Palette::Yellow}}},
      {"Upgrade_Handle01",
       {{spreadGrowthFactor, 0.7f}, {recoilAndScatterXConst, -0.03f}, {recoilAndScatterYConst, -0.1f}},
       {{{0, -0.06f, 0.02f}, {0.05f, 0.14f, 0.05f}, Ink}, {{0, -0.135f, 0.02f}, {0.06f, 0.02f, 0.06f}, Palette::Cyan}}},
      {"Upgrade_Barrel01",
       {{isSilentShoot, 0.6f}},
       {ring(0, 0.08f, 0.07f, 0.2f, Ink), ring(0, 0.15f, 0.074f, 0.02f, Palette::Stone)}},
  };
  return all;
}

void BuildAttachment(SceneObject& root, const AttachmentRow& row) {
  constexpr float plainView = 60;
  const auto attachment = std::ranges::find(Attachments(), row.offer.Model(), &Attachment::model);
  // A row whose model is not in the table stops the build here, before anything is added to
  // `root`.
  if (attachment == Attachments().end()) throw std::runtime_error(Join("\"", row.offer.id, "\" has no shape"));
  AddWeaponPart(root, "Body", "weapon_upgrade_prefabs/Meshes/" + attachment->model);
  // `changes` refers to the upgrade's own copy, so the zoom added below does not reach the shared
  // table. A scope of 4 gives 60 / 4 = 15; zero or less adds no zoom.
  std::vector<Properties>& changes = root.Add<WeaponUpgrade>()._properties = attachment->changes;
  if (row.scope > 0) changes.push_back({PropertiesType::sightZoomConst, plainView / row.scope});
}

}  // namespace

CONTENT_GROUP() {
  for (const Attachment& attachment : Attachments())
    AddMergedMesh(content, "weapon_upgrade_prefabs/Meshes/" + attachment.model, attachment.blocks);
  // Each template holds its row by reference, so the rows must outlive the templates.
  for (const AttachmentRow& row : AttachmentRows())
    content.AddTemplate("weapon_upgrade_prefabs/" + row.offer.id,
                        [&row](SceneObject& root) { BuildAttachment(root, row); });
}
