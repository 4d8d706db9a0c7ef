#version 330
in vec2 texCoord;
out vec4 result;
uniform sampler2D texture0;
// x, y: one pixel along the blur.
uniform vec4 parameters;

float at(float steps)
{
    return texture(texture0, texCoord + parameters.xy * steps).r;
}

void main()
{
    result = vec4(at(0.0) * 0.36 + (at(-1.0) + at(1.0)) * 0.1 + (at(-2.0) + at(2.0)) * 0.22);
}
