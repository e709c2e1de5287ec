#pragma once

#include <cstddef>
#include <string>
#include <vector>

// A named constant of a shader, and where its value stands in the block of all constants.
struct ShaderConstant {
    enum class Type { Int, Float, Struct }; // a bool is stored as an Int
    std::string name;
    // Index of the structure that it belongs to, -1 for none.
    int parent = -1;
    Type type = Type::Float;
    int columns = 1;  // of a matrix, or the components of a vector
    int rows = 1;     // of a matrix; 1 for a vector
    int elements = 1; // over all dimensions of an array
    std::size_t offset = 0;
    // Bytes from one element of an array to the next, and likewise from column to column and row to row.
    std::size_t elementStride = 0;
    std::size_t columnStride = 4;
    std::size_t rowStride = 4;
};

// A shader as the graphics device takes it.
struct ShaderCode {
    std::string text;
    std::vector<ShaderConstant> constants;
    std::size_t constantsSize = 0;
};

// Compiles HLSL with the entry "main". False for a faulty source; messages then tells what the compiler says.
bool CompileShader(bool pixelShader, const std::string& source, ShaderCode& code, std::string& messages);
