/*
 * Declares the store that maps shader numbers to device shaders and their constant values. Pixel
 * and vertex shaders share one map and one counter, so a number is unique across both stages, and
 * the stage kept with each shader guards against mixing them up. The setters for single values
 * pass an array of length 1 to the array versions.
 */
#pragma once

#include "platform/GraphicsDevice.h"
#include "platform/ShaderCompiler.h"
#include "render/IShadersManager.h"

#include <cstdint>
#include <map>
#include <vector>

// Stores the shaders of the graphics device, and the values of their constants.
class ShadersManager : public IShadersManager
{
public:
    // Keeps a reference, so the device must outlive this object, whose destructor still uses it.
    explicit ShadersManager(GraphicsDevice& device) : m_device(device) {}
    ~ShadersManager() override;

    int LoadPixelShader(const std::string& file, int profile) override;
    void ReleasePixelShader(int shader) override { Release(GraphicsDevice::Stage::Pixel, shader); }
    void SetPixelShader(int shader) override { Set(GraphicsDevice::Stage::Pixel, shader); }
    int LoadVertexShader(const std::string& file, int profile) override;
    void SetVertexShader(int shader) override { Set(GraphicsDevice::Stage::Vertex, shader); }
    void ReleaseVertexShader(int shader) override { Release(GraphicsDevice::Stage::Vertex, shader); }
    // The same range that Load accepts; change them together.
    bool SupportsPixelShader(int profile) const override { return profile >= 0 && profile <= 3; }
    bool SupportsVertexShader(int profile) const override { return profile >= 0 && profile <= 3; }

    int GetConstantByName(int shader, int parent, const char* name) override;
    void SetBool(int shader, int constant, bool value) override { SetBoolArray(shader, constant, &value, 1); }
    void SetBoolArray(int shader, int constant, const bool* values, int count) override;
    void SetFloat(int shader, int constant, float value) override
    {
        SetFloatArray(shader, constant, &value, 1);
    }
    void SetFloatArray(int shader, int constant, const float* values, int count) override;
    void SetInt(int shader, int constant, int value) override { SetIntArray(shader, constant, &value, 1); }
    void SetIntArray(int shader, int constant, const int* values, int count) override;
    const ShaderConstant* GetConstantDesc(int shader, int constant) const override;

private:
    // What is needed to select a shader and to change its constants without reading anything back
    // from the device.
    struct Shader {
        GraphicsDevice::Stage stage;
        unsigned device;
        // The position in this list plus one is the constant's number, so the order must not
        // change after loading.
        std::vector<ShaderConstant> constants;
        // The constant block as the device receives it. The offsets and strides in `constants`
        // refer to these bytes.
        std::vector<std::uint8_t> values;
    };
    int Load(GraphicsDevice::Stage stage, const std::string& file, int profile);
    void Release(GraphicsDevice::Stage stage, int shader);
    void Set(GraphicsDevice::Stage stage, int shader);
    // Defined in the source file, so it can be used only there, by the three array setters.
    template <class Value>
    void Write(int shader, int constant, const Value* values, int count);

    GraphicsDevice& m_device;
    std::map<int, Shader> m_shaders;
    // The last number given out. It isn't lowered on release, so an old number can't refer to a
    // newer shader.
    int m_lastShader = 0;
};
