#version 330
in vec3 vertexPosition;
// Where the surface faces.
in vec4 vertexNormal;
// The paint, and how much light gets here.
in vec4 vertexColor;
// The part, and how much it shines, glows and ripples.
in vec4 vertexTangent;

// Four rows a model: tint, flash, rim, line; then four a part: where it is, and its tint.
uniform sampler2D rows;
uniform mat4 toClip;
// First row, rows a model, and the texture's width as a power of two: dividing by any other would take most of the time.
uniform vec3 span;

#ifndef CASTS
// The size of a pixel at a distance of 1.
uniform float pixel;
uniform mat4 toShadow;
uniform vec3 eye;
uniform vec3 sunDirection;
// Its light, and how dark shadows are.
uniform vec4 sun;
uniform vec3 sky;
uniform vec3 ground;

// What the surface looks like in the shadow, and what the sun adds.
out vec3 shaded;
out vec3 sunlit;
out vec3 shadowPlace;
// Of the line around the model: its width in sixteenths of 16 pixels, and its light.
out vec2 line;
#ifdef SHINES
out vec3 color;
out vec3 normal;
// Between the ways to the eye and to the sun.
out vec3 halfway;
// How much the sun and the shine count here.
out vec2 share;
#endif
#ifdef RIPPLES
out vec2 place;
#endif
#ifdef FADES
flat out float opacity;
#endif
#endif

vec4 row(int index)
{
    int power = int(span.z);
    return texelFetch(rows, ivec2(index & ((1 << power) - 1), index >> power), 0);
}

void main()
{
    int first = int(span.x) + gl_InstanceID * int(span.y);
    int part = first + 4 + int(vertexTangent.x + 0.5) * 4;
    vec4 x = row(part), y = row(part + 1), z = row(part + 2);
    vec4 own = vec4(vertexPosition, 1.0);
    vec3 at = vec3(dot(x, own), dot(y, own), dot(z, own));
    vec4 tint = row(first);
#ifdef CASTS
    // Half gone, a model throws no shadow any more.
    gl_Position = tint.a < 0.5 ? vec4(2.0, 2.0, 2.0, 1.0) : toClip * vec4(at, 1.0);
    gl_Position.z = clamp(gl_Position.z, -1.0, 1.0);
#else
    // Right for stretched parts too: the rows of the inverse, without its size.
    vec3 n = vec3(dot(cross(y.xyz, z.xyz), vertexNormal.xyz), dot(cross(z.xyz, x.xyz), vertexNormal.xyz), dot(cross(x.xyz, y.xyz), vertexNormal.xyz));
    if (dot(x.xyz, cross(y.xyz, z.xyz)) < 0.0) n = -n;
    n /= max(length(n), 1e-9);
    vec4 rim = row(first + 2);
    float open = vertexColor.a;
    float glow = vertexTangent.z / 255.0;
    vec3 paint = vertexColor.rgb * vertexColor.rgb * tint.rgb * row(part + 3).rgb;
    // Light creeps a little around edges, as on soft toys.
    float direct = clamp(-dot(n, sunDirection) * (1.0 - SunCreep) + SunCreep, 0.0, 1.0);
    vec3 hemisphere = mix(ground, sky, n.y * 0.5 + 0.5);
    // Where little light gets in, colours grow deep instead of grey.
    vec3 around = hemisphere * mix(CornerLight, 1.0, open) * open + paint * (1.0 - open) * CornerColor;
    vec3 toEye = normalize(eye - at);
    // What looks straight into the eye may come out a little above 1, and less than 0 has no root.
    float edge = 1.0 - clamp(dot(n, toEye), 0.0, 1.0);
    vec3 extra = hemisphere * edge * edge * edge * EdgeLight * open * mix(EdgeLightAside, 1.0, max(n.y, 0.0)) + rim.rgb * rim.a * edge * sqrt(edge);
    sunlit = paint * sun.rgb * direct * (1.0 - glow);
    shaded = mix(paint * around + extra, paint * GlowLight, glow) + sunlit * (1.0 - sun.a);
    vec4 flash = row(first + 1);
    shaded = mix(shaded, flash.rgb * flash.rgb, flash.a);
    sunlit *= sun.a * (1.0 - flash.a);
    shadowPlace = (toShadow * vec4(at + n * ShadowLift, 1.0)).xyz * 0.5 + 0.5;
    // What lies below the map lies in the same light as its ground.
    shadowPlace.z = max(ShadowPower * (1.0 - shadowPlace.z), 0.0);
#ifdef SHINES
    color = paint;
    normal = n;
    halfway = normalize(toEye - sunDirection);
    share = vec2(direct * (1.0 - flash.a), vertexTangent.w > 100.0 ? 2.0 : vertexTangent.y / 255.0);
#endif
#ifdef RIPPLES
    place = at.xz;
#endif
#ifdef FADES
    opacity = tint.a;
#endif
    gl_Position = toClip * vec4(at, 1.0);
    // Thinner lines would break up.
    float width = row(first + 3).x;
    line.x = width == 0.0 || tint.a < 0.99 ? 0.0 : max(ThinnestLine, width / (pixel * gl_Position.w)) / 16.0;
    line.y = mix(LineShade, FlashedLineShade, flash.a);
#endif
}
