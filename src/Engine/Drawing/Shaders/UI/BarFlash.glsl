// Highlights a bar that has just grown: _Flash brightens it and _Scroll moves light stripes along it.
#include "UI/Canvas.glsl"
uniform float _Flash = 0;
uniform float _Scroll = 0;

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 texel = texelHere() * tint;
    float stripe = smoothstep(0.35, 0.5, abs(fract(inside.x * 4.0 + inside.y * 0.5 - _Scroll) - 0.5));
    color = vec4(mix(texel.rgb, vec3(1), _Flash * (0.45 + 0.4 * stripe)), texel.a * maskHere());
}
#endif
