#version 330
in vec2 texCoord;
out vec4 result;
uniform sampler2D texture0;
// x, y: one pixel; z: whether the corners of the picture are dark.
uniform vec4 parameters;

// Single pixels cost a quarter of mixed ones, without a graphics card.
vec4 pixelAt(float right, float up)
{
#ifdef ENLARGED
    return texture(texture0, texCoord + vec2(right, up) * 0.5 * parameters.xy);
#else
    return texelFetch(texture0, clamp(ivec2(gl_FragCoord.xy) + ivec2(right, up), ivec2(0), textureSize(texture0, 0) - 1), 0);
#endif
}

float light(vec4 color)
{
    return dot(color.rgb, Brightness);
}

void main()
{
    vec2 off = texCoord - 0.5;
    float view = 1.0 - dot(off, off) * parameters.z * DarkCorners;
    vec4 here = pixelAt(0.0, 0.0);
#ifdef FLAT
    result = here * vec4(vec3(view), 1.0);
#else
    float middle = light(here);
    float upLeft = light(pixelAt(-1.0, 1.0)), upRight = light(pixelAt(1.0, 1.0));
    float downLeft = light(pixelAt(-1.0, -1.0)), downRight = light(pixelAt(1.0, -1.0));
    float darkest = min(middle, min(min(upLeft, upRight), min(downLeft, downRight)));
    float brightest = max(middle, max(max(upLeft, upRight), max(downLeft, downRight)));

    // Along the edge the light hardly changes: colours are mixed that way.
    vec2 along = vec2((downLeft + downRight) - (upLeft + upRight), (upRight + downRight) - (upLeft + downLeft));
    // Where both sides are alike, as on thin lines, there is no such way, and hardly anything is mixed.
    along /= max(min(abs(along.x), abs(along.y)), max(LeastSlope, LeastSlopeShare * (brightest - darkest)));
    along = clamp(along * 0.5, -MixReach, MixReach) * parameters.xy;
    vec4 mixed = 0.5 * (texture(texture0, texCoord - along) + texture(texture0, texCoord + along));
#ifdef ENLARGED
    mixed = mix(here, mixed, 0.5);
#endif
    result = (brightest - darkest < max(LeastContrast, brightest * LeastContrastShare) ? here : mixed) * vec4(vec3(view), 1.0);
#endif
}
