// Common vertex inputs. place() transforms positions to world space.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
layout(location = 5) in vec2 vertexUv2;

uniform mat4 _ViewProjection;

#ifdef POOLED
// Palette offsets of the instance's values and of the joint's matrix.
layout(location = 6) in vec2 vertexPalette;
uniform sampler2D _Palette;

vec4 paletteAt(int at) {
    return texelFetch(_Palette, ivec2(at & 1023, at >> 10), 0);
}

// The three rows of this joint's matrix.
mat3x4 placement() {
    int at = int(vertexPalette.y);
    return mat3x4(paletteAt(at), paletteAt(at + 1), paletteAt(at + 2));
}

// The per-instance values listed in "#pragma each", in order. All but the first require OWN_VALUES.
vec4 each(int value) {
    return paletteAt(int(vertexPalette.x) + value);
}
#else
mat3x4 placement() {
    return mat3x4(vec4(1, 0, 0, 0), vec4(0, 1, 0, 0), vec4(0, 0, 1, 0));
}

vec4 each(int value) {
    return vec4(1);
}
#endif

vec3 place() {
    return vec4(vertexPosition, 1) * placement();
}

vec3 placeDirection(vec3 direction) {
    return normalize(vec4(direction, 0) * placement());
}
