#pragma once

#include <cstddef>
#include <cstdint>
#include <unordered_map>
#include <vector>

class GraphicsDevice;
struct Mesh3D;

// Stores the meshes by number, in the format of the graphics device.
class MeshTable
{
public:
    explicit MeshTable(GraphicsDevice& device) : m_device(device) {}
    ~MeshTable();
    MeshTable(const MeshTable&) = delete;
    MeshTable& operator=(const MeshTable&) = delete;

    // -1 if the mesh has no faces, or if a face refers to a missing vertex.
    int Create(const Mesh3D& mesh);
    void Release(int mesh);
    void* Lock(int mesh, int& stride, int& colorOffset);
    void Unlock(int mesh);
    // Draws the faces of one material.
    void Draw(int mesh, int material);

private:
    struct Record {
        unsigned geometry = 0;
        int stride = 0;
        std::vector<std::uint8_t> vertices;
        // For each material, the index at which its triangles begin. One more entry contains the end of the
        // last material's triangles.
        std::vector<std::size_t> materials;
    };
    Record* Get(int mesh);

    GraphicsDevice& m_device;
    std::unordered_map<int, Record> m_meshes;
    int m_lastMesh = 0;
};
