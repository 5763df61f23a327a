// Blob shadow: darkens the ground without changing its hue.
in vec2 at;
uniform float alpha;
out vec4 color;

void main()
{
    float k = max(0., 1. - dot(at, at)) * alpha;
    color = vec4(vec3(.30, .26, .20) * k * (2. - k), 0);
}
