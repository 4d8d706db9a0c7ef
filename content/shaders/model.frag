#version 330
in vec3 color;
in vec3 around;
in vec3 extra;
in vec3 share;
// And how wide the line around the model is, in sixteenths of 16 pixels.
in vec4 shadowPlace;
in vec4 flash;
#ifdef SHINES
in vec3 place;
in vec3 normal;
uniform vec3 eye;
uniform vec3 sunDirection;
uniform float time;
#endif
#ifdef FADES
in float opacity;
#endif
layout(location = 0) out vec4 result;
layout(location = 1) out vec4 line;

uniform sampler2D shadows;
// Its light, and how dark shadows are.
uniform vec4 sun;

// The part of the sun's light that gets here: 0 in full shadow.
float lit()
{
    // Outside the map all lies in the light.
    vec2 rim = 1.0 - smoothstep(0.47, 0.5, abs(shadowPlace.xy - 0.5));
    vec2 depth = texture(shadows, shadowPlace.xy).rg;
    float behind = max(shadowPlace.z - depth.x, 0.0);
    float spread = max(depth.y - depth.x * depth.x, 0.000006);
    float likely = spread / (spread + behind * behind);
    return mix(1.0, smoothstep(0.25, 1.0, likely), rim.x * rim.y);
}

void main()
{
#ifdef FADES
    // See-through models let every second pixel, or more, through.
    ivec2 cell = ivec2(gl_FragCoord.xy) & 3;
    int order[16] = int[16](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5);
    if (opacity < (float(order[cell.y * 4 + cell.x]) + 0.5) / 16.0) discard;
#endif
    float direct = share.x * mix(1.0, lit(), sun.a);
    vec3 paint = color;
#ifdef SHINES
    // Only water shines as much: foam runs over it.
    if (share.z > 1.5)
    {
        vec2 at = place.xz * 1.3;
        float wave = sin(at.x * 2.1 + time * 0.9 + sin(at.y * 1.7 + time * 0.6)) + sin(at.y * 2.9 - time * 0.8 + sin(at.x * 1.3));
        paint = mix(paint, vec3(0.75, 0.95, 1.0), smoothstep(1.15, 1.5, wave) * 0.55);
    }
#endif
    vec3 seen = paint * (sun.rgb * direct + around) + extra;
#ifdef SHINES
    vec3 middle = normalize(normalize(eye - place) - sunDirection);
    float spot = max(dot(normalize(normal), middle), 0.0);
    spot = pow(spot, 12.0 + 48.0 * share.z) * min(share.z, 1.0);
    seen += mix(vec3(1.0), paint * 2.0, step(0.9, share.z)) * spot * direct * 0.9;
#endif
    seen = mix(seen, paint * 1.35, share.y);
    // A deep shade of the paint draws softer lines than black.
    line = vec4(mix(color * 0.22 + vec3(0.07, 0.03, 0.12), flash.rgb, flash.a * 0.6), shadowPlace.w);
    result = vec4(mix(sqrt(clamp(seen, 0.0, 1.0)), flash.rgb, flash.a), 1.0);
}
