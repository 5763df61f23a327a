// The ground keeps its own colour, only darker.
in vec2 at;
uniform float alpha;
out vec4 color;

void main()
{
    float k = max(0., 1. - dot(at, at)) * alpha;
    color = vec4(vec3(.30, .26, .20) * k * (2. - k), 0);
}
