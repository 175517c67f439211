// Fades a texture to a single colour; 0 leaves it unchanged.
#include "Engine/Whole.glsl"
uniform vec4 _Color = vec4(1);
uniform float _Intensity = 1;

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 whole = texture(_MainTex, uv);
    color = vec4(mix(whole.rgb, dot(whole.rgb, vec3(.3, .59, .11)) * _Color.rgb, _Intensity), whole.a);
}
#endif
