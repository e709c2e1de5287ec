#pragma once

#include <string>

struct ShaderConstant;

// Shaders in HLSL files with the entry "main", and their constants. Identifiers and handles are positive; 0
// stands for none and every operation accepts it. Constants keep their values until they are set again.
class IShadersManager
{
public:
    virtual ~IShadersManager() = default;

    // Profiles: 0 to 3 for shader models 1.1, 2.0, 3.0 and 4.0. What is wrong with a file goes to the log.
    virtual int LoadPixelShader(const std::string& file, int profile) = 0;
    virtual void ReleasePixelShader(int shader) = 0;
    // For all that is drawn from now on; 0 for the renderer's own.
    virtual void SetPixelShader(int shader) = 0;
    virtual int LoadVertexShader(const std::string& file, int profile) = 0; // nothing calls it
    virtual void SetVertexShader(int shader) = 0;                           // nothing calls it
    virtual void ReleaseVertexShader(int shader) = 0;
    virtual bool SupportsPixelShader(int profile) const = 0;
    virtual bool SupportsVertexShader(int profile) const = 0; // nothing calls it

    // A constant, or with a parent the member of that structure.
    virtual int GetConstantByName(int shader, int parent, const char* name) = 0;
    virtual void SetBool(int shader, int constant, bool value) = 0;
    virtual void SetBoolArray(int shader, int constant, const bool* values, int count) = 0;
    virtual void SetFloat(int shader, int constant, float value) = 0;
    virtual void SetFloatArray(int shader, int constant, const float* values, int count) = 0;
    virtual void SetInt(int shader, int constant, int value) = 0;
    virtual void SetIntArray(int shader, int constant, const int* values, int count) = 0;
    // Null for an unknown one.
    virtual const ShaderConstant* GetConstantDesc(int shader, int constant) const = 0;
};
