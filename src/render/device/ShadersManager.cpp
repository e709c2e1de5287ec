/*
 * Compiles shaders from files and keeps, for each, a copy of its constant block in memory. A
 * caller loads a shader, looks up its constants by name and passes the resulting numbers to the
 * Set methods, which end in Write. Write changes the copy and sends the whole block to the device
 * if a byte differs. Shaders and constants are both numbered from 1, so 0 can mean failure or
 * absence.
 */
#include "render/device/ShadersManager.h"

#include "core/Log.h"
#include "loading/FileBuffer.h"

#include <algorithm>
#include <cstring>

ShadersManager::~ShadersManager()
{
    for (const auto& [number, shader] : m_shaders)
        m_device.DeleteShader(shader.device);
}

int ShadersManager::LoadPixelShader(const std::string& file, int profile)
{
    return Load(GraphicsDevice::Stage::Pixel, file, profile);
}

int ShadersManager::LoadVertexShader(const std::string& file, int profile)
{
    return Load(GraphicsDevice::Stage::Vertex, file, profile);
}

// Returns 0 and logs the reason if the file can't be read, the profile is out of range, the code
// doesn't compile or the device refuses it. The profile is only checked, not passed to the
// compiler.
int ShadersManager::Load(GraphicsDevice::Stage stage, const std::string& file, int profile)
{
    const bool isPixel = stage == GraphicsDevice::Stage::Pixel;
    const char* const kind = isPixel ? "pixel" : "vertex";
    const FileBuffer source(file);
    if (!source.IsValid() || profile < 0 || profile > 3) {
        Log("ShadersManager: Error loading %s shader: %s", kind, file.c_str());
        return 0;
    }
    ShaderCode code;
    std::string messages;
    if (!CompileShader(isPixel, std::string(source.GetData(), source.GetSize()), code, messages)) {
        Log("ShadersManager: Error create %s shader: %s: %s", kind, file.c_str(), messages.c_str());
        return 0;
    }
    const unsigned device = m_device.CreateShader(stage, code, messages);
    if (!device) {
        Log("ShadersManager: Error create %s shader: %s: %s", kind, file.c_str(), messages.c_str());
        return 0;
    }
    // The copy of the constants starts with zeros.
    Shader shader{stage, device, std::move(code.constants), std::vector<std::uint8_t>(code.constantsSize)};
    // Makes the device agree with the copy. Write skips values that equal the copy, so without
    // this step a first value of 0 would not be sent.
    if (!shader.values.empty())
        m_device.SetShaderConstants(device, shader.values.data(), shader.values.size());
    m_shaders.emplace(++m_lastShader, std::move(shader));
    return m_lastShader;
}

// Ignores a number that belongs to the other stage, so a pixel shader can't be released as a
// vertex shader.
void ShadersManager::Release(GraphicsDevice::Stage stage, int shader)
{
    const auto found = m_shaders.find(shader);
    if (found == m_shaders.end() || found->second.stage != stage)
        return;
    m_device.DeleteShader(found->second.device);
    m_shaders.erase(found);
}

void ShadersManager::Set(GraphicsDevice::Stage stage, int shader)
{
    const auto found = m_shaders.find(shader);
    const bool fits = found != m_shaders.end() && found->second.stage == stage;
    // An unknown number, or a shader of the other stage, selects 0 instead of leaving the previous
    // shader in place.
    m_device.SetShader(stage, fits ? found->second.device : 0);
}

// --- Constants ---

int ShadersManager::GetConstantByName(int shader, int parent, const char* name)
{
    const auto found = m_shaders.find(shader);
    if (found == m_shaders.end() || !name)
        return 0;
    const std::vector<ShaderConstant>& constants = found->second.constants;
    const auto constant = std::find_if(constants.begin(), constants.end(), [&](const ShaderConstant& c) {
        // A parent is given as a number from 1 but stored as an index from 0. A parent of 0
        // therefore looks for -1, a constant outside of any struct.
        return c.parent == parent - 1 && c.name == name;
    });
    return constant == constants.end() ? 0 : static_cast<int>(constant - constants.begin()) + 1;
}

// The inverse of GetConstantByName: constant 1 is at index 0. Returns null for 0 and for numbers
// beyond the end. The pointer is valid until the shader is released.
const ShaderConstant* ShadersManager::GetConstantDesc(int shader, int constant) const
{
    const auto found = m_shaders.find(shader);
    if (found == m_shaders.end() || constant < 1 ||
        static_cast<std::size_t>(constant) > found->second.constants.size())
        return nullptr;
    return &found->second.constants[static_cast<std::size_t>(constant) - 1];
}

// Stores the values in the constant. The values of a matrix are given row by row. Ignores values beyond the
// end of the constant.
template <class Value>
void ShadersManager::Write(int shader, int constant, const Value* values, int count)
{
    const ShaderConstant* place = GetConstantDesc(shader, constant);
    // A struct has no values of its own; its members are constants with their own numbers.
    if (!place || place->type == ShaderConstant::Type::Struct)
        return;
    // Can't fail, because GetConstantDesc has just found the shader.
    Shader& record = m_shaders.at(shader);
    bool changed = false;
    for (int i = 0; i < std::min(count, place->elements * place->rows * place->columns); ++i) {
        // For a 4 x 4 matrix, value 6 is in column 2 of row 1, and value 16 begins the next
        // element of the array.
        const int column = i % place->columns;
        const int row = i / place->columns % place->rows;
        const auto element = static_cast<std::size_t>(i / place->columns / place->rows);
        // The strides decide the order in memory. With a column stride of 16 and a row stride of
        // 4, value 6 lands at byte 2 * 16 + 1 * 4 = 36 of its element.
        const std::size_t inside = static_cast<std::size_t>(column) * place->columnStride +
                                   static_cast<std::size_t>(row) * place->rowStride;
        std::uint8_t bytes[4];
        if (place->type == ShaderConstant::Type::Float) {
            const auto value = static_cast<float>(values[i]);
            std::memcpy(bytes, &value, 4);
        } else {
            // Types other than float take four bytes as an integer, so a bool becomes 0 or 1.
            const auto value = static_cast<std::int32_t>(values[i]);
            std::memcpy(bytes, &value, 4);
        }
        std::uint8_t* target = &record.values[place->offset + element * place->elementStride + inside];
        // Compare before copying, because afterwards the bytes are equal.
        changed = changed || std::memcmp(target, bytes, 4) != 0;
        std::memcpy(target, bytes, 4);
    }
    if (changed)
        m_device.SetShaderConstants(record.device, record.values.data(), record.values.size());
}

void ShadersManager::SetBoolArray(int shader, int constant, const bool* values, int count)
{
    Write(shader, constant, values, count);
}

void ShadersManager::SetFloatArray(int shader, int constant, const float* values, int count)
{
    Write(shader, constant, values, count);
}

void ShadersManager::SetIntArray(int shader, int constant, const int* values, int count)
{
    Write(shader, constant, values, count);
}
