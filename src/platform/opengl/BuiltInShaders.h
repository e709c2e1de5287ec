#pragma once

// The built-in shaders, which are used unless the game data sets its own. The class Shaders puts the version
// line in front of the pixel shaders.

inline constexpr const char* VERTEX_SHADER = R"(#version 330
layout(location = 0) in vec3 place;
layout(location = 1) in vec4 color;
layout(location = 2) in vec2 texture0;
layout(location = 4) in vec2 texture1;
uniform mat4 transform;
out vec4 pass_COLOR0;
out vec4 pass_TEXCOORD0;
out vec4 pass_TEXCOORD1;
void main()
{
    gl_Position = transform * vec4(place, 1);
    pass_COLOR0 = color;
    pass_TEXCOORD0 = vec4(texture0, 0, 1);
    pass_TEXCOORD1 = vec4(texture1, 0, 1);
}
)";

// Covers the whole target with two triangles, without a vertex buffer.
inline constexpr const char* WHOLE_VERTEX_SHADER = R"(#version 330
uniform float up;
out vec4 pass_COLOR0;
out vec4 pass_TEXCOORD0;
void main()
{
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(corner.x * 2 - 1, (1 - corner.y * 2) * up, 0, 1);
    pass_COLOR0 = vec4(1);
    pass_TEXCOORD0 = vec4(corner, 0, 1);
}
)";

inline constexpr const char* PIXEL_SHADER = R"(
uniform sampler2D picture;
in vec4 pass_COLOR0;
in vec4 pass_TEXCOORD0;
out vec4 result;
void main()
{
    result = texture(picture, pass_TEXCOORD0.xy) * pass_COLOR0;
}
)";

inline constexpr const char* CLEAN_EDGES_SHADER = R"(
uniform sampler2D picture;
in vec4 pass_COLOR0;
in vec4 pass_TEXCOORD0;
out vec4 result;
void main()
{
    ivec2 last = textureSize(picture, 0) - 1;
    vec2 place = pass_TEXCOORD0.xy * vec2(last + 1) - 0.5;
    ivec2 first = ivec2(floor(place));
    vec2 share = place - vec2(first);
    ivec2 low = clamp(first, ivec2(0), last);
    ivec2 high = clamp(first + 1, ivec2(0), last);
    vec4 a = texelFetch(picture, low, 0);
    vec4 b = texelFetch(picture, ivec2(high.x, low.y), 0);
    vec4 c = texelFetch(picture, ivec2(low.x, high.y), 0);
    vec4 d = texelFetch(picture, high, 0);
    vec4 weights = vec4(a.a, b.a, c.a, d.a) * vec4(1 - share.x, share.x, 1 - share.x, share.x) *
                   vec4(1 - share.y, 1 - share.y, share.y, share.y);
    float alpha = dot(weights, vec4(1));
    vec3 color = a.rgb * weights.x + b.rgb * weights.y + c.rgb * weights.z + d.rgb * weights.w;
    result = vec4(color / max(alpha, 0.0001), alpha) * pass_COLOR0;
}
)";

inline constexpr const char* HIGHEST_ALPHA_SHADER = R"(
uniform sampler2D picture;
uniform int highestAlpha;
in vec4 pass_COLOR0;
in vec4 pass_TEXCOORD0;
out vec4 result;
void main()
{
    vec4 texel = texture(picture, pass_TEXCOORD0.xy);
    if (int(texel.a * 255 + 0.5) > highestAlpha)
        discard;
    result = texel * pass_COLOR0;
}
)";

// Combines texture and vertex colour in up to eight steps. Combine() defines the operations, except for
// operation 1: as a colour operation, it ends the steps, and as an alpha operation, it leaves the alpha
// unchanged. Operation 14 mixes the arguments by a constant alpha, which is always 1. So it returns the first
// argument.
inline constexpr const char* COMBINER_SHADER = R"(
uniform sampler2D picture;
uniform ivec3 colorSteps[8];
uniform ivec3 alphaSteps[8];
in vec4 pass_COLOR0;
in vec4 pass_TEXCOORD0;
out vec4 result;
vec4 texel;
vec4 Argument(int number, vec4 current)
{
    return number == 0 ? pass_COLOR0 : number == 1 ? current : number == 2 ? texel
         : number == 3 ? vec4(1) : vec4(0);
}
vec4 Combine(int operation, vec4 a, vec4 b)
{
    switch (operation) {
    case 2: return a;
    case 3: return b;
    case 4: return a * b;
    case 5: return a * b * 2;
    case 6: return a * b * 4;
    case 7: return a + b;
    case 8: return a + b - 0.5;
    case 9: return (a + b - 0.5) * 2;
    case 10: return a - b;
    case 11: return a + b - a * b;
    case 12: return mix(b, a, pass_COLOR0.a);
    case 13: return mix(b, a, texel.a);
    case 14: return a;
    }
    return a * b;
}
void main()
{
    vec4 current = pass_COLOR0;
    for (int i = 0; i < 8 && colorSteps[i].x != 1; ++i) {
        // Only the first step uses the texture. Later steps get white.
        texel = i == 0 ? texture(picture, pass_TEXCOORD0.xy) : vec4(1);
        vec4 next = current;
        next.rgb = Combine(colorSteps[i].x, Argument(colorSteps[i].y, current), Argument(colorSteps[i].z, current)).rgb;
        if (alphaSteps[i].x != 1)
            next.a = Combine(alphaSteps[i].x, Argument(alphaSteps[i].y, current), Argument(alphaSteps[i].z, current)).a;
        current = clamp(next, 0, 1);
    }
    result = current;
}
)";
