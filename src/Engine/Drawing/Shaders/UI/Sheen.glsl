// A slanted highlight that sweeps over the sprite, from _Position 0 at its left edge to 1 at its right.
#include "UI/Canvas.glsl"
uniform float _Position = -1;
uniform float _Width = 0.12;
uniform float _Strength = 0.7;

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 texel = texture(_MainTex, uv) * tint;
    float distance = abs(inside.x + (inside.y - 0.5) * 0.25 - mix(-0.3, 1.3, _Position));
    float gleam = smoothstep(_Width, 0.0, distance) * _Strength;
    color = vec4(mix(texel.rgb, vec3(1), gleam), texel.a * maskHere());
}
#endif
