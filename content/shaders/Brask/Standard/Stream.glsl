// A stream of steam or liquid, painted on an arc. It is widest and brightest at its nozzle, where it bursts out of a flash. From there on it breaks
// into gouts, which fly to the target with their heads first, get smaller and splash there, so that one sees who sprays whom. Its rim has the colour of
// a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"
uniform float _Flow = 13;       // metres in a second
uniform float _Lick = 1;        // how ragged its outline is, and how far its gouts are apart
uniform float _Mild = 0;        // 1 for a beam that tapers and fades at both ends, and has its side's colour around the core
uniform vec4 _Outside = vec4(1);
uniform vec4 _Inside = vec4(1);
uniform vec4 _Core = vec4(1);

#ifdef FRAGMENT
out vec4 color;

// The outline of gouts that fly along the stream: a round head in front, and a tail that narrows behind it. Returns a share of the full width.
float gout(float pitch, float speed, float seed) {
    const float HEAD = .74;
    float share = fract((where.y - _Time.x * _Flow * speed) / pitch + seed), front = max(share - HEAD, 0.) / (1. - HEAD);
    return share < HEAD ? pow(share / HEAD, .7) : sqrt(1. - front * front);
}

// A ragged burst around a point of the stream
float burst(float place, float radius, float seed) {
    vec2 off = vec2(where.x, where.y - place);
    return radius * (.5 + .75 * blot(normalize(off + .001) * 2.6 + vec2(own * 7. + seed, _Time.x * 12.))) - length(off);
}

void main() {
    float away = abs(where.x), along = clamp(where.y / reach, 0., 1.), soft = max(fwidth(away), .012);
    float torn = blot(vec2(where.x * 4.5 + own * 31., where.y * 2.2 - _Time.x * _Flow * 2.)) - .5;
    float ends = smoothstep(-.25, .2, along) * smoothstep(1.1, .6, along);
    float apart = _Lick * smoothstep(-.1, .75, along);

    float body = size * mix(.46, .28, along) * mix(1., .3 + .7 * ends, _Mild) * step(0., where.y) * step(where.y, reach);
    float edge = body * mix(1., 1.25 * gout(1.9, 1., own), apart) * (1. + _Lick * torn * .7);
    if (_Mild == 0.)
        edge = max(edge, away + max(burst(0., size, 0.), burst(reach, size * .85, 3.)));

    float cover = smoothstep(soft, -soft, away - edge), inner = edge - min(.07, edge * .3);
    float middle = inner * mix(.84, .5, along) + torn * .12 * _Lick, core = inner * mix(.62, -.1, along) + torn * .1 * _Lick;
    vec3 paint = mix(mix(_Outside.rgb, _Inside.rgb, smoothstep(soft, -soft, away - middle)), _Core.rgb, smoothstep(soft, -soft, away - core));
    paint = mix(side, paint, smoothstep(soft, -soft, away - inner));
    if (_Mild > 0.) {
        float middling = clamp(1. - away / max(edge, .01), 0., 1.);
        paint = mix(paint, mix(side, _Core.rgb, smoothstep(.3, .7, middling)), _Mild);
        cover *= mix(1., smoothstep(0., .6, middling) * ends * clamp(.72 + torn, .3, 1.), _Mild);
    }

    color = vec4(paint * cover, cover);
}
#endif
