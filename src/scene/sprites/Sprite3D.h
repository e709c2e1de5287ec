#pragma once

#include "core/math/matrix4.h"
#include "loading/IData.h"
#include "render/Mesh3D.h"
#include "scene/sprites/Sprite.h"

#include <string>

// Shows a small 3D object instead of a picture. Its owner places it like any other sprite. Its geometry comes
// from a mesh document.
class Sprite3D : public Sprite, public IData, public IDeviceListener
{
public:
    explicit Sprite3D(TransformNode* owner);
    ~Sprite3D() override;

    // Used by the loaders of the mesh document.
    void SetTransform(const math::matrix4& transform) { m_transform = transform; }
    Mesh3D& GetMesh() { return m_mesh; }
    // Returns a material, and creates all materials up to this index. If the index is negative or too high,
    // returns a dummy.
    Material3D& GetMaterial(int index);
    int GetMaterialCount() const { return static_cast<int>(m_mesh.materials.size()); }
    int GetTextureSets() const { return m_mesh.textureSets; }     // nothing calls it
    bool HasVertexColours() const { return m_mesh.vertexColors; } // nothing calls it
    void SetMaterialTexture(int index, const std::string& texture);
    // Uses the first picture of the model as the texture.
    void SetMaterialFromModel(int index, const std::string& model);

    // Call this when the document has been loaded. Transforms the vertices, and passes the mesh to the
    // renderer.
    bool BuildMesh();

    void Draw() override;
    void Transform(const math::matrix3& matrix) override;
    bool IsDescriptionSprite() const override { return false; }
    bool IsReady() const { return true; }
    bool Render(Gfx& gfx) override;

private:
    Mesh3D m_mesh;
    int m_meshId = -1;
    // Until BuildMesh, the transform from the document. Afterwards, the owner's transform.
    math::matrix4 m_transform;
};

// Loads the mesh document into the sprite. Call BuildMesh afterwards.
bool Load3DSprite(Sprite3D& sprite, const std::string& file);
