#version 330
in vec3 line;
out vec4 result;

void main()
{
    result = vec4(line, 1.0);
}
