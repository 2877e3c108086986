/*
 * Answers what a shader gets from a material. Vector asks the material itself, then the values for
 * all on this thread, then the shader's description, and ends at an empty vector. FindTexture
 * takes only the first two of these steps and may find nothing.
 */
#include "engine/picture/Material.h"

#include "engine/picture/gpu/Shader.h"

DESCRIBE(Material, Asset) {
  FIELD(shader);
  FIELD(order);
  FIELD(switches);
  FIELD(floats);
  FIELD(colors);
  FIELD(vectors);
  FIELD(textures);
  FIELD(figure);
  FIELD(textureScale);
  FIELD(textureOffset);
}

const Shader* Material::GetShader() const {
  // Kept while the name stays the same, so that not every parameter costs a lookup by name.
  if (!_shader || _shader->name != shader) _shader = Shader::Named(shader);
  return _shader;
}

bool Material::Has(const std::string& parameter) const {
  const Shader* known = GetShader();
  return known && (std::ranges::count(known->textures, parameter) > 0 || known->Find(parameter));
}

std::optional<Vector4> Material::OwnVector(const std::string& parameter) const {
  // A name that is in several maps is taken from floats first, then colors, then vectors.
  if (const auto own = floats.find(parameter); own != floats.end()) return Vector4{own->second};
  if (const auto own = colors.find(parameter); own != colors.end()) return std::bit_cast<Vector4>(own->second);
  if (const auto own = vectors.find(parameter); own != vectors.end()) return own->second;
  return std::nullopt;
}

Vector4 Material::Vector(const std::string& parameter) const {
  if (const auto own = OwnVector(parameter)) return *own;
  if (const auto shared = ForAll().OwnVector(parameter)) return *shared;
  const Shader* known = GetShader();
  const Shader::Parameter* described = known ? known->Find(parameter) : nullptr;
  return described ? described->value : Vector4{};
}

Ref<Texture> Material::FindTexture(const std::string& parameter) const {
  // An entry without a texture counts as none, so the search goes on to the shared one.
  for (const Material* material : {this, static_cast<const Material*>(&ForAll())})
    if (const auto own = material->textures.find(parameter); own != material->textures.end() && own->second)
      return own->second;
  return nullptr;
}

Material& Material::ForAll() {
  thread_local Material values;
  return values;
}
