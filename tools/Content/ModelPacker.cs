namespace Zidaz.Content;

using SharpGLTF.Schema2;

/// <summary>
/// Converts glTF models (.glb files) to the engine's format. They face +Z with their left hand at +X; mirroring the x axis turns +Z into
/// the engine's forward axis.
/// </summary>
public static class ModelPacker
{
    public static byte[] Pack(byte[] glb)
    {
        using var packed = new MemoryStream();
        Pack(new MemoryStream(glb)).Write(packed);
        return packed.ToArray();
    }

    public static ModelFile Pack(Stream glb)
    {
        var source = ModelRoot.ReadGLB(glb);
        var model = new ModelFile();
        var indexes = new Dictionary<Node, int>();
        foreach (var node in source.DefaultScene.VisualChildren)
            AddNode(model, indexes, node, -1);
        foreach (var animation in source.LogicalAnimations)
            model.Clips.Add(ReadClip(animation, indexes));
        return model;
    }

    private static void AddNode(ModelFile model, Dictionary<Node, int> indexes, Node node, int parent)
    {
        var place = node.LocalTransform.GetDecomposed();
        var index = indexes[node] = model.Nodes.Count;
        // Ignore the transform of a skinned mesh's node, since only the bones position it.
        var isSkinned = node.Skin != null;
        var primitives = node.Mesh?.Primitives ?? [];
        model.Nodes.Add(
            new ModelNode(
                node.Name ?? "",
                parent,
                isSkinned ? Vector3.Zero : Mirror(place.Translation),
                isSkinned ? Quaternion.Identity : Mirror(place.Rotation),
                isSkinned ? Vector3.One : place.Scale,
                primitives.Count > 0 ? AddMesh(model, primitives, node.Skin) : -1,
                [.. primitives.Select(part => part.Material?.Name ?? "material")]
            )
        );
        foreach (var child in node.VisualChildren)
            AddNode(model, indexes, child, index);
    }

    /// <summary>Adds one mesh with a submesh for each material.</summary>
    private static int AddMesh(ModelFile model, IReadOnlyList<MeshPrimitive> primitives, Skin? skin)
    {
        var mesh = new Zidaz.Mesh { Name = primitives[0].LogicalParent.Name ?? "" };
        var begins = new Dictionary<Accessor, int>();
        var triangles = new List<ushort>();
        var parts = new List<int>();
        foreach (var primitive in primitives)
        {
            // Submeshes often share their vertices.
            var corners = primitive.GetVertexAccessor("POSITION");
            if (!begins.TryGetValue(corners, out var first))
            {
                first = begins[corners] = mesh.Positions.Length;
                AddCorners(mesh, primitive, skin);
            }
            // Vertex indices have 16 bits.
            if (mesh.Positions.Length > ushort.MaxValue + 1)
                throw new FormatException($"{mesh.Name} has more than {ushort.MaxValue + 1} corners");
            parts.Add(triangles.Count);
            triangles.AddRange(
                primitive
                    .GetTriangleIndices()
                    .SelectMany(t => new[] { (ushort)(t.A + first), (ushort)(t.C + first), (ushort)(t.B + first) })
            );
        }
        mesh.Triangles = [.. triangles];
        if (parts.Count > 1)
            mesh.Parts = [.. parts];
        mesh.Box = BoxOf(mesh.Positions);
        if (mesh.Weights.Length > 0)
        {
            mesh.Bones = [.. Enumerable.Range(0, skin!.JointsCount).Select(i => skin.GetJoint(i).Joint.Name)];
            mesh.RestInverses =
            [
                .. Enumerable.Range(0, skin.JointsCount).Select(i => Mirror(skin.GetJoint(i).InverseBindMatrix)),
            ];
        }
        MeshSubdivision.LiftDetails(mesh);
        model.Meshes.Add(mesh);
        return model.Meshes.Count - 1;
    }

    private static void AddCorners(Zidaz.Mesh mesh, MeshPrimitive primitive, Skin? skin)
    {
        var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array().Select(Mirror).ToArray();
        mesh.Positions = [.. mesh.Positions, .. positions];
        mesh.Normals =
        [
            .. mesh.Normals,
            .. primitive.GetVertexAccessor("NORMAL")?.AsVector3Array().Select(Mirror) ?? [],
        ];
        mesh.Colors =
        [
            .. mesh.Colors,
            .. primitive
                .GetVertexAccessor("COLOR_0")
                ?.AsColorArray(1)
                .Select(c => (Color32)new Zidaz.Color(Shown(c.X), Shown(c.Y), Shown(c.Z), c.W))
                ?? positions.Select(_ => new Color32(255, 255, 255)),
        ];
        // Texture coordinates count upwards in the engine, but downwards in the file.
        mesh.TextureCoordinates =
        [
            .. mesh.TextureCoordinates,
            .. primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array().Select(uv => new Vector2(uv.X, 1 - uv.Y))
                ?? [],
        ];
        if (skin == null || primitive.GetVertexAccessor("JOINTS_0") is not { } joints)
            return;
        var weights = primitive.GetVertexAccessor("WEIGHTS_0").AsVector4Array();
        mesh.Weights = [.. mesh.Weights, .. joints.AsVector4Array().Select((joint, i) => Weigh(joint, weights[i]))];
    }

    private static BoneWeight Weigh(Vector4 joints, Vector4 weights)
    {
        weights *= 255 / Math.Max(weights.X + weights.Y + weights.Z + weights.W, 1e-6f);
        var b = (byte)MathF.Round(weights.Y);
        var c = (byte)MathF.Round(weights.Z);
        var d = (byte)MathF.Round(weights.W);
        // The first and strongest weight absorbs rounding errors, so that the sum is always 255.
        return new BoneWeight(
            (byte)joints.X,
            (byte)joints.Y,
            (byte)joints.Z,
            (byte)joints.W,
            (byte)Math.Clamp(255 - b - c - d, 0, 255),
            b,
            c,
            d
        );
    }

    private static Clip ReadClip(Animation animation, Dictionary<Node, int> indexes)
    {
        var clip = new Clip { Name = animation.Name, Length = animation.Duration };
        foreach (var channel in animation.Channels)
        {
            if (!indexes.ContainsKey(channel.TargetNode) || channel.TargetNode.Skin != null)
                continue;
            var path = PathOf(channel.TargetNode);
            if (channel.GetTranslationSampler() is { } moves)
                clip.Tracks.Add(
                    Track(path, "at", moves.GetLinearKeys(), v => Mirror(v) is var m ? [m.X, m.Y, m.Z] : []) with
                    {
                        Steps = moves.InterpolationMode == AnimationInterpolationMode.STEP,
                    }
                );
            if (channel.GetRotationSampler() is { } turns)
                clip.Tracks.Add(
                    Track(path, "turn", turns.GetLinearKeys(), q => Mirror(q) is var m ? [m.X, m.Y, m.Z, m.W] : [])
                );
            if (channel.GetScaleSampler() is { } sizes)
                clip.Tracks.Add(Track(path, "size", sizes.GetLinearKeys(), v => [v.X, v.Y, v.Z]));
        }
        return clip;
    }

    private static ClipTrack Track<T>(
        string path,
        string property,
        IEnumerable<(float Key, T Value)> keys,
        Func<T, float[]> numbers
    )
    {
        var list = keys.ToList();
        return new ClipTrack(
            path,
            property,
            [.. list.Select(key => key.Key)],
            [.. list.SelectMany(key => numbers(key.Value))]
        );
    }

    /// <summary>Returns a node's path below the root of the template. A single root node becomes that root itself.</summary>
    private static string PathOf(Node node)
    {
        var names = new List<string>();
        for (var n = node; n != null; n = n.VisualParent)
            names.Insert(0, n.Name);
        if (node.LogicalParent.DefaultScene.VisualChildren.Count() == 1)
            names.RemoveAt(0);
        return string.Join('/', names);
    }

    /// <summary>Converts a linear color value to sRGB, whose 8 bits are precise enough for dark colors, too.</summary>
    private static float Shown(float linear) =>
        linear <= .0031308f ? linear * 12.92f : 1.055f * MathF.Pow(linear, 1 / 2.4f) - .055f;

    private static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);

    private static Quaternion Mirror(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    private static Matrix4x4 Mirror(Matrix4x4 m)
    {
        var mirror = Matrix4x4.CreateScale(-1, 1, 1);
        return mirror * m * mirror;
    }

    private static Bounds BoxOf(Vector3[] positions)
    {
        if (positions.Length == 0)
            return default;
        var min = positions[0];
        var max = positions[0];
        foreach (var position in positions)
        {
            min = Vector3.Min(min, position);
            max = Vector3.Max(max, position);
        }
        return Bounds.FromCorners(min, max);
    }
}
