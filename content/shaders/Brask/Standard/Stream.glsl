// A stream of fire, steam or liquid along y, painted on a strip that faces the camera. It leaves the nozzle thin, from a small bright flash,
// swells and breaks into tongues at its target, so that one sees who sprays whom. It flies in an arc over those between: the length of the
// object's z axis is the arc's height in metres. Its thin rim has the object's colour, which is that of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
uniform vec4 _CameraPosition;
uniform vec4 _Time;
uniform vec4 _Color = vec4(1);
uniform float _Flow = 9;        // metres in a second
uniform float _Lick = 1;        // how ragged its outline is
uniform float _Mild = 0;        // 1 for a beam that tapers and fades at both ends, and has its side's colour around the core
uniform vec4 _Outside = vec4(.96, .36, .06, 1);
uniform vec4 _Tip = vec4(.84, .20, .04, 1);     // the outside at its end
uniform vec4 _Inside = vec4(1., .68, .14, 1);
uniform vec4 _Core = vec4(1., .97, .76, 1);
uniform vec4 _Halo = vec4(1., .50, .14, .5);

varying vec2 where;             // metres across, and along from the nozzle
varying float reach;            // metres
varying float size;
varying float own;              // tells neighbours apart
varying vec3 side;

#ifdef VERTEX
void main() {
    const float BEHIND = .3, BEYOND = .5;   // metres by which the flash reaches behind the nozzle, and tongues beyond the end
    mat3x4 at = placement();
    vec3 foot = vec4(0, 0, 0, 1) * at, axis = vec4(0, 1, 0, 0) * at;
    size = length(vec4(1, 0, 0, 0) * at);
    reach = length(axis);
    side = each(0).rgb;
    own = dot(foot, vec3(.37, .21, .53));

    float along = mix(-BEHIND, reach + BEYOND, vertexPosition.y) / reach, top = length(vec4(0, 0, 1, 0) * at) * 4.;
    vec3 world = foot + axis * along + vec3(0, top * along * (1. - along), 0);
    vec3 way = axis + vec3(0, top * (1. - 2. * along), 0);
    vec3 across = normalize(cross(way, _CameraPosition.xyz - world));
    float swing = sin(along * 6. - _Time.x * 11. + own * 9.) * .08 * max(along, 0.);
    world += across * (vertexPosition.x + swing) * size;
    where = vec2(vertexPosition.x * size, along * reach);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

// Teeth along the outline whose points lean forward; from 0 between them to 1 at their points.
float lick(float pitch, float speed, float seed) {
    float share = fract((where.y - abs(where.x) * 1.3 - _Time.x * _Flow * speed) / pitch + seed + step(0., where.x) * .47);
    return share * share;
}

void main() {
    const float RIM = .06;     // metres
    float away = abs(where.x), along = clamp(where.y / reach, 0., 1.), soft = max(fwidth(away), .012);
    float torn = blot(vec2(where.x * 4.5 + own * 31., where.y * 2.6 - _Time.x * _Flow * 2.2)) - .5;
    float open = smoothstep(-.1, 1.5, where.y), ends = smoothstep(-.25, .2, along) * smoothstep(1.1, .6, along);
    float body = size * mix(.33, .42, along) * mix(.3, 1., open) * mix(1., .3 + .7 * ends, _Mild) * step(0., where.y);
    float edge = body * (1. + _Lick * (.25 + .75 * along) * (.45 * lick(.95, 1., own) + .2 * lick(.4, 1.25, own * 3.) + torn * .3));

    // At its end it is left with a few tongues that point forward.
    float tongue = blot(vec2(where.x / size * 6. + own * 17., _Time.x * 5.));
    float left = reach + .45 - where.y - tongue * .9 * (.4 + .6 * _Lick);
    edge = min(edge, left * size * .9);

    float cover = smoothstep(soft, -soft, away - edge), inner = edge - max(RIM * open, soft);
    float middle = inner * (.84 - .3 * along) - body * .25 * lick(.7, 1.4, own + .3) * along;
    float core = inner * (.6 - .65 * along) - body * .3 * lick(.55, 1.7, own + .6) * along;
    vec3 paint = mix(_Outside.rgb, _Tip.rgb, smoothstep(.5, 1., along));
    paint = mix(paint, _Inside.rgb, smoothstep(soft, -soft, away - middle));
    float hot = smoothstep(soft, -soft, away - core);
    paint = mix(paint, _Core.rgb, hot);
    paint = mix(side, paint, smoothstep(soft, -soft, away - inner));
    if (_Mild > 0.) {
        float middling = clamp(1. - away / max(edge, .01), 0., 1.);
        paint = mix(paint, mix(side, _Core.rgb, smoothstep(.3, .7, middling)), _Mild);
        cover *= mix(1., smoothstep(0., .6, middling) * ends, _Mild);
    }

    // The flash at the nozzle
    vec2 off = vec2(where.x, (where.y - .06) * .8);
    float flash = (.13 + .1 * size) * (.7 + .6 * blot(normalize(off + .001) * 1.7 + vec2(own * 7., _Time.x * 9.))) - length(off);
    float lit = smoothstep(-soft, soft, flash);
    paint = mix(paint, mix(_Inside.rgb, _Core.rgb, max(hot, smoothstep(-soft, soft, flash - .06))), lit);
    cover = max(cover, lit);
    float halo = max(1. - length(vec2(where.x, where.y - .3)) / size, 0.);
    color = vec4(paint * cover + _Halo.rgb * (halo * halo * _Halo.a * (1. - cover)), cover);
}
#endif
