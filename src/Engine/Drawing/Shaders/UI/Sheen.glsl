// A slanted highlight that sweeps over the sprite, from _Position 0 at its left edge to 1 at its right. With a _ButtonSize, in canvas units, it
// stays on the button's face.
#include "UI/Canvas.glsl"
uniform float _Position = -1;
uniform float _Width = 0.12;
uniform float _Strength = 0.35;
uniform vec4 _ButtonSize = vec4(0);

#ifdef FRAGMENT
out vec4 color;

// Leaves out the outline, the light edge and the lip below.
float faceHere() {
    const vec4 rim = vec4(2, 10, 2, 4);
    const float corner = 11.0;
    vec2 least = rim.xy, most = _ButtonSize.xy - rim.zw;
    vec2 beyond = abs(inside * _ButtonSize.xy - (least + most) * 0.5) - (most - least) * 0.5 + corner;
    float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - corner;
    return smoothstep(0.5, -0.5, distance);
}

void main() {
    vec4 texel = texelHere() * tint;
    float distance = abs(inside.x + (inside.y - 0.5) * 0.25 - mix(-0.3, 1.3, _Position));
    float gleam = smoothstep(_Width, 0.0, distance) * _Strength;
    if (_ButtonSize.x > 0.0)
        gleam *= faceHere();
    color = vec4(mix(texel.rgb, vec3(1), gleam), texel.a * maskHere());
}
#endif
