#pragma once

#include <string>

struct ShaderConstant;

// Loads shaders from HLSL files with the entry point "main", and sets their constants. Shaders and constants
// are identified by positive numbers. 0 stands for none, and every function accepts it. Constants keep their
// values until they are set again.
class IShadersManager
{
public:
    virtual ~IShadersManager() = default;

    // `profile` is 0 to 3 for the shader models 1.1, 2.0, 3.0 and 4.0. Errors in the file are written to the
    // log.
    virtual int LoadPixelShader(const std::string& file, int profile) = 0;
    virtual void ReleasePixelShader(int shader) = 0;
    // Uses the shader for everything that is drawn until the end of the frame. 0 selects the renderer's own
    // shader.
    virtual void SetPixelShader(int shader) = 0;
    virtual int LoadVertexShader(const std::string& file, int profile) = 0; // nothing calls it
    virtual void SetVertexShader(int shader) = 0;                           // nothing calls it
    virtual void ReleaseVertexShader(int shader) = 0;
    virtual bool SupportsPixelShader(int profile) const = 0;
    virtual bool SupportsVertexShader(int profile) const = 0; // nothing calls it

    // Returns the constant with this name. To get a member of a structure, pass the structure's constant as
    // `parent`, otherwise 0.
    virtual int GetConstantByName(int shader, int parent, const char* name) = 0;
    virtual void SetBool(int shader, int constant, bool value) = 0;
    virtual void SetBoolArray(int shader, int constant, const bool* values, int count) = 0;
    virtual void SetFloat(int shader, int constant, float value) = 0;
    virtual void SetFloatArray(int shader, int constant, const float* values, int count) = 0;
    virtual void SetInt(int shader, int constant, int value) = 0;
    virtual void SetIntArray(int shader, int constant, const int* values, int count) = 0;
    // Null for an unknown constant.
    virtual const ShaderConstant* GetConstantDesc(int shader, int constant) const = 0;
};
