/*
 * Turns meshes into packed vertices and sorted triangles on the device, and draws them one
 * material at a time. Create checks the mesh, packs it and returns a number, which the other
 * methods look up through Get; an unknown number has no effect. A copy of the packed vertices
 * stays in memory, so that Lock can hand it out for changes and Unlock can send it to the device
 * again.
 */
#include "render/device/MeshTable.h"

#include "platform/GraphicsDevice.h"
#include "render/Mesh3D.h"

#include <algorithm>

namespace {
// Position and normal come first: six floats of 4 bytes.
constexpr int COLOR_OFFSET = 24;

// Maps u and v to the part of the texture that each material uses.
std::vector<Vertex3D> MapTextureCoordinates(const Mesh3D& mesh)
{
    std::vector<Vertex3D> vertices = mesh.vertices;
    for (const Face3D& face : mesh.faces) {
        // The vertices of a face without a valid material keep their coordinates.
        if (face.material >= mesh.materials.size())
            continue;
        const Material3D& material = mesh.materials[face.material];
        for (const std::uint32_t vertex : face.vertex) {
            // Reads from the original mesh, not from the copy, so a vertex shared by several faces
            // isn't mapped twice. With u0 = 0.5 and u1 = 0.75, a u of 0.5 becomes 0.625. If faces
            // of different materials share a vertex, the last face decides.
            vertices[vertex].u = material.u0 + (material.u1 - material.u0) * mesh.vertices[vertex].u;
            vertices[vertex].v = material.v0 + (material.v1 - material.v0) * mesh.vertices[vertex].v;
        }
    }
    return vertices;
}

GraphicsDevice::VertexFormat GetFormat(const Mesh3D& mesh)
{
    GraphicsDevice::VertexFormat format{.size = COLOR_OFFSET, .normal = 12};
    // Reserves space at the end of the vertex and returns where it begins. With colours and one
    // texture set, the colour is at 24, the texture at 28, and the size is 36.
    const auto add = [&format](int bytes) {
        format.size += bytes;
        return format.size - bytes;
    };
    if (mesh.vertexColors)
        format.color = add(4);
    format.texture = add(8);
    if (mesh.textureSets > 1)
        format.secondTexture = add(8);
    return format;
}

// Appends the raw bytes of each value in the given order, without padding: three floats add 12
// bytes.
template <class... Values>
void Append(std::vector<std::uint8_t>& bytes, const Values&... values)
{
    const auto append = [&](const auto& value) {
        const auto* first = reinterpret_cast<const std::uint8_t*>(&value);
        bytes.insert(bytes.end(), first, first + sizeof value);
    };
    (append(values), ...);
}
} // namespace

// Uses the device, which must therefore outlive the table.
MeshTable::~MeshTable()
{
    for (const auto& [number, record] : m_meshes)
        m_device.DeleteGeometry(record.geometry);
}

int MeshTable::Create(const Mesh3D& mesh)
{
    const auto isWhole = [&](const Face3D& face) {
        return std::all_of(std::begin(face.vertex), std::end(face.vertex),
                           [&](std::uint32_t vertex) { return vertex < mesh.vertices.size(); });
    };
    // Must come before MapTextureCoordinates, which uses the vertex numbers as indices without a
    // check.
    if (mesh.faces.empty() || !std::all_of(mesh.faces.begin(), mesh.faces.end(), isWhole))
        return -1;

    Record record;
    const GraphicsDevice::VertexFormat format = GetFormat(mesh);
    record.stride = format.size;
    for (const Vertex3D& v : MapTextureCoordinates(mesh)) {
        Append(record.vertices, v.x, v.y, v.z, v.nx, v.ny, v.nz);
        if (mesh.vertexColors)
            Append(record.vertices, v.color);
        if (mesh.textureSets > 1)
            Append(record.vertices, v.u1, v.v1);
        Append(record.vertices, v.u, v.v);
    }

    std::vector<Face3D> faces = mesh.faces;
    // Puts the triangles of each material side by side, so that one range draws them. The sort is
    // stable, so faces within a material keep their order.
    std::stable_sort(faces.begin(), faces.end(),
                     [](const Face3D& a, const Face3D& b) { return a.material < b.material; });
    std::vector<std::uint32_t> indices;
    for (const Face3D& face : faces)
        indices.insert(indices.end(), std::begin(face.vertex), std::end(face.vertex));
    // Runs one step past the last material to add the end entry. Faces with the materials 0, 0 and
    // 1 give 0, 6 and 9. A material without faces gets the same value as its successor. Faces
    // whose material is out of range lie behind the last entry, so they are not drawn.
    for (std::uint32_t material = 0; material <= mesh.materials.size(); ++material) {
        const auto first = std::find_if(faces.begin(), faces.end(),
                                        [&](const Face3D& face) { return face.material >= material; });
        record.materials.push_back(static_cast<std::size_t>(first - faces.begin()) * 3);
    }

    record.geometry = m_device.CreateGeometry(format);
    m_device.SetVertices(record.geometry, record.vertices.data(), record.vertices.size());
    m_device.SetIndices(record.geometry, indices.data(), indices.size());
    // Numbers start at 1 and are not used again after a release.
    m_meshes.emplace(++m_lastMesh, std::move(record));
    return m_lastMesh;
}

MeshTable::Record* MeshTable::Get(int mesh)
{
    const auto found = m_meshes.find(mesh);
    return found == m_meshes.end() ? nullptr : &found->second;
}

void MeshTable::Release(int mesh)
{
    if (const Record* record = Get(mesh)) {
        m_device.DeleteGeometry(record->geometry);
        m_meshes.erase(mesh);
    }
}

// Returns the copy in memory, which stays valid until the mesh is released. Changes reach the
// device only with Unlock. For an unknown mesh, stride and colorOffset are left alone.
void* MeshTable::Lock(int mesh, int& stride, int& colorOffset)
{
    Record* record = Get(mesh);
    if (!record)
        return nullptr;
    stride = record->stride;
    colorOffset = COLOR_OFFSET;
    return record->vertices.data();
}

void MeshTable::Unlock(int mesh)
{
    // Sends the whole block, however little has changed.
    if (const Record* record = Get(mesh))
        m_device.SetVertices(record->geometry, record->vertices.data(), record->vertices.size());
}

void MeshTable::Draw(int mesh, int material)
{
    const Record* record = Get(mesh);
    // The list has one entry more than there are materials, so with two materials the number 2 is
    // refused here.
    if (!record || material < 0 || static_cast<std::size_t>(material) + 1 >= record->materials.size())
        return;
    const std::size_t first = record->materials[static_cast<std::size_t>(material)];
    const std::size_t end = record->materials[static_cast<std::size_t>(material) + 1];
    if (first < end)
        m_device.DrawTriangles(record->geometry, first, end - first);
}
