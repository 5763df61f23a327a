// Full-screen triangle without vertex buffers, calculated from the vertex index. BEHIND: at the far plane, so that it only appears where nothing else was drawn.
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
