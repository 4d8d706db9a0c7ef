#version 330
in vec2 texCoord;
out vec4 result;
uniform sampler2D texture0;
// x, y: one pixel along the blur.
uniform vec4 parameters;

void main()
{
    vec2 step_ = parameters.xy;
    result = texture(texture0, texCoord) * 0.294
        + (texture(texture0, texCoord + step_ * 1.4) + texture(texture0, texCoord - step_ * 1.4)) * 0.236
        + (texture(texture0, texCoord + step_ * 3.3) + texture(texture0, texCoord - step_ * 3.3)) * 0.117;
}
