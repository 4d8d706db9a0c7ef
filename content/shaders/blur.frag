#version 330
out vec4 result;
uniform sampler2D texture0;
// x, y: one pixel along the blur, the other one 0.
uniform vec4 parameters;

float at(int steps)
{
    ivec2 place = ivec2(gl_FragCoord.xy) + ivec2(parameters.xy) * steps;
    return texelFetch(texture0, clamp(place, ivec2(0), textureSize(texture0, 0) - 1), 0).r;
}

void main()
{
    result = vec4(at(0) * BlurMiddle + (at(-1) + at(1)) * BlurNear + (at(-2) + at(2)) * BlurFar);
}
