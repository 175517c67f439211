// An overlay with a clear, bright-rimmed cut-out. _MaskPos is the cut-out's centre relative to the overlay's; _RectProps holds the sizes of
// the cut-out and of the overlay.
#include "UI/Canvas.glsl"
uniform vec4 _MaskPos = vec4(0);
uniform vec4 _RectProps = vec4(0, 0, 1, 1);

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 texel = texelHere() * tint;
    vec2 place = (inside - 0.5) * _RectProps.zw - _MaskPos.xy;
    vec2 beyond = abs(place) - _RectProps.xy * 0.5 + 12.0;
    float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - 12.0;
    float rim = smoothstep(5.0, 3.5, abs(distance - 4.0));
    float veil = smoothstep(0.0, 1.5, distance);
    color = vec4(mix(texel.rgb, vec3(1), rim), max(texel.a * veil, rim * tint.a) * maskHere());
}
#endif
