// What a camera has drawn onto a transparent background: its colours already contain their opacity.
#include "UI/Canvas.glsl"
#pragma blend over

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 seen = texture(_MainTex, uv);
    color = vec4(seen.rgb * tint.rgb, seen.a) * (tint.a * maskHere());
}
#endif
