#pragma once

#include <cstdint>
#include <vector>

struct Vertex3D {
    float x = 0, y = 0, z = 0;
    float nx = 0, ny = 0, nz = 0;
    std::uint32_t color = 0xFFFFFFFF;
    float u = 0, v = 0;
    float u1 = 0, v1 = 0;
};

// A triangle. It is only visible if its corners run clockwise on the screen.
struct Face3D {
    std::uint32_t vertex[3] = {0, 0, 0};
    std::uint32_t material = 0;
};

struct Material3D {
    int texture = -1;
    // The part of the texture that the material uses. The texture coordinates u and v of the vertices, from 0
    // to 1, are relative to this part.
    float u0 = 0, v0 = 0, u1 = 1, v1 = 1;
};

// The geometry of a 3D sprite, as its document describes it.
struct Mesh3D {
    // If false, all vertices are white.
    bool vertexColors = false;
    // If there are two sets of texture coordinates, the texture is drawn with the second set (u1, v1), which
    // is relative to the whole texture.
    int textureSets = 1;
    std::vector<Material3D> materials;
    std::vector<Vertex3D> vertices;
    std::vector<Face3D> faces;
};
