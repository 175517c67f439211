// A stream of fire, steam or liquid along y, painted on a strip that faces the camera. It leaves the nozzle as a thin line, flies in an arc over
// the heads of those between, thin and half transparent, and ends in a broad head that tears. Its licks point where it flies, so that it is
// closed up to its target.
#pragma blend over
#pragma cull off
#include "Brask/Noise.glsl"
uniform vec4 _CameraPosition;
uniform vec4 _Time;
uniform float _Flow = 9;        // metres in a second
uniform float _Arc = .36;       // how high it flies, as a share of its length
uniform float _Highest = 1.9;   // the most, in metres
uniform float _Lick = 1;        // how ragged its outline is
uniform vec4 _Outside = vec4(.93, .30, .05, 1);
uniform vec4 _Tip = vec4(.80, .17, .04, 1);     // the outside at its end
uniform vec4 _Inside = vec4(1., .60, .10, 1);
uniform vec4 _Core = vec4(1., .93, .56, 1);
uniform vec4 _Halo = vec4(1., .42, .10, .35);

varying vec2 where;             // metres across and along
varying float along;
varying float size;
varying float own;              // tells neighbours apart

#ifdef VERTEX
void main() {
    mat3x4 at = placement();
    vec3 foot = vec4(0, 0, 0, 1) * at, axis = vec4(0, 1, 0, 0) * at;
    size = length(vec4(1, 0, 0, 0) * at);
    along = vertexPosition.y * 1.16 - .02;
    own = dot(foot, vec3(.37, .21, .53));

    float reach = length(axis), top = min(reach * _Arc, _Highest) * 4.;
    vec3 world = foot + axis * along + vec3(0, top * along * (1. - along), 0);
    vec3 way = axis + vec3(0, top * (1. - 2. * along), 0);
    vec3 across = normalize(cross(way, _CameraPosition.xyz - world));
    float swing = sin(along * 6. - _Time.x * 11. + own * 9.) * .1 * along;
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
    float away = abs(where.x), open = smoothstep(0., .75, along), late = max(along - .78, 0.) / .36;
    float torn = blot(vec2(where.x * 4.5 + own * 31., where.y * 2.6 - _Time.x * _Flow * 2.2)) - .5;
    float between = smoothstep(.06, .3, along) * smoothstep(.9, .62, along);
    float body = size * mix(.12, .52, open) * (1. - .45 * between) * sqrt(max(1. - late * late, 0.));
    float rim = body * (.62 + _Lick * open * (.55 * lick(.95, 1., own) + .25 * lick(.4, 1.25, own * 3.) + torn * .3));
    rim -= size * late * late * (.25 + torn * 1.1);
    float soft = max(fwidth(away), .012);

    float cover = smoothstep(soft, -soft, away - rim) * step(0., along);
    float cool = smoothstep(.55, 1.1, along);
    float middle = rim * (.8 - .22 * cool) - body * .22 * lick(.7, 1.4, own + .3) * open;
    float core = rim * (.62 - .5 * cool) - body * .3 * lick(.55, 1.7, own + .6) * open;
    vec3 paint = mix(_Outside.rgb, _Tip.rgb, cool);
    paint = mix(paint, _Inside.rgb, smoothstep(soft, -soft, away - middle));
    paint = mix(paint, _Core.rgb, smoothstep(soft, -soft, away - core));
    cover *= 1. - between * mix(.62, .25, smoothstep(soft, -soft, away - core));
    float halo = max(1. - away / size, 0.) * smoothstep(.5, .8, along) * smoothstep(1.14, .8, along);
    color = vec4(paint * cover + _Halo.rgb * (halo * halo * _Halo.a * (1. - cover)), cover);
}
#endif
