// A tongue of fire along y, painted on a strip that faces the camera: white at its foot, then yellow, orange and dark red where it tears. Its
// light adds up around it. The object's x scale is its width in metres, the y scale its length.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
uniform vec4 _CameraPosition;
uniform vec4 _Time;
uniform float _Flow = 2.4;      // metres in a second
uniform float _Belly = .3;      // where it is widest, as a share of its length
uniform float _Glow = .4;
uniform float _Root = 0;        // how dark it is where it comes out of what burns
uniform float _Pull = 0;       // how much nearer it counts as, so that nothing cuts it along a straight line; as a share of its length
uniform float _Uneven = 0;      // how much the sizes, shapes and tones of fires at different places differ

varying vec2 where;            // metres across and along
varying float along;
varying float size;
varying float own;              // tells neighbours apart

#ifdef VERTEX
void main() {
    const float RIM = .8;       // room for tips and light, as a share of the width
    mat3x4 at = placement();
    vec3 foot = vec4(0, 0, 0, 1) * at, axis = vec4(0, 1, 0, 0) * at;
    size = length(vec4(1, 0, 0, 0) * at);
    along = vertexPosition.y * 1.2 - .06;
    own = dot(foot, vec3(.37, .21, .53));
    vec2 chance = 1. + _Uneven * (fract(own * vec2(13.7, 7.9)) * 2. - 1.);
    size *= chance.x;
    axis *= chance.y;

    vec3 world = foot + axis * along;
    vec3 across = normalize(cross(axis, _CameraPosition.xyz - world));
    float swing = sin(along * 5. - _Time.x * _Flow * 1.3 + own * 9.) * .12 * size * along;
    world += across * (vertexPosition.x * size * (.5 + RIM) + swing);
    where = vec2(vertexPosition.x * size * (.5 + RIM), along * length(axis));
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 nearer = _ViewProjection * vec4(world + normalize(_CameraPosition.xyz - world) * (_Pull * length(axis)), 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec2 grain = where / size * vec2(2.6, 1.5) + vec2(own * 31., -_Time.x * _Flow / size * 1.5);
    float torn = blot(grain) * .62 + blot(grain * 2.3 + 5.) * .38 - .5;
    vec3 kind = _Uneven * (fract(own * vec3(5.3, 3.1, 17.3)) * 2. - 1.);
    float belly = _Belly * (1. + 1.5 * kind.x), beyond = max(along - belly, 0.) / (1. - belly);
    float width = size * .5 * mix(.24, 1., smoothstep(0., belly, along)) * max(1. - .75 * beyond * beyond, .1);
    float middle = 1. - abs(where.x) / width;

    // Half of them have two tips.
    float cleft = step(.5, fract(own * 11.3)) * _Uneven * 5.;
    middle -= cleft * smoothstep(.25, .75, along) * max(1. - abs(where.x + kind.x * .3 * width) / (width * .45), 0.);
    float heat = middle + torn * (2.2 + 2. * kind.y) * smoothstep(0., .5, along) - beyond * beyond * 1.1 - step(along, 0.) * 2.;
    // Pieces that come loose at the tip look like drops.
    heat -= 1.4 * _Uneven * smoothstep(.62, .95, along);
    float cover = smoothstep(0., .16, heat);

    heat -= along * .75 + kind.z * .6;
    vec3 fire = mix(vec3(.60, .13, .05), vec3(.96, .38, .07), smoothstep(-.62, -.38, heat));
    fire = mix(fire, vec3(1., .70, .18), smoothstep(-.12, .06, heat));
    fire = mix(fire, vec3(1., .96, .72), smoothstep(.26, .5, heat));
    fire = mix(fire, vec3(.52, .12, .04), _Root * smoothstep(.2, .02, along + torn * .12));
    float halo = max(1. - abs(where.x) / (size * 1.3), 0.) * smoothstep(-.06, .3, along) * smoothstep(1.14, .7, along);
    color = vec4(fire * cover + vec3(1., .42, .10) * (halo * halo * _Glow * (1. - cover)), cover);
}
#endif
