namespace Zidaz.Content;

using SharpGLTF.Schema2;

/// <summary>
/// Packs a .glb file. Its front looks along +Z with the left hand at +X; mirroring x makes the front the stage's forward axis.
/// </summary>
public static class ModelPacker
{
    public static ModelFile Pack(Stream glb)
    {
        var source = ModelRoot.ReadGLB(glb);
        var model = new ModelFile();
        var indexes = new Dictionary<Node, int>();
        foreach (var node in source.DefaultScene.VisualChildren) AddNode(model, indexes, node, -1);
        foreach (var animation in source.LogicalAnimations) model.Clips.Add(ReadClip(animation, indexes));
        return model;
    }

    private static void AddNode(ModelFile model, Dictionary<Node, int> indexes, Node node, int parent)
    {
        var place = node.LocalTransform.GetDecomposed();
        var index = indexes[node] = model.Nodes.Count;
        // The place of a skinned mesh's own node means nothing: its bones carry it.
        var isSkinned = node.Skin != null;
        var primitives = node.Mesh?.Primitives ?? [];
        var whole = primitives.Count == 1 ? AddMesh(model, primitives[0], node.Skin) : -1;
        model.Nodes.Add(new ModelNode(node.Name ?? "", parent, isSkinned ? Vector3.Zero : Mirror(place.Translation), isSkinned ? Quaternion.Identity : Mirror(place.Rotation),
            isSkinned ? Vector3.One : place.Scale, whole, whole < 0 ? "" : NameOf(primitives[0])));
        if (whole < 0)
            foreach (var primitive in primitives)
                model.Nodes.Add(new ModelNode(NameOf(primitive), index, Vector3.Zero, Quaternion.Identity, Vector3.One, AddMesh(model, primitive, node.Skin), NameOf(primitive)));
        foreach (var child in node.VisualChildren) AddNode(model, indexes, child, index);
    }

    private static string NameOf(MeshPrimitive primitive) => primitive.Material?.Name ?? "material";

    private static int AddMesh(ModelFile model, MeshPrimitive primitive, Skin? skin)
    {
        var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array().Select(Mirror).ToArray();
        var mesh = new Zidaz.Mesh
        {
            Name = primitive.LogicalParent.Name ?? "",
            Positions = positions,
            Normals = [.. primitive.GetVertexAccessor("NORMAL")?.AsVector3Array().Select(Mirror) ?? []],
            Colors = [.. primitive.GetVertexAccessor("COLOR_0")?.AsColorArray(1).Select(c => (Color32)new Zidaz.Color(Shown(c.X), Shown(c.Y), Shown(c.Z), c.W)) ?? positions.Select(_ => new Color32(255, 255, 255))],
            // Texture rows count upwards here, downwards in the file.
            TextureCoordinates = [.. primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array().Select(uv => new Vector2(uv.X, 1 - uv.Y)) ?? []],
            Triangles = [.. primitive.GetTriangleIndices().SelectMany(t => new[] { (ushort)t.A, (ushort)t.C, (ushort)t.B })],
            Box = BoxOf(positions),
        };
        if (skin != null && primitive.GetVertexAccessor("JOINTS_0") is { } joints)
        {
            var weights = primitive.GetVertexAccessor("WEIGHTS_0").AsVector4Array();
            mesh.Weights = [.. joints.AsVector4Array().Select((joint, i) => Weigh(joint, weights[i]))];
            mesh.Bones = [.. Enumerable.Range(0, skin.JointsCount).Select(i => skin.GetJoint(i).Joint.Name)];
            mesh.RestInverses = [.. Enumerable.Range(0, skin.JointsCount).Select(i => Mirror(skin.GetJoint(i).InverseBindMatrix))];
        }
        model.Meshes.Add(mesh);
        return model.Meshes.Count - 1;
    }

    private static BoneWeight Weigh(Vector4 joints, Vector4 weights)
    {
        weights *= 255 / Math.Max(weights.X + weights.Y + weights.Z + weights.W, 1e-6f);
        var (b, c, d) = ((byte)MathF.Round(weights.Y), (byte)MathF.Round(weights.Z), (byte)MathF.Round(weights.W));
        // The strongest takes what rounding leaves, so that all add up.
        return new BoneWeight((byte)joints.X, (byte)joints.Y, (byte)joints.Z, (byte)joints.W, (byte)Math.Clamp(255 - b - c - d, 0, 255), b, c, d);
    }

    private static Clip ReadClip(Animation animation, Dictionary<Node, int> indexes)
    {
        var clip = new Clip { Name = animation.Name, Length = animation.Duration };
        foreach (var channel in animation.Channels)
        {
            if (!indexes.ContainsKey(channel.TargetNode) || channel.TargetNode.Skin != null) continue;
            var path = PathOf(channel.TargetNode);
            if (channel.GetTranslationSampler() is { } moves) clip.Tracks.Add(Track(path, "at", moves.GetLinearKeys(), v => Mirror(v) is var m ? [m.X, m.Y, m.Z] : []));
            if (channel.GetRotationSampler() is { } turns) clip.Tracks.Add(Track(path, "turn", turns.GetLinearKeys(), q => Mirror(q) is var m ? [m.X, m.Y, m.Z, m.W] : []));
            if (channel.GetScaleSampler() is { } sizes) clip.Tracks.Add(Track(path, "size", sizes.GetLinearKeys(), v => [v.X, v.Y, v.Z]));
        }
        return clip;
    }

    private static ClipTrack Track<T>(string path, string property, IEnumerable<(float Key, T Value)> keys, Func<T, float[]> numbers)
    {
        var list = keys.ToList();
        return new ClipTrack(path, property, [.. list.Select(key => key.Key)], [.. list.SelectMany(key => numbers(key.Value))]);
    }

    /// <summary>Below the template's root: a single root node is that root itself.</summary>
    private static string PathOf(Node node)
    {
        var names = new List<string>();
        for (var n = node; n != null; n = n.VisualParent) names.Insert(0, n.Name);
        if (node.LogicalParent.DefaultScene.VisualChildren.Count() == 1) names.RemoveAt(0);
        return string.Join('/', names);
    }

    /// <summary>The file has linear light; as it stands on the screen, a byte is fine enough for dark colours, too.</summary>
    private static float Shown(float linear) => linear <= .0031308f ? linear * 12.92f : 1.055f * MathF.Pow(linear, 1 / 2.4f) - .055f;

    private static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);

    private static Quaternion Mirror(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    private static Matrix4x4 Mirror(Matrix4x4 m)
    {
        var mirror = Matrix4x4.CreateScale(-1, 1, 1);
        return mirror * m * mirror;
    }

    private static Bounds BoxOf(Vector3[] positions)
    {
        if (positions.Length == 0) return default;
        var (min, max) = (positions[0], positions[0]);
        foreach (var position in positions) (min, max) = (Vector3.Min(min, position), Vector3.Max(max, position));
        return Bounds.FromCorners(min, max);
    }
}
