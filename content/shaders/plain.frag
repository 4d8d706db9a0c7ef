vec4 paint(vec4 seen)
{
    return seen;
}
