// The bank of mist over the areas that the radar doesn't reach yet: warm in the sun, lilac in the shade, and pale haze around and between its billows.
// It sways slowly, not everywhere alike. Where it lifts, it thins out from the rim and from its creases.
#pragma blend alpha
#include "Brask/Map/Above.glsl"
uniform sampler2D _MainTex;     // light, depth within the outline, haze
uniform vec4 _Area;             // west, south, 1 / width, 1 / depth of that texture
uniform vec4 _Time;
uniform float _Lifted = 0;

varying vec2 seat;
varying float gone;

#ifdef VERTEX
void main() {
    vec3 world = place();
    seat = (vertexUv - _Area.xy) * _Area.zw;
    gone = clamp(_Lifted * 3. - length(vertexUv) * .05, 0., 1.);
    world.xz += vec2(.2, .07) * sin(_Time.x * vec2(.19, .31) + vertexUv.yx * .45) + vec2(.2, .08) * sin(_Time.x * vec2(.17, .13) + vertexUv * .3);
    gl_Position = projectAbove(world);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec3 mist = texture(_MainTex, seat).rgb;
    float billow = smoothstep(.02, .16, mist.g - gone * (1.7 - .5 * mist.r)), haze = mist.b * (1. - gone);
    vec3 tone = mix(vec3(.46, .56, .77), vec3(.71, .79, .91), smoothstep(.38, .64, mist.r));
    tone = mix(tone, vec3(.94, .935, .905), smoothstep(.7, .9, mist.r));
    float cover = billow + haze * (1. - billow);
    color = vec4(mix(mix(vec3(.62, .73, .87), tone, .5), tone, billow / max(cover, .001)), cover);
}
#endif
