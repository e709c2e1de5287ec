/*
 * Draws textured triangles and lines with OpenGL, into the window or into textures. Many setters
 * only store their values. Prepare() brings them together at each draw call: it picks a shader
 * program, updates its uniforms and binds the geometry. Callers give coordinates with depth from 0
 * to 1 and the top row first, and GetDeviceTransform() converts them for OpenGL. The members
 * m_target, m_texture and m_boundGeometry mirror bindings of the context, so code that binds or
 * deletes such objects has to keep them up to date.
 */
#include "platform/GraphicsDevice.h"

#include "platform/Window.h"
#include "platform/opengl/Shaders.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <unordered_map>
#include <vector>

namespace {
// The value of the factor is the index in this table, so its order has to follow the enumeration.
GLenum ToGl(GraphicsDevice::Factor factor)
{
    static constexpr GLenum factors[] = {GL_ZERO,
                                         GL_ONE,
                                         GL_SRC_COLOR,
                                         GL_ONE_MINUS_SRC_COLOR,
                                         GL_SRC_ALPHA,
                                         GL_ONE_MINUS_SRC_ALPHA,
                                         GL_DST_ALPHA,
                                         GL_ONE_MINUS_DST_ALPHA,
                                         GL_DST_COLOR,
                                         GL_ONE_MINUS_DST_COLOR,
                                         GL_SRC_ALPHA_SATURATE};
    return factors[static_cast<int>(factor)];
}

#ifdef SANITIZED_BUILD
// Aborts the program if OpenGL reports an error, which would otherwise go unnoticed.
void GLAPIENTRY AbortOnGlError(GLenum, GLenum type, GLuint, GLenum, GLsizei, const GLchar* message,
                               const void*)
{
    if (type != GL_DEBUG_TYPE_ERROR)
        return;
    std::fprintf(stderr, "OpenGL reports an error: %s\n", message);
    std::abort();
}
#endif

const void* At(std::size_t offset)
{
    return reinterpret_cast<const void*>(offset);
}

class OpenGlDevice : public GraphicsDevice
{
public:
    OpenGlDevice(SDL_Window* window, SDL_GLContext context) : m_window(window), m_context(context)
    {
#ifdef SANITIZED_BUILD
        if (epoxy_has_gl_extension("GL_KHR_debug")) {
            glEnable(GL_DEBUG_OUTPUT);
            // Makes OpenGL report an error inside the call that caused it, so that call is still
            // on the stack when the program aborts.
            glEnable(GL_DEBUG_OUTPUT_SYNCHRONOUS);
            glDebugMessageCallback(AbortOnGlError, nullptr);
        }
#endif
        glGenVertexArrays(1, &m_emptyGeometry);
        glGenTextures(1, &m_white);
        glBindTexture(GL_TEXTURE_2D, m_white);
        SetTextureParameters();
        const std::uint32_t pixel = 0xFFFFFFFF;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV, &pixel);

        // Vertices without a colour are white.
        glVertexAttrib4f(1, 1, 1, 1, 1);
        glEnable(GL_BLEND);
        glDepthFunc(GL_LEQUAL);
        glDepthMask(GL_FALSE);
        glCullFace(GL_BACK);
    }

    // Deleting the context also deletes everything that was created in it.
    ~OpenGlDevice() override { SDL_GL_DeleteContext(m_context); }

    std::string GetDescription() const override
    {
        const auto text = [](GLenum name) {
            const GLubyte* value = glGetString(name);
            return std::string(value ? reinterpret_cast<const char*>(value) : "?");
        };
        return text(GL_VENDOR) + ", " + text(GL_RENDERER) + ", " + text(GL_VERSION);
    }

    // --- Textures ---

    unsigned CreateTexture(int width, int height) override
    {
        // Errors stay until they are read, so remove the old ones. An error after this means that
        // the texture couldn't be created, for example because it is too large.
        while (glGetError() != GL_NO_ERROR) {
        }
        GLuint texture = 0;
        glGenTextures(1, &texture);
        BindTexture(texture);
        SetTextureParameters();
        // With GL_RGBA instead of GL_RGBA8, the driver can keep our order of channels, and copy pictures
        // without converting them.
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV,
                     nullptr);
        if (glGetError() == GL_NO_ERROR)
            return texture;
        DeleteTexture(texture);
        return 0;
    }

    void DeleteTexture(unsigned texture) override
    {
        // OpenGL may give the same name to the next texture. If m_texture kept it, BindTexture()
        // wouldn't bind the new one.
        if (texture == m_texture)
            m_texture = 0;
        glDeleteTextures(1, &texture);
    }

    void WriteTexture(unsigned texture, int x, int y, int width, int height, const std::uint32_t* pixels,
                      int rowLength) override
    {
        BindTexture(texture);
        // Counts pixels, not bytes, so a part of a wider picture can be written. The setting stays
        // in the context, so set it for each write.
        glPixelStorei(GL_UNPACK_ROW_LENGTH, rowLength);
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV, pixels);
    }

    void ReadTexture(unsigned texture, std::uint32_t* pixels, int rowLength) override
    {
        BindTexture(texture);
        glPixelStorei(GL_PACK_ROW_LENGTH, rowLength);
        glGetTexImage(GL_TEXTURE_2D, 0, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV, pixels);
    }

    void ClearTexture(unsigned texture, int x, int y, int width, int height) override
    {
        static constexpr std::uint32_t nothing = 0;
        if (m_canClear) {
            glClearTexSubImage(texture, 0, x, y, 0, width, height, 1, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV,
                               &nothing);
            return;
        }
        const auto count = static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
        WriteTexture(texture, x, y, width, height, std::vector<std::uint32_t>(count).data(), width);
    }

    // --- Targets ---

    unsigned CreateTarget(unsigned texture, int width, int height) override
    {
        Target target;
        GLuint name = 0;
        glGenFramebuffers(1, &name);
        glGenRenderbuffers(1, &target.depth);
        glBindRenderbuffer(GL_RENDERBUFFER, target.depth);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, width, height);
        glBindFramebuffer(GL_FRAMEBUFFER, name);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, target.depth);
        const bool complete = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
        glBindFramebuffer(GL_FRAMEBUFFER, m_target);
        // Record the target even if it is incomplete, because DeleteTarget() ignores names that
        // aren't in the map. The texture stays with the caller: DeleteTarget() deletes only the
        // framebuffer and its depth buffer.
        m_targets[name] = target;
        if (complete)
            return name;
        DeleteTarget(name);
        return 0;
    }

    void DeleteTarget(unsigned target) override
    {
        const auto found = m_targets.find(target);
        if (found == m_targets.end())
            return;
        if (m_target == target)
            m_target = 0;
        glDeleteRenderbuffers(1, &found->second.depth);
        glDeleteFramebuffers(1, &target);
        m_targets.erase(found);
    }

    void SetTarget(unsigned target, int width, int height) override
    {
        glBindFramebuffer(GL_FRAMEBUFFER, target);
        glViewport(0, 0, width, height);
        m_target = target;
        // This is half a pixel. OpenGL's space is 2 units wide, so in a target with 800 pixels, a
        // pixel takes 2 / 800, and half of it 1 / 800. The size must be above zero.
        m_shift[0] = 1.0f / static_cast<float>(width);
        m_shift[1] = -1.0f / static_cast<float>(height);
        // Draw upside down into a texture: its first row is the lowest one in OpenGL, but the top one in this
        // engine.
        m_up = target ? -1.0f : 1.0f;
        // Turning the picture upside down also reverses the order of a triangle's corners, so the
        // front side has to change along with m_up.
        glFrontFace(target ? GL_CCW : GL_CW);
        // Makes Prepare() send the new shift and direction to each program when it is next used.
        ++m_transformNumber;
    }

    void Clear(std::uint32_t color) override
    {
        const auto channel = [&](int shift) { return static_cast<float>(color >> shift & 0xFF) / 255; };
        // The colour is 0xAARRGGBB. For 0xFF804020, alpha is 1 and red is 128 / 255, about 0.5.
        glClearColor(channel(16), channel(8), channel(0), channel(24));
        glClearDepth(1);
        // glClear() obeys the depth mask, so without this, the depth would keep its old values
        // while SetDepth() is off.
        glDepthMask(GL_TRUE);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        glDepthMask(m_depth ? GL_TRUE : GL_FALSE);
    }

    // --- Geometry ---

    unsigned CreateGeometry(const VertexFormat& format) override
    {
        Geometry geometry;
        geometry.vertexSize = static_cast<std::size_t>(format.size);
        GLuint name = 0;
        glGenVertexArrays(1, &name);
        glGenBuffers(1, &geometry.vertices);
        glGenBuffers(1, &geometry.indices);
        // The vertex array stores which index buffer is bound, so bind the array before that
        // buffer. In contrast, the vertex buffer is stored by each glVertexAttribPointer().
        glBindVertexArray(name);
        m_boundGeometry = name;
        glBindBuffer(GL_ARRAY_BUFFER, geometry.vertices);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, geometry.indices);
        // A negative offset means that the vertices lack this part. The places 0 to 4 are also the
        // locations in the built-in vertex shader and in CompileShader(), so change them together.
        // Colours are bytes, which are scaled from 0..255 to 0..1.
        const auto add = [&](GLuint place, int offset, GLint size, GLenum type) {
            if (offset < 0)
                return;
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, size, type, type == GL_UNSIGNED_BYTE, format.size,
                                  At(static_cast<std::size_t>(offset)));
        };
        add(0, 0, 3, GL_FLOAT);
        add(1, format.color, GL_BGRA, GL_UNSIGNED_BYTE);
        add(2, format.texture, 2, GL_FLOAT);
        add(3, format.normal, 3, GL_FLOAT);
        add(4, format.secondTexture, 2, GL_FLOAT);
        m_geometries[name] = geometry;
        return name;
    }

    void DeleteGeometry(unsigned geometry) override
    {
        const auto found = m_geometries.find(geometry);
        if (found == m_geometries.end())
            return;
        if (m_boundGeometry == geometry)
            m_boundGeometry = 0;
        glDeleteBuffers(1, &found->second.vertices);
        glDeleteBuffers(1, &found->second.indices);
        glDeleteVertexArrays(1, &geometry);
        m_geometries.erase(found);
    }

    void SetVertices(unsigned geometry, const void* vertices, std::size_t bytes) override
    {
        // The geometry must exist, because the operator would otherwise add an empty record. The
        // size must be a whole number of vertices, or firstVertex would be rounded down.
        Geometry& record = m_geometries[geometry];
        glBindBuffer(GL_ARRAY_BUFFER, record.vertices);
        // Write each set of vertices after the previous set, which the GPU may still be reading. At the end
        // of the buffer, start again at its beginning.
        if (record.next + bytes > record.capacity) {
            record.next = 0;
            // With sets of 1000 bytes, the first one creates a buffer of just 1000, which suits
            // geometry that is written once. The second doesn't fit, and 1000 is less than 3 *
            // 1000, so the buffer grows to 1000 * 3 * 3 / 2 = 4500. The next sets go to 1000, 2000
            // and 3000. The one after them starts again at 0, without a new allocation.
            if (record.capacity < bytes * RING_PARTS) {
                record.capacity = record.capacity == 0 ? bytes : bytes * RING_PARTS * 3 / 2;
                glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(record.capacity), nullptr,
                             GL_STREAM_DRAW);
            }
        }
        glBufferSubData(GL_ARRAY_BUFFER, static_cast<GLintptr>(record.next), static_cast<GLsizeiptr>(bytes),
                        vertices);
        record.firstVertex = static_cast<GLint>(record.next / record.vertexSize);
        record.next += bytes;
    }

    void SetIndices(unsigned geometry, const std::uint32_t* indices, std::size_t count) override
    {
        // The index buffer belongs to the bound vertex array, so this decides which buffer is
        // filled.
        BindGeometry(geometry);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(count * sizeof *indices), indices,
                     GL_STATIC_DRAW);
    }

    void DrawTriangles(unsigned geometry, std::size_t firstIndex, std::size_t count) override
    {
        if (!Prepare(geometry))
            return;
        // Indices count from the start of the latest set of vertices, so OpenGL adds firstVertex
        // to each of them. The start in the index buffer is in bytes: index 6 is at 24.
        glDrawElementsBaseVertex(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                                 At(firstIndex * sizeof(std::uint32_t)), m_geometries[geometry].firstVertex);
    }

    void DrawLines(unsigned geometry, std::size_t vertices) override
    {
        if (Prepare(geometry))
            glDrawArrays(GL_LINES, m_geometries[geometry].firstVertex, static_cast<GLsizei>(vertices));
    }

    // --- State ---

    void SetTexture(unsigned texture) override { BindTexture(texture ? texture : m_white); }

    void SetTransform(const float (&matrix)[16]) override
    {
        std::copy(std::begin(matrix), std::end(matrix), m_transform.begin());
        ++m_transformNumber;
    }

    void SetBlend(Factor source, Factor target) override { glBlendFunc(ToGl(source), ToGl(target)); }

    void SetHighestAlpha(int alpha) override { m_highestAlpha = alpha; }

    void SetCleanEdges(bool on) override { m_cleanEdges = on; }

    void SetDepth(bool on) override
    {
        // Clear() and DrawOverTarget() change these settings for a moment, and use this value to
        // restore them.
        m_depth = on;
        (on ? glEnable : glDisable)(GL_DEPTH_TEST);
        (on ? glEnable : glDisable)(GL_CULL_FACE);
        glDepthMask(on ? GL_TRUE : GL_FALSE);
    }

    void SetCombiners(const Combiner (*combiners)[COMBINERS]) override
    {
        // A null pointer turns the steps off. The old ones stay stored, but Prepare() doesn't ask
        // for them.
        m_combine = combiners != nullptr;
        if (!combiners)
            return;
        for (std::size_t i = 0; i < COMBINERS; ++i) {
            const Combiner& step = (*combiners)[i];
            m_colorSteps[i] = {step.colorOperation, step.colorArgument1, step.colorArgument2};
            m_alphaSteps[i] = {step.alphaOperation, step.alphaArgument1, step.alphaArgument2};
        }
    }

    // --- Shaders ---

    unsigned CreateShader(Stage stage, const ShaderCode& code, std::string& error) override
    {
        return m_shaders.Create(stage, code, error);
    }

    void DeleteShader(unsigned shader) override { m_shaders.Delete(shader); }

    void SetShader(Stage stage, unsigned shader) override { m_shaders.Set(stage, shader); }

    void SetShaderConstants(unsigned shader, const void* data, std::size_t bytes) override
    {
        m_shaders.SetConstants(shader, data, bytes);
    }

    // --- The window ---

    void DrawOverTarget() override
    {
        // The picture replaces the pixels of the target instead of mixing with them. Without
        // culling, it doesn't matter in which order the corners appear.
        glDisable(GL_BLEND);
        glDisable(GL_CULL_FACE);
        if (const Shaders::Program* program = m_shaders.UseForWholeTarget()) {
            glUniform1f(program->up, m_up);
            // This bypasses BindGeometry(), so m_boundGeometry has to be set by hand. The vertex
            // shader calculates the corners from the vertex numbers 0 to 3: (0, 0), (1, 0), (0, 1)
            // and (1, 1).
            glBindVertexArray(m_emptyGeometry);
            m_boundGeometry = m_emptyGeometry;
            glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
        }
        glEnable(GL_BLEND);
        if (m_depth)
            glEnable(GL_CULL_FACE);
    }

    void Present() override { SDL_GL_SwapWindow(m_window); }

private:
    struct Target {
        GLuint depth = 0;
    };
    // If a buffer is full and can't hold this many sets of vertices, it is enlarged.
    static constexpr std::size_t RING_PARTS = 3;
    // Here, next is the byte at which the free space begins, and firstVertex is where the latest
    // set starts, counted in vertices. A capacity of 0 means that no vertices have been stored
    // yet.
    struct Geometry {
        GLuint vertices = 0;
        GLuint indices = 0;
        std::size_t vertexSize = 0;
        std::size_t capacity = 0;
        std::size_t next = 0;
        GLint firstVertex = 0;
    };

    // Changes the texture that is currently bound, so bind it first. The textures have a single
    // level, and the last setting keeps OpenGL from looking for smaller ones.
    static void SetTextureParameters()
    {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
    }

    void BindTexture(GLuint texture)
    {
        if (m_texture == texture)
            return;
        glBindTexture(GL_TEXTURE_2D, texture);
        m_texture = texture;
    }

    void BindGeometry(GLuint geometry)
    {
        if (m_boundGeometry == geometry)
            return;
        glBindVertexArray(geometry);
        m_boundGeometry = geometry;
    }

    // Sets up everything that a draw call needs. False if the shaders don't fit together.
    bool Prepare(GLuint geometry)
    {
        // Asks for one kind of shader: combiners win over the alpha limit, and that wins over
        // clean edges. This call must come first, because glUniform functions act on the program
        // in use.
        Shaders::Program* program = m_shaders.Use(m_combine             ? Shaders::Combiners
                                                  : m_highestAlpha >= 0 ? Shaders::HighestAlpha
                                                  : m_cleanEdges        ? Shaders::CleanEdges
                                                                        : Shaders::Plain);
        if (!program)
            return false;
        // Each program has its own uniforms, so it remembers the number of the transform it got
        // last. SetTarget() and SetTransform() increase m_transformNumber, and a program that
        // wasn't in use then catches up here.
        if (program->transformNumber != m_transformNumber) {
            program->transformNumber = m_transformNumber;
            // A negative location means that the program lacks the uniform. Compiled vertex
            // shaders declare deviceSpace, while the built-in one declares transform.
            if (program->deviceSpace >= 0)
                glUniform4f(program->deviceSpace, m_shift[0], m_shift[1], m_up, 0);
            if (program->transform >= 0)
                glUniformMatrix4fv(program->transform, 1, GL_FALSE, GetDeviceTransform().data());
        }
        if (program->highestAlpha >= 0)
            glUniform1i(program->highestAlpha, m_highestAlpha);
        if (program->colorSteps >= 0) {
            // The nested arrays lie in memory as one row of integers, three for each step.
            // COMBINERS has to fit the arrays of eight in COMBINER_SHADER.
            glUniform3iv(program->colorSteps, COMBINERS, m_colorSteps[0].data());
            glUniform3iv(program->alphaSteps, COMBINERS, m_alphaSteps[0].data());
        }
        BindGeometry(geometry);
        return true;
    }

    // Returns the transform, adapted to OpenGL: depth goes from -1 to 1, vertices are shifted by half a
    // pixel, and render targets other than the window are upside down.
    std::array<float, 16> GetDeviceTransform() const
    {
        std::array<float, 16> result = m_transform;
        // Each group of four holds what one input component adds to x, y, z and w. So changing
        // each group changes the result for any vertex: x becomes x + shift * w, and z becomes 2 *
        // z - w, which turns 0 into -w and leaves w as it is. CompileShader() writes the same
        // formulas into the main function of compiled vertex shaders, so keep the two in step.
        for (std::size_t row = 0; row < 16; row += 4) {
            const float w = result[row + 3];
            result[row] += m_shift[0] * w;
            result[row + 1] = (result[row + 1] + m_shift[1] * w) * m_up;
            result[row + 2] = 2 * result[row + 2] - w;
        }
        return result;
    }

    SDL_Window* m_window;
    SDL_GLContext m_context;
    // Asks the driver during construction, so the context must already be current then.
    const bool m_canClear = epoxy_gl_version() >= 44 || epoxy_has_gl_extension("GL_ARB_clear_texture");

    std::unordered_map<GLuint, Target> m_targets;
    std::unordered_map<GLuint, Geometry> m_geometries;
    Shaders m_shaders;

    GLuint m_white = 0;
    GLuint m_emptyGeometry = 0;

    GLuint m_target = 0;
    GLuint m_texture = 0;
    GLuint m_boundGeometry = 0;
    std::array<float, 2> m_shift{};
    float m_up = 1;
    std::array<float, 16> m_transform{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
    unsigned m_transformNumber = 1;
    bool m_depth = false;
    bool m_cleanEdges = false;
    // A negative value means no limit. With 0, only fully transparent pixels are drawn.
    int m_highestAlpha = -1;
    bool m_combine = false;
    std::array<std::array<GLint, 3>, COMBINERS> m_colorSteps{};
    std::array<std::array<GLint, 3>, COMBINERS> m_alphaSteps{};
};
} // namespace

std::unique_ptr<GraphicsDevice> GraphicsDevice::Create(Window& window, bool verticalSync, std::string& error)
{
    auto* handle = static_cast<SDL_Window*>(window.GetHandle());
    // Window::Create has set the OpenGL version.
    const SDL_GLContext context = handle ? SDL_GL_CreateContext(handle) : nullptr;
    if (!context) {
        error = SDL_GetError();
        return nullptr;
    }
    // Applies to the current context, so it has to follow the creation, which makes the new
    // context current.
    SDL_GL_SetSwapInterval(verticalSync ? 1 : 0);
    // The device now owns the context and deletes it. The window stays with the caller, and must
    // outlive the device.
    return std::make_unique<OpenGlDevice>(handle, context);
}
