#pragma once

#include "core/math/matrix4.h"
#include "loading/IData.h"
#include "render/Mesh3D.h"
#include "scene/sprites/Sprite.h"

#include <string>

// A small solid body in place of a picture, placed like any sprite by its owner. Its geometry comes from a
// mesh document.
class Sprite3D : public Sprite, public IData, public IDeviceListener
{
public:
    explicit Sprite3D(TransformNode* owner);
    ~Sprite3D() override;

    // Filled by the mesh document, which is read for the sprite.
    void SetTransform(const math::matrix4& transform) { m_transform = transform; }
    Mesh3D& GetMesh() { return m_mesh; }
    // Makes all materials up to this index. All negative indices mean the same one.
    Material3D& GetMaterial(int index);
    int GetMaterialCount() const { return static_cast<int>(m_mesh.materials.size()); }
    int GetTextureSets() const { return m_mesh.textureSets; }     // nothing calls it
    bool HasVertexColours() const { return m_mesh.vertexColors; } // nothing calls it
    void SetMaterialTexture(int index, const std::string& texture);
    // The first picture of a model.
    void SetMaterialFromModel(int index, const std::string& model);

    // After the document: places the vertices and hands them to the renderer.
    bool BuildMesh();

    void Draw() override;
    void Transform(const math::matrix3& matrix) override;
    bool IsDescriptionSprite() const override { return false; }
    bool IsReady() const { return true; }
    bool Render(Gfx& gfx) override;

private:
    Mesh3D m_mesh;
    int m_meshId = -1;
    // Of the document until BuildMesh, then of the owner.
    math::matrix4 m_transform;
};

// Reads the mesh document into the sprite.
bool Load3DSprite(Sprite3D& sprite, const std::string& file);
