#pragma once

#include "platform/GraphicsDevice.h"

#include <epoxy/gl.h>

#include <map>
#include <unordered_map>
#include <utility>

// The shaders of the OpenGL device, its own and those of the data, and the programs that pairs of them make.
// The context must be there first, and takes them all along when it ends.
class Shaders
{
public:
    using Stage = GraphicsDevice::Stage;

    Shaders();

    // --- Those of the data; see GraphicsDevice ---

    unsigned Create(Stage stage, const ShaderCode& code, std::string& error);
    void Delete(unsigned shader);
    void Set(Stage stage, unsigned shader);
    void SetConstants(unsigned shader, const void* data, std::size_t bytes);

    // --- Drawing ---

    // Two shaders linked, and the places of their values: -1 for one that they don't have.
    struct Program {
        GLuint name = 0;
        GLint transform = -1;
        GLint up = -1;
        GLint deviceSpace = -1;
        GLint highestAlpha = -1;
        GLint colorSteps = -1;
        GLint alphaSteps = -1;
        // What its transform was last set to.
        unsigned transformNumber = 0;
    };
    // The device's own pixel shaders. One of the data, while it is set, takes the place of them all.
    enum Kind { Plain, CleanEdges, HighestAlpha, Combiners, KINDS };

    // What is drawn next is drawn with this program. Null when its shaders don't fit together.
    Program* Use(Kind kind);
    Program* UseForWholeTarget();

private:
    Program* UseProgram(GLuint vertexShader, GLuint pixelShader);

    GLuint m_vertexShader = 0;
    GLuint m_wholeVertexShader = 0;
    GLuint m_pixelShaders[KINDS] = {};

    // For each shader of the data the buffer of its constants, 0 for none.
    std::unordered_map<GLuint, GLuint> m_constants;
    GLuint m_customVertexShader = 0;
    GLuint m_customPixelShader = 0;

    std::map<std::pair<GLuint, GLuint>, Program> m_programs;
    Program* m_program = nullptr;
    std::pair<GLuint, GLuint> m_programKey;
};
