// Desaturates, for things that are not available yet.
#include "UI/Canvas.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 texel = texture(_MainTex, uv);
    color = vec4(vec3(dot(texel.rgb, vec3(0.3, 0.59, 0.11))) * tint.rgb, texel.a * tint.a * maskHere());
}
#endif
