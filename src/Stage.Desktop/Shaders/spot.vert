// A soft spot on the ground: four corners from their numbers, drawn as a strip.
uniform mat4 view, model;               // model: half width, turn to the ground, place a finger above it
out vec2 at;

void main()
{
    at = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2. - 1.;
    gl_Position = view * model * vec4(at.x, 0, at.y, 1);
}
