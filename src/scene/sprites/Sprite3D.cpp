/*
 * Draws a mesh in the place of a picture. The loaders fill the mesh, the materials and the
 * transform, and then BuildMesh applies that transform to the vertices, checks the faces and
 * creates the renderer's mesh. From then on, m_transform holds the owner's matrix, which Transform
 * writes and Render uses. Draw only passes the sprite to the renderer. The sprite holds references
 * to its textures and gives them back in the destructor, together with the mesh.
 */
#include "scene/sprites/Sprite3D.h"

#include "loading/Documents.h"
#include "render/Gfx.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/Model.h"
#include "scene/ModelTable.h"

#include <algorithm>
#include <cstring>

namespace {
// The largest number of materials. Faces refer to materials by index, and GetMaterial creates all materials
// up to that index. Without a limit, a wrong index in a document could use up the memory.
constexpr int MOST_MATERIALS = 1000;
} // namespace

Sprite3D::Sprite3D(TransformNode* owner) : Sprite(owner)
{
    Gfx::Instance().AddDeviceListener(this);
}

Sprite3D::~Sprite3D()
{
    if (!Gfx::IsAlive())
        return;
    Gfx& gfx = Gfx::Instance();
    gfx.RemoveDeviceListener(this);
    gfx.ReleaseMesh(m_meshId);
    for (const Material3D& material : m_mesh.materials)
        gfx.ReleaseTexture(material.texture);
}

// --- Materials ---

Material3D& Sprite3D::GetMaterial(int index)
{
    static Material3D shared;
    // The dummy is reset in each such call, so nothing written to it earlier is seen again.
    if (index < 0 || index >= MOST_MATERIALS)
        return shared = {};
    const auto position = static_cast<std::size_t>(index);
    // Index 4 with two materials creates three more. Resizing may move the materials, so don't
    // keep a reference across a call with a higher index.
    if (position >= m_mesh.materials.size())
        m_mesh.materials.resize(position + 1);
    return m_mesh.materials[position];
}

void Sprite3D::SetMaterialTexture(int index, const std::string& texture)
{
    Material3D& material = GetMaterial(index);
    ReleaseTexture(material.texture);
    // Also resets the texture coordinates, so set those after the texture.
    material = {};
    material.texture = Gfx::Instance().GetTexture(texture);
}

void Sprite3D::SetMaterialFromModel(int index, const std::string& model)
{
    // Create the material even if it has no picture: otherwise, the indices of the following materials would
    // be wrong.
    GetMaterial(index);
    const auto description = ModelTable::Instance().FindModelDescriptor(model.c_str());
    if (!description || description->sprites.empty()) {
        Log("Sprite3D::SetMaterialFromModel: no model with a picture:%s", model.c_str());
        return;
    }
    const SPRITE_DESCRIPTOR& sprite = description->sprites.front();
    SetMaterialTexture(index, sprite.texture);
    // The sort value belongs to the whole sprite: if several materials come from models, the last
    // one decides.
    SetSort(sprite.sort);
    Material3D& material = GetMaterial(index);
    const math::vector2 size = Gfx::Instance().GetTextureSize(material.texture);
    if (size.x <= 0 || size.y <= 0)
        return;
    // With tx = 64, w = 32 and a texture 256 wide, u runs from 0.25 to 0.375.
    material.u0 = static_cast<float>(sprite.tx) / size.x;
    material.v0 = static_cast<float>(sprite.ty) / size.y;
    material.u1 = static_cast<float>(sprite.tx + sprite.w) / size.x;
    material.v1 = static_cast<float>(sprite.ty + sprite.h) / size.y;
}

// --- Mesh ---

bool Sprite3D::BuildMesh()
{
    if (GetOwner())
        SetLayer(GetOwner()->GetLayer());
    // Rotate the normals, but don't move them.
    math::matrix4 rotation = m_transform;
    rotation.SetTranslation({});
    for (Vertex3D& v : m_mesh.vertices) {
        const math::vector3 place = math::vector3(v.x, v.y, v.z).Transform(m_transform);
        const math::vector3 normal = math::vector3(v.nx, v.ny, v.nz).Transform(rotation);
        v.x = place.x;
        v.y = place.y;
        v.z = place.z;
        v.nx = normal.x;
        v.ny = normal.y;
        v.nz = normal.z;
    }
    // The vertices now contain the document's transform, so it must not be applied again in
    // Render. This also sets the fourth column of the matrix, which Transform never writes.
    m_transform.SetIdentity();
    for (const Face3D& face : m_mesh.faces) {
        // Render draws one subset per material. Without this, faces with a material that the
        // document doesn't define would be left out.
        if (face.material < MOST_MATERIALS)
            GetMaterial(static_cast<int>(face.material));
        // With 8 vertices, the highest valid index is 7. This returns before the old mesh is
        // released, so m_meshId stays as it was.
        if (*std::max_element(std::begin(face.vertex), std::end(face.vertex)) >= m_mesh.vertices.size()) {
            Log("Sprite3D::BuildMesh: a face uses a vertex that doesn't exist: nothing is drawn");
            return false;
        }
    }

    Gfx& gfx = Gfx::Instance();
    gfx.ReleaseMesh(m_meshId);
    m_meshId = gfx.CreateMesh(m_mesh);
    return m_meshId != -1;
}

void Sprite3D::Draw()
{
    Gfx::Instance().DrawNode(this);
}

void Sprite3D::Transform(const math::matrix3& matrix)
{
    const float* m = matrix.m;
    // Extends the 2D matrix to four rows of three values: the two axes, an unchanged z axis, and
    // the translation with a fixed z of 0.5.
    const float rows[] = {m[0], m[1], 0, m[3], m[4], 0, 0, 0, 1, m[6], m[7], 0.5f};
    for (int row = 0; row < 4; ++row)
        std::copy_n(rows + 3 * row, 3, m_transform.m + 4 * row);
    UpdateSortKey(matrix);
}

bool Sprite3D::Render(Gfx& gfx)
{
    gfx.SetWorldMatrix(m_transform);
    int stride = 0;
    int colorOffset = 0;
    // Writes the owner's colour into each vertex, because it may have changed since the last
    // frame. If the mesh can't be locked, it is drawn with the colours it has. `stride` and
    // `colorOffset` come from LockMesh, so the renderer decides the layout of a vertex.
    if (auto* vertices = m_mesh.vertexColors && GetOwner()
                             ? static_cast<std::uint8_t*>(gfx.LockMesh(m_meshId, stride, colorOffset))
                             : nullptr) {
        const std::uint32_t color = GetOwner()->GetColor();
        for (std::size_t i = 0; i < m_mesh.vertices.size(); ++i, vertices += stride)
            std::memcpy(vertices + colorOffset, &color, sizeof color);
        gfx.UnlockMesh(m_meshId);
    }
    for (int i = 0; i < GetMaterialCount(); ++i) {
        gfx.SetTexture(m_mesh.materials[static_cast<std::size_t>(i)].texture);
        gfx.DrawMeshSubset(i, m_meshId);
    }
    return true;
}

bool Load3DSprite(Sprite3D& sprite, const std::string& file)
{
    if (Documents::Load(file, &sprite))
        return true;
    Log("can't initialize 3d sprite:%s", file.c_str());
    return false;
}
