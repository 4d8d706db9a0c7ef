#version 330
// What the surface looks like in the shadow, and what the sun adds.
in vec3 shaded;
in vec3 sunlit;
in vec3 shadowPlace;
flat in vec4 flash;
// How wide the line around the model is, in sixteenths of 16 pixels.
flat in float line;
#ifdef SHINES
in vec3 color;
in vec3 place;
in vec3 normal;
in vec2 share;
uniform vec3 eye;
uniform vec3 sunDirection;
uniform vec4 sun;
uniform float time;
#endif
#ifdef FADES
flat in float opacity;
#endif
layout(location = 0) out vec4 result;
layout(location = 1) out vec4 around;

uniform sampler2D shadows;

void main()
{
#ifdef FADES
    // See-through models let every second pixel, or more, through.
    ivec2 cell = ivec2(gl_FragCoord.xy) & 3;
    int order[16] = int[16](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5);
    if (opacity < (float(order[cell.y * 4 + cell.x]) + 0.5) / 16.0) discard;
#endif
    // The part of the sun's light that gets here; ground below the map's lowest counts as the lowest.
    float lit = texture(shadows, shadowPlace.xy).r * exp2(125.0 * (1.0 - min(shadowPlace.z, 1.0)));
    lit = smoothstep(0.25, 1.0, lit);
    vec3 seen = shaded + sunlit * lit;
#ifdef SHINES
    float direct = share.x * (1.0 - sun.a + sun.a * lit);
    vec3 paint = color;
    // Only water shines as much: foam runs over it.
    if (share.y > 1.5)
    {
        vec2 at = place.xz * 1.3;
        float wave = sin(at.x * 2.1 + time * 0.9 + sin(at.y * 1.7 + time * 0.6)) + sin(at.y * 2.9 - time * 0.8 + sin(at.x * 1.3));
        vec3 foam = (vec3(0.75, 0.95, 1.0) - paint) * smoothstep(1.15, 1.5, wave) * 0.55;
        paint += foam;
        seen += foam * (sun.rgb * direct + 0.4);
    }
    vec3 middle = normalize(normalize(eye - place) - sunDirection);
    float spot = max(dot(normalize(normal), middle), 0.0);
    spot = pow(spot, 12.0 + 48.0 * share.y) * min(share.y, 1.0);
    seen += mix(vec3(1.0), paint * 2.0, step(0.9, share.y)) * spot * direct * 0.9;
#endif
    // A deep shade of the paint draws softer lines than black.
    around = vec4(mix((shaded + sunlit) * 0.17 + vec3(0.07, 0.03, 0.12), flash.rgb, flash.a * 0.6), line);
    result = vec4(mix(sqrt(clamp(seen, 0.0, 1.0)), flash.rgb, flash.a), 1.0);
}
