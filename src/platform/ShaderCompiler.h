#pragma once

#include <cstddef>
#include <string>
#include <vector>

// A constant of a shader, and the position of its value in the block of all constants.
struct ShaderConstant {
    enum class Type { Int, Float, Struct }; // Int includes bool
    std::string name;
    // The index in ShaderCode::constants of the structure that contains the constant, or -1.
    int parent = -1;
    Type type = Type::Float;
    int columns = 1;  // for a vector, the number of its components
    int rows = 1;     // 1 for a vector
    int elements = 1; // the number of elements in an array, in all dimensions together
    std::size_t offset = 0;
    // The distances in bytes between the elements of an array, and between the columns and rows of a matrix.
    std::size_t elementStride = 0;
    std::size_t columnStride = 4;
    std::size_t rowStride = 4;
};

// A compiled shader, for GraphicsDevice::CreateShader.
struct ShaderCode {
    std::string text;
    std::vector<ShaderConstant> constants;
    std::size_t constantsSize = 0;
};

// Compiles an HLSL shader, whose entry point must be "main". If the source has errors, returns false and
// stores the compiler's output in `messages`.
bool CompileShader(bool pixelShader, const std::string& source, ShaderCode& code, std::string& messages);
