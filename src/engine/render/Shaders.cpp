/*
 * Holds the GLSL text of the shaders and joins it for each kind from shared and own parts.
 * VertexShader and FragmentShader must be asked for the same kind and compiled with the same
 * defines, since the names passed from one stage to the other depend on them. The parts have no
 * version line, so whoever compiles them puts it in front, with the defines after it. Lit and Sky
 * read the View block, whose layout must match the buffer filled on the C++ side.
 */
#include "engine/render/Gpu.h"

namespace engine {

namespace {

// Colours are lit in linear light. The curve between it and what files and screens hold is a plain square,
// which is close to the usual one, costs next to nothing and gives back exactly what went in.

const char* const kView = R"(
layout(std140) uniform View {
    mat4 toClip;
    mat4 toShadow;
    vec4 eye;
    vec4 pixelRay;
    vec4 sunDirection;
    vec4 sunColor;
    vec4 ambientSky;
    vec4 ambientEquator;
    vec4 ambientGround;
    vec4 fogColor;
    vec4 fog;
    vec4 shadow;
    vec4 lampOrigin;
    vec4 lampShare;
};
)";

// The matrix comes as three rows with the shift in w: with rowX (2, 0, 0, 5) the place (1, 0, 0)
// gets x = 7. For normals, stretch holds the squared lengths of the columns. A side stretched by 2
// is divided by 4 and multiplied by 2, which leaves the inverse, 1/2, without inverting a matrix.
// This holds for turning and stretching, not for shear. The lower limit avoids dividing by 0 for
// flattened things.
const char* const kInstance = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 uv;
layout(location = 4) in vec4 rowX;
layout(location = 5) in vec4 rowY;
layout(location = 6) in vec4 rowZ;
layout(location = 7) in vec4 tint;

vec3 ToWorld(vec3 place) {
    vec4 p = vec4(place, 1.0);
    return vec3(dot(rowX, p), dot(rowY, p), dot(rowZ, p));
}
vec3 NormalToWorld() {
    // Stretched things need their normals stretched the other way.
    vec3 stretch = rowX.xyz * rowX.xyz + rowY.xyz * rowY.xyz + rowZ.xyz * rowZ.xyz;
    vec3 n = normal / max(stretch, vec3(1e-12));
    return normalize(vec3(dot(rowX.xyz, n), dot(rowY.xyz, n), dot(rowZ.xyz, n)));
}
)";

// Light is worked out per corner, and sun and ambient leave apart because shadows may take away
// only the sun. Without BLENDED the alpha of a colour isn't opacity: 1 - alpha is its glow, and
// values from 0.002 to 0.045 mark windows. A window with turn 0.5 begins to light up when
// ambientGround.w passes 0.85 and is full at 0.925. Brightness over 0.92 is squeezed: 1.42 has an
// excess of 0.5 and becomes 0.92 + 0.5 / 3, about 1.09. Colours are squared once, after tinting.
const char* const kLitVertex = R"(
uniform vec4 a;  // glow, paints over, -, -
uniform vec4 b;  // texture: scale, offset
#ifdef TEXTURED
out vec4 surface;
out vec2 at;
#endif
out vec4 ambient;
out vec3 sun;
#ifdef SHADOWED
out vec3 inShadow;
#endif
#ifdef LAMPS
out vec3 inLamps;
out vec3 albedo;
#endif
void main() {
    vec3 world = ToWorld(position);
    vec3 n = NormalToWorld();
    gl_Position = toClip * vec4(world, 1.0);
    vec3 own = mix(color.rgb, vec3(1.0), a.y);
    float glow = a.x;
    float alpha = tint.a;
#ifdef BLENDED
    alpha *= color.a;
#else
    float shine = 1.0 - color.a;
    // Windows: which ones are lit differs from house to house, and they go on one by one.
    if (ambientGround.w > 0.0 && shine > 0.002 && shine < 0.045) {
        float turn = fract(shine * 97.0 + (rowX.w + rowZ.w) * 0.137);
        shine = clamp((ambientGround.w - turn * 1.7) * 12.0, 0.0, 0.9);
        own = mix(own, vec3(1.0, 0.84, 0.52), shine);
    }
    glow = max(glow, shine);
#endif
    vec3 sky = mix(ambientEquator.rgb, n.y > 0.0 ? ambientSky.rgb : ambientGround.rgb, abs(n.y));
    vec3 fromSun = sunColor.rgb * max(dot(n, sunDirection.xyz), 0.0) * (1.0 - glow);
    sky = mix(sky, vec3(1.0), glow);
    // Where sun and sky together are too much for the screen, the sun gives way and colours stay.
    vec3 total = sky + fromSun;
    float most = max(total.r, max(total.g, total.b));
    float excess = max(most - 0.92, 0.0);
    fromSun = max(total * ((most - excess + excess / (1.0 + excess * 4.0)) / max(most, 0.001)) - sky, 0.0);
#ifdef TEXTURED
    surface = vec4(own, glow);
    at = uv * b.xy + b.zw;
    // The tint goes over picture and surface alike.
    vec3 over = tint.rgb * tint.rgb;
    sky *= over;
    fromSun *= over;
    ambient = vec4(sky, alpha);
    sun = fromSun;
#ifdef LAMPS
    albedo = over * (1.0 - glow);
#endif
#else
    vec3 c = own * tint.rgb;
    c *= c;
    ambient = vec4(c * sky, alpha);
    sun = c * fromSun;
#ifdef LAMPS
    albedo = c * (1.0 - glow);
#endif
#endif
#ifdef SHADOWED
    inShadow = (toShadow * vec4(world + n * sunDirection.w, 1.0)).xyz;
#endif
#ifdef LAMPS
    // The light a little way off the surface: what faces the lamp is nearer to it.
    inLamps = (world + n * 0.7 - lampOrigin.xyz) * lampShare.xyz;
#endif
}
)";

// The shadow fades out towards the border of its map, from 0.8 of the way to about 0.98, and
// beyond it the sun is full. Opaque pictures are laid over the surface colour as premultiplied;
// blended ones are divided by their alpha first, as the result is multiplied by alpha at the end.
// Fog takes its distance from depth (1 / gl_FragCoord.w) times the length of the pixel's ray, and
// 0.5 of mist counts as 0.75. It is mixed in before the root, because fogColor is linear.
const char* const kLitFragment = R"(
#ifdef BLENDED
uniform vec4 c;  // 0 brightens what is behind, 1 covers it
#endif
#ifdef TEXTURED
uniform sampler2D picture;
in vec4 surface;
in vec2 at;
#endif
in vec4 ambient;
in vec3 sun;
#ifdef SHADOWED
uniform highp sampler2DShadow shadowMap;
in vec3 inShadow;
#endif
#ifdef LAMPS
uniform highp sampler3D lamps;
in vec3 inLamps;
in vec3 albedo;
#endif
out vec4 result;
void main() {
    vec3 light = sun;
#ifdef SHADOWED
#ifdef SOFT
    float lit = 0.5 * (texture(shadowMap, inShadow + vec3(shadow.zw, 0.0)) + texture(shadowMap, inShadow - vec3(shadow.zw, 0.0)));
#else
    float lit = texture(shadowMap, inShadow);
#endif
    vec2 off = abs(inShadow.xy - 0.5) * 2.0;
    float gone = clamp((max(off.x, off.y) - 0.8) * 5.5, 0.0, 1.0);
    light *= mix(lit, 1.0, gone);
#endif
    light += ambient.rgb;
#ifdef LAMPS
    vec3 near = texture(lamps, inLamps).rgb;
    light += near * near * lampShare.w * albedo;
#endif
    float alpha = ambient.a;
#ifdef TEXTURED
    vec4 pixel = texture(picture, at);
#ifdef BLENDED
    vec3 own = surface.rgb * pixel.rgb / max(pixel.a, 1e-3);
    alpha *= pixel.a;
#else
    vec3 own = surface.rgb * (1.0 - pixel.a) + pixel.rgb;
#endif
    light *= own * own;
#endif
#ifdef FOG
    vec2 ray = gl_FragCoord.xy * pixelRay.xy + pixelRay.zw;
    float away = sqrt(1.0 + dot(ray, ray)) / gl_FragCoord.w;
    float mist = clamp((away - fog.x) * fog.y, 0.0, 1.0) * fog.z;
    light = mix(light, fogColor.rgb, mist * (2.0 - mist));
#endif
    light = sqrt(light);
#ifdef BLENDED
    result = vec4(light * alpha, alpha * c.x);
#else
    result = vec4(light, 1.0);
#endif
}
)";

// The whole matrix comes in a, so no View block is needed and the same program serves any point of
// view.
const char* const kDepthVertex = R"(
uniform mat4 a;
void main() { gl_Position = a * vec4(ToWorld(position), 1.0); }
)";
// Empty because the GPU writes the depth of the triangle by itself.
const char* const kDepthFragment = "void main() {}\n";

// Puts a part of the still shadows back over what moved there.
const char* const kRestoreVertex = R"(
layout(location = 0) in vec2 corner;
void main() { gl_Position = vec4(corner, 0.0, 1.0); }
)";
// Reads the texel with the pixel's own coordinates, so both maps must line up pixel for pixel.
// Depth is written only while the depth test is on, and farther values get through only if its
// comparison lets them.
const char* const kRestoreFragment = R"(
uniform highp sampler2D still;
void main() { gl_FragDepth = texelFetch(still, ivec2(gl_FragCoord.xy), 0).r; }
)";

// Adding the eye keeps the sky centred on the camera, so one never gets nearer to it. With w in
// place of z the depth is 1 after the division, the farthest there is: the depth comparison must
// let equal values pass where the buffer was cleared to 1.
const char* const kSkyVertex = R"(
layout(location = 0) in vec3 direction;
layout(location = 1) in vec2 around;
out vec3 way;
out vec2 at;
uniform vec4 a;  // clouds moved, -, -, -
void main() {
    way = direction;
    at = vec2(around.x + a.x, around.y);
    gl_Position = (toClip * vec4(eye.xyz + direction, 1.0)).xyww;
}
)";
// Below the horizon up is 0, which leaves the horizon colour. The middle colour is reached at up
// 0.25, the top one blends in from 0.08 to about 0.75. Clouds come last and so cover stars and
// sun; their red channel counts from 0.3 and is full at 0.7. Five squarings make the glow toSun to
// the power of 32, and 1 - disc keeps it off the sun itself.
const char* const kSkyFragment = R"(
in vec3 way;
in vec2 at;
uniform sampler2D clouds;
uniform vec4 b[6];  // top, middle, horizon, cloud, shade of clouds, sun; w: -, -, haze, amount, stars, size
out vec4 result;
void main() {
    vec3 d = normalize(way);
    float up = max(d.y, 0.0);
    vec3 color = mix(b[2].rgb, b[1].rgb, clamp(up * 4.0, 0.0, 1.0));
    color = mix(color, b[0].rgb, clamp(up * 1.5 - 0.12, 0.0, 1.0));
    vec4 cloud = texture(clouds, at);
    cloud.r = clamp(cloud.r * 2.5 - 0.75, 0.0, 1.0);
#ifdef STARS
    color += texture(clouds, at * vec2(5.0, 2.5)).b * b[4].w * min(up * 8.0, 1.0);
#endif
#ifdef SUN
    float toSun = max(dot(d, sunDirection.xyz), 0.0);
    float disc = clamp((toSun - b[5].w) * 4000.0, 0.0, 1.0);
    float glow = toSun * toSun;
    glow *= glow; glow *= glow; glow *= glow; glow *= glow;
    color += b[5].rgb * (glow * 0.35 * (1.0 - disc));
    color = mix(color, b[5].rgb * 1.6, disc);
#endif
    color = mix(color, mix(b[4].rgb, b[3].rgb, cloud.g), cloud.r * b[3].w);
    result = vec4(color, 1.0);
}
)";

// Positions must already be in the world when FOG is on, since they are compared with the eye. The
// mist is worked out at the corners only, so large triangles get it less exactly than in the lit
// shader. Colours are multiplied by alpha here, and the fragment shader relies on it.
const char* const kFlatVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 a;
out vec2 at;
out vec4 tone;
#ifdef FOG
out float mist;
#endif
void main() {
    gl_Position = a * vec4(position, 1.0);
    at = uv;
    tone = vec4(color.rgb * color.a, color.a);
#ifdef FOG
    mist = clamp((distance(position, eye.xyz) - fog.x) * fog.y, 0.0, 1.0) * fog.z;
    mist = mist * (2.0 - mist);
#endif
}
)";
// Nothing is lit here, so colours stay on the screen's curve and the linear fogColor needs a root
// to match. Times alpha, it leaves clear pixels clear.
const char* const kFlatFragment = R"(
uniform sampler2D picture;
in vec2 at;
in vec4 tone;
#ifdef FOG
in float mist;
#endif
out vec4 result;
void main() {
    result = texture(picture, at) * tone;
#ifdef FOG
    result.rgb = mix(result.rgb, sqrt(fogColor.rgb) * result.a, mist);
#endif
}
)";

// Moves each corner outwards along its normal as seen on the screen. Dividing by a.xy before
// taking the length makes the line equally wide in both directions whatever the shape of the
// picture, and place.w cancels the later division, so that it doesn't get thinner with distance.
// The lower limit guards normals that point straight at the viewer.
const char* const kSilhouetteVertex = R"(
uniform vec4 a;  // width of the line: shares of the picture in x and y, -, -
void main() {
    vec4 place = toClip * vec4(ToWorld(position), 1.0);
    vec2 side = (toClip * vec4(NormalToWorld(), 0.0)).xy / a.xy;
    place.xy += side * inversesqrt(max(dot(side, side), 1e-9)) * a.xy * place.w;
    gl_Position = place;
}
)";
// Multiplied by alpha like the other blended results, so it needs the same blend mode.
const char* const kSilhouetteFragment = R"(
uniform vec4 b;
out vec4 result;
void main() { result = vec4(b.rgb * b.a, b.a); }
)";

// One triangle over the whole picture.
const char* const kFullVertex = R"(
out vec2 at;
void main() {
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    at = corner * 0.5 + 0.5;
    gl_Position = vec4(corner, 0.0, 1.0);
}
)";
// SMOOTH compares brightness at the four corners of the pixel and leaves it alone below a contrast
// of 0.06. Otherwise it blurs along the edge, with along limited to 6 pixels, so far reaches at
// most 3 to each side. If far is brighter or darker than all four corners, it has run into
// something else and near is taken. EFFECTS adds the glow and darkens towards the corners, where
// dot(off, off) is 0.5, by 10 percent.
const char* const kFinishFragment = R"(
in vec2 at;
uniform sampler2D picture;
uniform sampler2D bright;
uniform vec4 a;  // size of a pixel, 0..1
out vec4 result;
float Weight(vec3 c) { return dot(c, vec3(0.3, 0.6, 0.1)); }
void main() {
    vec3 color = texture(picture, at).rgb;
#ifdef SMOOTH
    float nw = Weight(texture(picture, at + vec2(-0.5, 0.5) * a.xy).rgb);
    float ne = Weight(texture(picture, at + vec2(0.5, 0.5) * a.xy).rgb);
    float sw = Weight(texture(picture, at + vec2(-0.5, -0.5) * a.xy).rgb);
    float se = Weight(texture(picture, at + vec2(0.5, -0.5) * a.xy).rgb);
    float own = Weight(color);
    vec2 along = vec2(sw + se - nw - ne, nw + sw - ne - se);
    float low = min(min(nw, ne), min(sw, se)), high = max(max(nw, ne), max(sw, se));
    if (high - low > 0.06) {
        along /= min(abs(along.x), abs(along.y)) + max((nw + ne + sw + se) * 0.03, 0.008);
        along = clamp(along, -6.0, 6.0) * a.xy;
        vec3 near = 0.5 * (texture(picture, at - along / 6.0).rgb + texture(picture, at + along / 6.0).rgb);
        vec3 far = near * 0.5 + 0.25 * (texture(picture, at - along * 0.5).rgb + texture(picture, at + along * 0.5).rgb);
        float w = Weight(far);
        color = w < low || w > high ? near : far;
    }
#endif
#ifdef EFFECTS
    color += texture(bright, at).rgb;
    vec2 off = at - 0.5;
    color *= 1.0 - dot(off, off) * 0.2;
#endif
    result = vec4(color, 1.0);
}
)";
// Halves a picture and keeps what is bright, or spreads what was kept.
const char* const kShrinkFragment = R"(
in vec2 at;
uniform sampler2D picture;
uniform vec4 a;  // size of a pixel, threshold, strength
out vec4 result;
void main() {
    vec3 sum = texture(picture, at + vec2(-1.0, -1.0) * a.xy).rgb + texture(picture, at + vec2(1.0, -1.0) * a.xy).rgb +
               texture(picture, at + vec2(-1.0, 1.0) * a.xy).rgb + texture(picture, at + vec2(1.0, 1.0) * a.xy).rgb;
    sum *= 0.25;
    if (a.z > 0.0) sum *= clamp((dot(sum, vec3(0.3, 0.6, 0.1)) - a.z) * 4.0, 0.0, 1.0);
    result = vec4(sum * a.w, 1.0);
}
)";

}  // namespace

// GLSL needs names declared before their use, so the shared parts come before the shader's own.
std::string VertexShader(Shader shader) {
    // Copied into strings because two plain pointers can't be joined with +.
    std::string view = kView, instance = kInstance;
    switch (shader) {
        case Shader::Lit: return view + instance + kLitVertex;
        case Shader::Depth: return instance + kDepthVertex;
        case Shader::Restore: return kRestoreVertex;
        case Shader::Sky: return view + kSkyVertex;
        case Shader::Flat: return view + kFlatVertex;
        case Shader::Silhouette: return view + instance + kSilhouetteVertex;
        // Finish and Shrink end up here. A new kind without its own case would get the
        // full-picture triangle too.
        default: return kFullVertex;
    }
}

// The View block appears here only for kinds that read it in this stage. Where both stages have
// it, the two declarations must be identical to link, which using kView for both ensures.
std::string FragmentShader(Shader shader) {
    std::string view = kView;
    switch (shader) {
        case Shader::Lit: return view + kLitFragment;
        case Shader::Depth: return kDepthFragment;
        case Shader::Restore: return kRestoreFragment;
        case Shader::Sky: return view + kSkyFragment;
        case Shader::Flat: return view + kFlatFragment;
        case Shader::Silhouette: return kSilhouetteFragment;
        case Shader::Finish: return kFinishFragment;
        // Stands for Shrink, and for any kind without a case.
        default: return kShrinkFragment;
    }
}

}  // namespace engine
