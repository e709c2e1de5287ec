#pragma once

#include "platform/GraphicsDevice.h"

#include <epoxy/gl.h>

#include <map>
#include <unordered_map>
#include <utility>

// The shaders of the OpenGL device, both the built-in ones and those of the game data, and the programs that
// are linked from them. Create the OpenGL context first. Deleting the context also deletes the shaders and
// programs.
class Shaders
{
public:
    using Stage = GraphicsDevice::Stage;

    Shaders();

    // --- Shaders of the game data; see GraphicsDevice ---

    unsigned Create(Stage stage, const ShaderCode& code, std::string& error);
    void Delete(unsigned shader);
    void Set(Stage stage, unsigned shader);
    void SetConstants(unsigned shader, const void* data, std::size_t bytes);

    // --- Drawing ---

    // A linked vertex and pixel shader, and the locations of their uniforms. -1 for a uniform that they don't
    // have.
    struct Program {
        GLuint name = 0;
        GLint transform = -1;
        GLint up = -1;
        GLint deviceSpace = -1;
        GLint highestAlpha = -1;
        GLint colorSteps = -1;
        GLint alphaSteps = -1;
        // The number of the transform that the program currently uses. The device gives each new transform a
        // new number.
        unsigned transformNumber = 0;
    };
    // The built-in pixel shaders. A pixel shader set by the game data replaces all of them.
    enum Kind { Plain, CleanEdges, HighestAlpha, Combiners, KINDS };

    // Both functions select and return the program for the next draw calls. Null if its shaders don't fit
    // together.
    Program* Use(Kind kind);
    Program* UseForWholeTarget();

private:
    Program* UseProgram(GLuint vertexShader, GLuint pixelShader);

    GLuint m_vertexShader = 0;
    GLuint m_wholeVertexShader = 0;
    GLuint m_pixelShaders[KINDS] = {};

    // Maps each shader of the game data to the buffer with its constants, or to 0 if it has none.
    std::unordered_map<GLuint, GLuint> m_constants;
    GLuint m_customVertexShader = 0;
    GLuint m_customPixelShader = 0;

    std::map<std::pair<GLuint, GLuint>, Program> m_programs;
    Program* m_program = nullptr;
    std::pair<GLuint, GLuint> m_programKey;
};
