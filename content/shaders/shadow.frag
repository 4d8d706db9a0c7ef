#version 330
out vec4 result;

void main()
{
    float depth = gl_FragCoord.z;
    result = vec4(depth, depth * depth, 0.0, 1.0);
}
