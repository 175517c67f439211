// A jet of molten wax, painted on an arc: one closed, glossy stream that swells as its pump beats, cools on its way, and tears into a few fat drops and
// a splash where it ends.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"
uniform float _Flow = 9;        // metres in a second
uniform vec4 _Shaded = vec4(1);
uniform vec4 _Body = vec4(1);
uniform vec4 _Core = vec4(1);

#ifdef FRAGMENT
out vec4 color;

void main() {
    float along = clamp(where.y / reach, 0., 1.), run = where.y - _Time.x * _Flow;
    float beat = blot(vec2(run * .6, own * 3.)), dent = blot(vec2(run * 1.9, where.x * 4. + own * 7.)) - .5;
    float away = abs(where.x), thick = mix(.18, .27, along) * (.5 + .95 * beat) * (1. + dent * 1.3 * along);
    thick *= mix(1., 1.35 * drop(run * .75 + beat * .5), smoothstep(.58, .8, along)) * step(0., where.y) * step(where.y, reach);

    vec2 off = vec2(where.x, where.y - reach);
    float splash = size * (.2 + .62 * blot(normalize(off + .001) * 2.4 + vec2(own * 7. + 3., _Time.x * 7.))) - length(off) + away;
    thick = max(min(thick, size * .95), splash);

    float soft = max(fwidth(away), .012), cover = smoothstep(soft, -soft, away - thick) * smoothstep(0., .03, thick), up = where.x / max(thick, .01);
    float heat = 1. - along * .75, core = abs(up - .1 - dent * .5);
    vec3 paint = mix(_Shaded.rgb, _Body.rgb, smoothstep(-.7, -.25, up + dent * .5) * smoothstep(1.15, .8, up));
    paint = mix(paint, _Core.rgb, smoothstep(.3 + .4 * heat, .05 + .35 * heat, core) * heat);
    paint = mix(paint, vec3(1, .99, .92), smoothstep(.28, .12, abs(up - .45)) * smoothstep(.08, .2, dent));
    color = vec4(paint * cover, cover);
}
#endif
