// Blob shadow on the ground: a quad as a triangle strip, calculated from the vertex index.
uniform mat4 view, model;               // model: radius, rotation to the ground, position slightly above it
out vec2 at;

void main()
{
    at = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2. - 1.;
    gl_Position = view * model * vec4(at.x, 0, at.y, 1);
}
