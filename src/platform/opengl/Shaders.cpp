#include "platform/opengl/Shaders.h"

#include "platform/ShaderCompiler.h"
#include "platform/opengl/BuiltInShaders.h"

namespace {
// Returns whether a shader was compiled, or a program linked. If not, stores the compiler's output in
// `error`. `getValue` and `getLog` are the OpenGL functions for this kind of object.
bool IsDone(GLuint object, GLenum status, PFNGLGETSHADERIVPROC getValue, PFNGLGETSHADERINFOLOGPROC getLog,
            std::string& error)
{
    GLint done = 0;
    getValue(object, status, &done);
    if (done)
        return true;
    char log[2048] = "";
    getLog(object, sizeof log, nullptr, log);
    error = log;
    return false;
}

GLuint CompileStage(GLenum stage, const std::string& source, std::string& error)
{
    const GLuint shader = glCreateShader(stage);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    if (IsDone(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog, error))
        return shader;
    glDeleteShader(shader);
    return 0;
}

GLuint LinkProgram(GLuint vertexShader, GLuint pixelShader, std::string& error)
{
    const GLuint program = glCreateProgram();
    glAttachShader(program, vertexShader);
    glAttachShader(program, pixelShader);
    glLinkProgram(program);
    if (IsDone(program, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog, error))
        return program;
    glDeleteProgram(program);
    return 0;
}

Shaders::Program CreateProgram(GLuint vertexShader, GLuint pixelShader)
{
    std::string error;
    Shaders::Program program;
    program.name = LinkProgram(vertexShader, pixelShader, error);
    if (!program.name)
        return program;
    program.transform = glGetUniformLocation(program.name, "transform");
    program.up = glGetUniformLocation(program.name, "up");
    program.deviceSpace = glGetUniformLocation(program.name, "deviceSpace");
    program.highestAlpha = glGetUniformLocation(program.name, "highestAlpha");
    program.colorSteps = glGetUniformLocation(program.name, "colorSteps");
    program.alphaSteps = glGetUniformLocation(program.name, "alphaSteps");
    const char* const blocks[] = {"VertexConstants", "PixelConstants"};
    for (GLuint binding = 0; binding < 2; ++binding)
        if (const GLuint block = glGetUniformBlockIndex(program.name, blocks[binding]);
            block != GL_INVALID_INDEX)
            glUniformBlockBinding(program.name, block, binding);
    return program;
}
} // namespace

Shaders::Shaders()
{
    std::string error;
    m_vertexShader = CompileStage(GL_VERTEX_SHADER, VERTEX_SHADER, error);
    m_wholeVertexShader = CompileStage(GL_VERTEX_SHADER, WHOLE_VERTEX_SHADER, error);
    const char* const sources[KINDS] = {PIXEL_SHADER, CLEAN_EDGES_SHADER, HIGHEST_ALPHA_SHADER,
                                        COMBINER_SHADER};
    for (int kind = 0; kind < KINDS; ++kind)
        m_pixelShaders[kind] =
            CompileStage(GL_FRAGMENT_SHADER, std::string("#version 330\n") + sources[kind], error);
}

unsigned Shaders::Create(Stage stage, const ShaderCode& code, std::string& error)
{
    const GLuint name =
        CompileStage(stage == Stage::Pixel ? GL_FRAGMENT_SHADER : GL_VERTEX_SHADER, code.text, error);
    if (!name)
        return 0;
    // Link the shader with the built-in shader of the other stage. If they don't fit together, the error is
    // reported now and not at the first draw call.
    const GLuint program = stage == Stage::Pixel ? LinkProgram(m_vertexShader, name, error)
                                                 : LinkProgram(name, m_pixelShaders[Plain], error);
    if (!program) {
        glDeleteShader(name);
        return 0;
    }
    glDeleteProgram(program);
    GLuint& constants = m_constants[name];
    if (code.constantsSize > 0) {
        glGenBuffers(1, &constants);
        glBindBuffer(GL_UNIFORM_BUFFER, constants);
        glBufferData(GL_UNIFORM_BUFFER, static_cast<GLsizeiptr>((code.constantsSize + 15) / 16 * 16), nullptr,
                     GL_DYNAMIC_DRAW);
    }
    return name;
}

void Shaders::Delete(unsigned shader)
{
    const auto found = m_constants.find(shader);
    if (found == m_constants.end())
        return;
    std::erase_if(m_programs, [&](const auto& entry) {
        if (entry.first.first != shader && entry.first.second != shader)
            return false;
        glDeleteProgram(entry.second.name);
        return true;
    });
    m_program = nullptr;
    m_customVertexShader = m_customVertexShader == shader ? 0 : m_customVertexShader;
    m_customPixelShader = m_customPixelShader == shader ? 0 : m_customPixelShader;
    glDeleteBuffers(1, &found->second);
    glDeleteShader(shader);
    m_constants.erase(found);
}

void Shaders::Set(Stage stage, unsigned shader)
{
    (stage == Stage::Pixel ? m_customPixelShader : m_customVertexShader) = shader;
}

void Shaders::SetConstants(unsigned shader, const void* data, std::size_t bytes)
{
    glBindBuffer(GL_UNIFORM_BUFFER, m_constants[shader]);
    glBufferSubData(GL_UNIFORM_BUFFER, 0, static_cast<GLsizeiptr>(bytes), data);
}

Shaders::Program* Shaders::Use(Kind kind)
{
    return UseProgram(m_customVertexShader ? m_customVertexShader : m_vertexShader,
                      m_customPixelShader ? m_customPixelShader : m_pixelShaders[kind]);
}

Shaders::Program* Shaders::UseForWholeTarget()
{
    return UseProgram(m_wholeVertexShader, m_customPixelShader ? m_customPixelShader : m_pixelShaders[Plain]);
}

Shaders::Program* Shaders::UseProgram(GLuint vertexShader, GLuint pixelShader)
{
    const std::pair<GLuint, GLuint> key(vertexShader, pixelShader);
    if (!m_program || m_programKey != key) {
        auto found = m_programs.find(key);
        if (found == m_programs.end())
            found = m_programs.emplace(key, CreateProgram(vertexShader, pixelShader)).first;
        m_program = &found->second;
        m_programKey = key;
        glUseProgram(m_program->name);
    }
    for (const GLuint shader : {vertexShader, pixelShader})
        if (const auto found = m_constants.find(shader); found != m_constants.end() && found->second)
            glBindBufferBase(GL_UNIFORM_BUFFER, shader == pixelShader ? 1 : 0, found->second);
    return m_program->name ? m_program : nullptr;
}
