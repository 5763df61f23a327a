// A triangle over the whole picture: no buffers, three corners from their numbers. BEHIND: only where nothing else stands.
out vec2 uv;

void main()
{
    uv = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
#ifdef BEHIND
    gl_Position = vec4(uv * 2. - 1., 1, 1);
#else
    gl_Position = vec4(uv * 2. - 1., 0, 1);
#endif
}
