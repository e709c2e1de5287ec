/*
 * Turns HLSL source for a vertex or pixel shader into GLSL text and a list of its constants.
 * CompileShader has glslang translate the source to SPIR-V, which SPIRV-Cross then analyses and
 * prints as GLSL. Names and locations must be changed before printing, because the text is made
 * from them. Afterwards the text itself is edited: a new main function adapts the position to
 * OpenGL, and the variables between the stages become vec4. Their pass_ names are also those of
 * the built-in shaders, so a compiled shader can link with a built-in one.
 */
#include "platform/ShaderCompiler.h"

// The compiler's header declares its HLSL functions only if this is defined.
#ifndef ENABLE_HLSL
#define ENABLE_HLSL
#endif
#include <glslang/Public/ShaderLang.h>
#include <glslang/SPIRV/GlslangToSpv.h>
#include <spirv_cross_c.h>

#include <algorithm>
#include <cctype>
#include <memory>

namespace {
// The limits of shader model 4. The graphics device may have lower ones, and checks the compiled shader
// itself.
TBuiltInResource GetLimits()
{
    // The braces set each limit that isn't listed here to zero. Change limits in vectors and in
    // components together: 1024 vectors of 4 components are 4096 components.
    TBuiltInResource limits{};
    limits.maxLights = 32;
    limits.maxClipPlanes = 6;
    limits.maxTextureUnits = 32;
    limits.maxTextureCoords = 32;
    limits.maxVertexAttribs = 16;
    limits.maxVertexUniformComponents = 4096;
    limits.maxVaryingFloats = 64;
    limits.maxVertexTextureImageUnits = 16;
    limits.maxCombinedTextureImageUnits = 32;
    limits.maxTextureImageUnits = 16;
    limits.maxFragmentUniformComponents = 4096;
    limits.maxDrawBuffers = 8;
    limits.maxVertexUniformVectors = 1024;
    limits.maxFragmentUniformVectors = 1024;
    limits.maxVaryingVectors = 16;
    limits.maxVertexOutputComponents = 64;
    limits.maxFragmentInputComponents = 64;
    limits.minProgramTexelOffset = -8;
    limits.maxProgramTexelOffset = 7;
    limits.maxClipDistances = 8;
    limits.maxCullDistances = 8;
    limits.maxCombinedClipAndCullDistances = 8;
    limits.maxSamples = 4;
    limits.limits.nonInductiveForLoops = true;
    limits.limits.whileLoops = true;
    limits.limits.doWhileLoops = true;
    limits.limits.generalUniformIndexing = true;
    limits.limits.generalAttributeMatrixVectorIndexing = true;
    limits.limits.generalVaryingIndexing = true;
    limits.limits.generalSamplerIndexing = true;
    limits.limits.generalVariableIndexing = true;
    limits.limits.generalConstantMatrixVectorIndexing = true;
    return limits;
}

bool CompileToSpirv(bool pixelShader, const std::string& source, std::vector<unsigned>& spirv,
                    std::string& messages)
{
    // The library must be started once before other use. The static variable also keeps a failure,
    // so later calls fail too.
    static const bool initialized = glslang::InitializeProcess();
    if (!initialized) {
        messages = "can't start the shader compiler";
        return false;
    }
    const EShLanguage stage = pixelShader ? EShLangFragment : EShLangVertex;
    const auto rules = static_cast<EShMessages>(EShMsgReadHlsl | EShMsgSpvRules | EShMsgVulkanRules |
                                                EShMsgHlslDX9Compatible | EShMsgHlslLegalization);
    static const TBuiltInResource limits = GetLimits();

    glslang::TShader shader(stage);
    const char* text = source.c_str();
    // The shader object keeps only this pointer, so the source has to stay unchanged until parse()
    // has returned.
    shader.setStrings(&text, 1);
    shader.setEntryPoint("main");
    shader.setSourceEntryPoint("main");
    shader.setEnvInput(glslang::EShSourceHlsl, stage, glslang::EShClientVulkan, 100);
    shader.setEnvClient(glslang::EShClientVulkan, glslang::EShTargetVulkan_1_0);
    shader.setEnvTarget(glslang::EShTargetSpv, glslang::EShTargetSpv_1_0);
    // Keeps the semantics of inputs and outputs, which link the vertex shader to the pixel shader.
    shader.setEnvTargetHlslFunctionality1();
    // The HLSL source needn't number its bindings and locations, but the generated SPIR-V needs
    // these numbers. mapIO() below fills in those that are missing.
    shader.setAutoMapBindings(true);
    shader.setAutoMapLocations(true);
    if (!shader.parse(&limits, 100, false, rules)) {
        messages = shader.getInfoLog();
        return false;
    }
    // Declared after the shader and so destroyed before it, as glslang requires: a linked program
    // uses memory of its shaders.
    glslang::TProgram program;
    program.addShader(&shader);
    if (!program.link(rules) || !program.mapIO()) {
        messages = program.getInfoLog();
        return false;
    }
    glslang::GlslangToSpv(*program.getIntermediate(stage), spirv);
    return !spirv.empty();
}

// Returns the semantic in upper case and with a number, because "TexCoord" and "TEXCOORD0" mean the same.
std::string GetSemantic(spvc_compiler compiler, SpvId variable)
{
    const char* text =
        spvc_compiler_get_decoration_string(compiler, variable, SpvDecorationHlslSemanticGOOGLE);
    std::string semantic = text ? text : "";
    std::transform(semantic.begin(), semantic.end(), semantic.begin(),
                   [](unsigned char c) { return static_cast<char>(std::toupper(c)); });
    if (!semantic.empty() && !std::isdigit(static_cast<unsigned char>(semantic.back())))
        semantic += '0';
    return semantic;
}

void ReplaceFirst(std::string& text, const std::string& what, const std::string& with)
{
    if (const std::size_t at = text.find(what); at != std::string::npos)
        text.replace(at, what.size(), with);
}

// The variables that the vertex shader passes to the pixel shader. In GLSL, their names and sizes must be the
// same in both shaders. So this class names each variable after its semantic, and gives all of them four
// components.
class StageVariables
{
public:
    // Also renames the variable in the compiler, so call it before the text is generated. A float2
    // with the semantic TexCoord is printed as vec2 part_TEXCOORD0. Variables without a semantic
    // keep their names, and Widen() leaves them alone.
    void Add(spvc_compiler compiler, const spvc_reflected_resource& resource)
    {
        const std::string semantic = GetSemantic(compiler, resource.id);
        const unsigned size =
            spvc_type_get_vector_size(spvc_compiler_get_type_handle(compiler, resource.type_id));
        if (semantic.empty() || size < 1 || size > 4)
            return;
        spvc_compiler_set_name(compiler, resource.id, ("part_" + semantic).c_str());
        m_all.push_back({semantic, size});
    }

    // Edits the finished text. The shader's code keeps the part_ names, which become macros: "in
    // vec2 part_TEXCOORD0;" turns into "in vec4 pass_TEXCOORD0;" and a macro that stands for
    // pass_TEXCOORD0.xy. The semicolon in the searched string keeps TEXCOORD1 from matching
    // TEXCOORD10.
    void Widen(std::string& text, const std::string& direction) const
    {
        static const char* const types[] = {"float", "vec2", "vec3", "vec4"};
        static const char* const parts[] = {".x", ".xy", ".xyz", ""};
        for (const auto& [semantic, size] : m_all)
            ReplaceFirst(text, direction + " " + types[size - 1] + " part_" + semantic + ";",
                         direction + " vec4 pass_" + semantic + ";\n#define part_" + semantic + " pass_" +
                             semantic + parts[size - 1]);
    }

private:
    struct StageVariable {
        std::string semantic;
        unsigned size;
    };
    std::vector<StageVariable> m_all;
};

std::size_t GetStride(spvc_result (*ask)(spvc_compiler, spvc_type, unsigned, unsigned*),
                      spvc_compiler compiler, spvc_type block, unsigned member)
{
    unsigned stride = 0;
    ask(compiler, block, member, &stride);
    return stride;
}

// Lists the members depth first, so a struct comes before its own members. Their parent is its
// index in code.constants, or -1 at the top level. Offsets count from the start of the whole
// buffer, to which base leads. The members of an array of structs are listed once, with their
// offsets in the first element.
void ListConstants(spvc_compiler compiler, spvc_type block, int parent, std::size_t base, ShaderCode& code)
{
    const spvc_type_id blockId = spvc_type_get_base_type_id(block);
    for (unsigned i = 0; i < spvc_type_get_num_member_types(block); ++i) {
        ShaderConstant constant;
        constant.name = spvc_compiler_get_member_name(compiler, blockId, i);
        constant.parent = parent;
        unsigned offset = 0;
        spvc_compiler_type_struct_member_offset(compiler, block, i, &offset);
        constant.offset = base + offset;

        const spvc_type type = spvc_compiler_get_type_handle(compiler, spvc_type_get_member_type(block, i));
        if (const unsigned dimensions = spvc_type_get_num_array_dimensions(type); dimensions > 0) {
            for (unsigned dimension = 0; dimension < dimensions; ++dimension)
                constant.elements *= static_cast<int>(spvc_type_get_array_dimension(type, dimension));
            // The library returns the stride of the outermost dimension, which it lists last. Calculate the
            // stride of a single element from it.
            std::size_t stride = GetStride(spvc_compiler_type_struct_member_array_stride, compiler, block, i);
            // For float4 a[2][3], the outermost stride is 48 bytes. Times 2, that is 96 bytes for
            // the whole array, and divided by 6 elements, 16 bytes for each. max() prevents a
            // division by zero.
            stride *= spvc_type_get_array_dimension(type, dimensions - 1);
            constant.elementStride = stride / static_cast<std::size_t>(std::max(constant.elements, 1));
        }
        // The rows of HLSL are the columns of SPIR-V.
        constant.rows = static_cast<int>(spvc_type_get_columns(type));
        // A float4x3 has 4 rows in HLSL and arrives as 4 SPIR-V columns of 3 components. A plain
        // float3 counts as one row with 3 columns.
        constant.columns = static_cast<int>(spvc_type_get_vector_size(type));
        if (constant.rows > 1) {
            // With the decoration RowMajor, the stride separates the rows of SPIR-V, which are the
            // columns of HLSL. Without it, the stride separates the rows of HLSL.
            const bool byColumns =
                spvc_compiler_has_member_decoration(compiler, blockId, i, SpvDecorationRowMajor);
            (byColumns ? constant.columnStride : constant.rowStride) =
                GetStride(spvc_compiler_type_struct_member_matrix_stride, compiler, block, i);
        }
        const spvc_basetype kind = spvc_type_get_basetype(type);
        constant.type = kind == SPVC_BASETYPE_STRUCT ? ShaderConstant::Type::Struct
                        : kind == SPVC_BASETYPE_FP32 ? ShaderConstant::Type::Float
                                                     : ShaderConstant::Type::Int;
        // Must come before the recursive call, which needs the index of this struct. That call can
        // make the vector move its contents, so it gets an index and an offset, not a reference to
        // the element.
        code.constants.push_back(constant);
        if (kind == SPVC_BASETYPE_STRUCT)
            ListConstants(compiler, type, static_cast<int>(code.constants.size()) - 1, constant.offset, code);
    }
}
} // namespace

// Adds to the list in code, so pass a fresh ShaderCode. Use it only if the result is true: a
// shader can still fail after its constants have been listed.
bool CompileShader(bool pixelShader, const std::string& source, ShaderCode& code, std::string& messages)
{
    std::vector<unsigned> spirv;
    if (!CompileToSpirv(pixelShader, source, spirv, messages))
        return false;

    spvc_context created = nullptr;
    if (spvc_context_create(&created) != SPVC_SUCCESS)
        return false;
    // The context owns what the library creates from it, including error messages and the GLSL
    // text. So one destructor frees it all on each return, and strings must be copied before that.
    const std::unique_ptr<spvc_context_s, void (*)(spvc_context)> context(created, spvc_context_destroy);
    spvc_parsed_ir ir = nullptr;
    spvc_compiler compiler = nullptr;
    spvc_compiler_options options = nullptr;
    spvc_resources resources = nullptr;
    if (spvc_context_parse_spirv(created, spirv.data(), spirv.size(), &ir) != SPVC_SUCCESS ||
        spvc_context_create_compiler(created, SPVC_BACKEND_GLSL, ir, SPVC_CAPTURE_MODE_TAKE_OWNERSHIP,
                                     &compiler) != SPVC_SUCCESS ||
        spvc_compiler_create_compiler_options(compiler, &options) != SPVC_SUCCESS ||
        spvc_compiler_create_shader_resources(compiler, &resources) != SPVC_SUCCESS) {
        messages = spvc_context_get_last_error_string(created);
        return false;
    }
    spvc_compiler_options_set_uint(options, SPVC_COMPILER_OPTION_GLSL_VERSION, 330);
    spvc_compiler_options_set_bool(options, SPVC_COMPILER_OPTION_GLSL_ES, SPVC_FALSE);
    spvc_compiler_options_set_bool(options, SPVC_COMPILER_OPTION_GLSL_ENABLE_420PACK_EXTENSION, SPVC_FALSE);
    spvc_compiler_install_compiler_options(compiler, options);

    const spvc_reflected_resource* list = nullptr;
    std::size_t count = 0;
    StageVariables variables;
    spvc_resources_get_resource_list_for_type(
        resources, pixelShader ? SPVC_RESOURCE_TYPE_STAGE_INPUT : SPVC_RESOURCE_TYPE_STAGE_OUTPUT, &list,
        &count);
    for (std::size_t i = 0; i < count; ++i)
        variables.Add(compiler, list[i]);

    if (!pixelShader) {
        // The device passes each part of a vertex at a fixed location: the index of the part in this list.
        static const char* const semantics[] = {"POSITION0", "COLOR0", "TEXCOORD0", "NORMAL0", "TEXCOORD1"};
        spvc_resources_get_resource_list_for_type(resources, SPVC_RESOURCE_TYPE_STAGE_INPUT, &list, &count);
        for (std::size_t i = 0; i < count; ++i) {
            const auto* place =
                std::find(std::begin(semantics), std::end(semantics), GetSemantic(compiler, list[i].id));
            if (place == std::end(semantics)) {
                messages = std::string("unknown vertex input: ") + list[i].name;
                return false;
            }
            // Replaces the location in the SPIR-V. TEXCOORD1, for example, gets 4, where
            // CreateGeometry() in the OpenGL device puts the second texture coordinates.
            spvc_compiler_set_decoration(compiler, list[i].id, SpvDecorationLocation,
                                         static_cast<unsigned>(place - semantics));
        }
    }

    spvc_resources_get_resource_list_for_type(resources, SPVC_RESOURCE_TYPE_UNIFORM_BUFFER, &list, &count);
    if (count > 1) {
        messages = "its constants are in more than one buffer";
        return false;
    }
    if (count > 0) {
        const spvc_type block = spvc_compiler_get_type_handle(compiler, list[0].base_type_id);
        ListConstants(compiler, block, -1, 0, code);
        spvc_compiler_get_declared_struct_size(compiler, block, &code.constantsSize);
        // OpenGL requires uniform blocks of the same name to be identical in both stages. Separate
        // names let each stage have its own constants.
        spvc_compiler_set_name(compiler, list[0].base_type_id,
                               pixelShader ? "PixelConstants" : "VertexConstants");
    }

    const char* text = nullptr;
    if (spvc_compiler_compile(compiler, &text) != SPVC_SUCCESS) {
        messages = spvc_context_get_last_error_string(created);
        return false;
    }
    code.text = text;
    if (!pixelShader) {
        // Older shaders return the screen position as an ordinary output with the semantic POSITION. Turn
        // this output into a global variable, which the new main function reads.
        ReplaceFirst(code.text, "out vec4 part_POSITION0;",
                     "vec4 part_POSITION0;\n#define PLACE part_POSITION0");
        ReplaceFirst(code.text, "void main()", "void ShaderMain()");
        // The new main function runs the shader, and then corrects the position as
        // GetDeviceTransform() in the OpenGL device does for built-in shaders: a shift by half a
        // pixel, a flip for textures, and depth from -w to w instead of 0 to w. With w = 1, a
        // depth of 0.25 becomes 2 * 0.25 - 1 = -0.5. PLACE is gl_Position unless the replacement
        // above has defined it.
        code.text += "#ifndef PLACE\n#define PLACE gl_Position\n#endif\n"
                     "uniform vec4 deviceSpace;\n"
                     "void main()\n{\n    ShaderMain();\n    vec4 place = PLACE;\n"
                     "    gl_Position = vec4((place.xy + deviceSpace.xy * place.w) * vec2(1, deviceSpace.z),"
                     " 2 * place.z - place.w, place.w);\n}\n";
    }
    // Must follow the replacement of part_POSITION0. Otherwise, Widen() would change that
    // declaration first, and the position wouldn't reach gl_Position.
    variables.Widen(code.text, pixelShader ? "in" : "out");
    return true;
}
