// The bank of mist over the areas that the radar doesn't reach yet: warm in the sun, lilac in the shade, and pale haze between its billows, with its shadow on the sea.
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

// The texture is seen enlarged, where plain filtering would turn its outlines into stairs. This reads it through a cubic curve with four samples.
vec3 smoothMist(vec2 at) {
    vec2 size = vec2(textureSize(_MainTex, 0)), place = at * size - .5, cell = floor(place), part = place - cell, rest = 1. - part;
    vec2 first = rest * rest * rest / 6., last = part * part * part / 6., second = 2. / 3. - .5 * part * part * (2. - part);
    vec2 low = first + second, high = 1. - low;
    vec2 from = (cell - .5 + second / low) / size, to = (cell + 1.5 + last / high) / size;
    return mix(
        mix(texture(_MainTex, to).rgb, texture(_MainTex, vec2(from.x, to.y)).rgb, low.x),
        mix(texture(_MainTex, vec2(to.x, from.y)).rgb, texture(_MainTex, from).rgb, low.x), low.y);
}

void main() {
    const vec2 sunwards = vec2(-.5, 1.1);
    vec3 mist = smoothMist(seat);
    float billow = smoothstep(.07, .28, mist.g - gone * (1.7 - .5 * mist.r)), haze = mist.b * (1. - gone);
    vec3 tone = mix(vec3(.46, .56, .77), vec3(.71, .79, .91), smoothstep(.3, .6, mist.r));
    tone = mix(tone, vec3(.94, .935, .905), smoothstep(.64, .88, mist.r));
    float cover = billow + haze * (1. - billow);
    tone = mix(mix(vec3(.62, .73, .87), tone, .5), tone, billow / max(cover, .001));
    float shadow = .42 * smoothstep(0., .5, texture(_MainTex, seat + sunwards * _Area.zw).g) * (1. - gone) * (1. - cover);
    color = vec4(mix(vec3(.02, .1, .22), tone, cover / max(cover + shadow, .001)), cover + shadow);
}
#endif
