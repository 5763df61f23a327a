/*
 * Loads and saves packed models and builds object trees from them. Read checks the magic number
 * and then takes meshes, nodes and clips, each list preceded by its count; Write produces the same
 * sequence. The format has no field names or offsets, so each reading method must mirror its
 * writing counterpart step by step, including those in ModelNode. ToTemplate then resolves the
 * indices that link nodes to parents and meshes.
 */
namespace Zidaz;

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

/// <summary>
/// Binary format of 3D models, made for fast loading: the arrays are stored exactly as they are used in memory. A model
/// is converted to a template: nodes become objects, meshes become renderers, and clips are added to a clip player on
/// the root. Empty nodes serve as markers.
/// </summary>
public sealed class ModelFile
{
    /// <summary>Magic number with the format version. Change it with the format, so that all models are converted again.</summary>
    internal const uint MagicNumber = 0x354D445A; // "ZDM5"

    /// <summary>
    /// Other nodes refer to these by index, and ToTemplate needs each parent before its children.
    /// </summary>
    public List<ModelNode> Nodes { get; } = [];

    /// <summary>
    /// Nodes refer to these by index, so reordering them requires new values in ModelNode.Mesh.
    /// </summary>
    public List<Mesh> Meshes { get; } = [];

    /// <summary>
    /// The first clip becomes the player's default, so the order matters.
    /// </summary>
    public List<Clip> Clips { get; } = [];

    /// <summary>
    /// Parses a whole file from memory. The name is used only in the error for a wrong magic
    /// number; errors for damaged arrays don't contain it.
    /// </summary>
    public static ModelFile Read(string name, byte[] file)
    {
        using var reader = new BinaryReader(new MemoryStream(file), Encoding.UTF8);
        // The number is stored with its lowest byte first, so a file begins with the letters ZDM5.
        if (reader.ReadUInt32() != MagicNumber)
            throw new FormatException($"{name} isn't a packed model.");
        var model = new ModelFile();
        for (var count = reader.ReadInt32(); count > 0; count--)
            model.Meshes.Add(ReadMesh(reader));
        for (var count = reader.ReadInt32(); count > 0; count--)
            model.Nodes.Add(ModelNode.Read(reader));
        for (var count = reader.ReadInt32(); count > 0; count--)
            model.Clips.Add(ReadClip(reader));
        return model;
    }

    public void Write(Stream stream)
    {
        // The caller keeps ownership of the stream, which stays open after the writer is disposed.
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(MagicNumber);
        writer.Write(Meshes.Count);
        foreach (var mesh in Meshes)
            WriteMesh(writer, mesh);
        writer.Write(Nodes.Count);
        foreach (var node in Nodes)
            node.Write(writer);
        writer.Write(Clips.Count);
        foreach (var clip in Clips)
            WriteClip(writer, clip);
    }

    /// <summary>Creates a template (prefab) that code and scenes can copy.</summary>
    public Template ToTemplate(string name)
    {
        var objects = new SceneObject[Nodes.Count];
        // A single top node becomes the root itself. With several top nodes, or none at all, an
        // extra object is made to hold them, so there is a root even for an empty model.
        var root = Nodes.Count(node => node.Parent < 0) == 1 ? null : SceneObject.Dormant(name, rect: false);
        for (var i = 0; i < objects.Length; i++)
        {
            var node = Nodes[i];
            var o = objects[i] = SceneObject.Dormant(node.Name, rect: false);
            o.Transform.LocalPosition = node.Position;
            o.Transform.LocalRotation = node.Rotation;
            o.Transform.LocalScale = node.Scale;
            // The parent's object must already exist, which holds only because parents come first
            // in the list.
            if (node.Parent >= 0)
                o.Attach(objects[node.Parent], objects[node.Parent].ChildCount);
            else if (root is not null)
                o.Attach(root, root.ChildCount);
            else
                root = o;
        }
        // Renderers are added in a second pass, when the whole hierarchy is attached.
        for (var i = 0; i < objects.Length; i++)
            if (Nodes[i].Mesh >= 0)
                AddRenderer(objects[i], Meshes[Nodes[i].Mesh], Nodes[i].Materials);
        // Root is set by now: either it was created above, or the only top node took its place. In
        // the latter case the template's name replaces the node's own.
        root!.Name = name;
        if (Clips.Count > 0)
        {
            var player = (ClipPlayer)root.AddDormant(typeof(ClipPlayer));
            player.Clips = [.. Clips];
            player.Default = Clips[0];
        }
        return new Template { Name = name, Root = root };
    }

    private static void AddRenderer(SceneObject o, Mesh mesh, string[] materials)
    {
        // Bones alone decide the type: a mesh with at least one gets a skinned renderer, whatever
        // its weights are.
        var renderer = (Renderer)o.AddDormant(mesh.Bones.Length > 0 ? typeof(SkinnedRenderer) : typeof(MeshRenderer));
        if (renderer is SkinnedRenderer skinned)
            skinned.Mesh = mesh;
        else
            ((MeshRenderer)renderer).Mesh = mesh;
        // A material uses the shader that shares its name, or Diffuse if there is none, and keeps
        // its own name either way. Each renderer gets new instances, even if another one uses the
        // same names.
        renderer.SharedMaterials = Array.ConvertAll(materials, name => new Material(
            Shader.Find(name) ?? Shader.Find("Diffuse")!
        )
        {
            Name = name,
        });
    }

    /// <summary>
    /// Initializers run in the order they are written, so the order of these properties is the
    /// file's layout. Sorting them would break loading unless WriteMesh changes too.
    /// </summary>
    private static Mesh ReadMesh(BinaryReader reader) =>
        new()
        {
            Name = reader.ReadString(),
            Positions = ReadArray<Vector3>(reader),
            Normals = ReadArray<Vector3>(reader),
            Colors = ReadArray<Color32>(reader),
            TextureCoordinates = ReadArray<Vector2>(reader),
            Triangles = ReadArray<ushort>(reader),
            Parts = ReadArray<int>(reader),
            Weights = ReadArray<BoneWeight>(reader),
            RestInverses = ReadArray<Matrix4x4>(reader),
            Bones = ReadStrings(reader),
            Box = ReadArray<Bounds>(reader)[0],
        };

    private static void WriteMesh(BinaryWriter writer, Mesh mesh)
    {
        writer.Write(mesh.Name);
        WriteArray(writer, mesh.Positions);
        WriteArray(writer, mesh.Normals);
        WriteArray(writer, mesh.Colors);
        WriteArray(writer, mesh.TextureCoordinates);
        WriteArray(writer, mesh.Triangles);
        WriteArray(writer, mesh.Parts);
        WriteArray(writer, mesh.Weights);
        WriteArray(writer, mesh.RestInverses);
        WriteStrings(writer, mesh.Bones);
        // The box is stored as an array of one element, so that it can use the same raw copy;
        // ReadMesh takes element 0.
        WriteArray(writer, [mesh.Box]);
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so each track is read as path, property, times,
    /// values and steps, just as WriteClip stores it.
    /// </summary>
    private static Clip ReadClip(BinaryReader reader)
    {
        var clip = new Clip
        {
            Name = reader.ReadString(),
            Length = reader.ReadSingle(),
            Wrap = (WrapMode)reader.ReadByte(),
        };
        for (var count = reader.ReadInt32(); count > 0; count--)
            clip.Tracks.Add(
                new ClipTrack(
                    reader.ReadString(),
                    reader.ReadString(),
                    ReadArray<float>(reader),
                    ReadArray<float>(reader),
                    reader.ReadBoolean()
                )
            );
        return clip;
    }

    private static void WriteClip(BinaryWriter writer, Clip clip)
    {
        writer.Write(clip.Name);
        writer.Write(clip.Length);
        // The wrap mode takes a single byte, so its values must stay below 256.
        writer.Write((byte)clip.Wrap);
        writer.Write(clip.Tracks.Count);
        foreach (var track in clip.Tracks)
        {
            writer.Write(track.Path);
            writer.Write(track.Property);
            WriteArray(writer, track.Times);
            WriteArray(writer, track.Values);
            writer.Write(track.Steps);
        }
    }

    internal static string[] ReadStrings(BinaryReader reader)
    {
        // Even an empty text takes one byte for its length, so 1 is the smallest possible size of
        // an element.
        var texts = new string[ReadCount(reader, 1)];
        for (var i = 0; i < texts.Length; i++)
            texts[i] = reader.ReadString();
        return texts;
    }

    internal static void WriteStrings(BinaryWriter writer, string[] texts)
    {
        writer.Write(texts.Length);
        foreach (var text in texts)
            writer.Write(text);
    }

    /// <summary>Validates an array length, because a damaged file may claim more data than it contains.</summary>
    private static int ReadCount(BinaryReader reader, int size)
    {
        // Reading the count first moves the position past it, so only the data after it is
        // measured. With 100 bytes left and 12 for each Vector3, 100 / 12 = 8 elements fit and a
        // count of 9 is refused. Dividing avoids the overflow that count * size could cause, and
        // the check comes before any array is allocated.
        var count = reader.ReadInt32();
        return count >= 0 && count <= (reader.BaseStream.Length - reader.BaseStream.Position) / size
            ? count
            : throw new FormatException("it is cut short");
    }

    private static T[] ReadArray<T>(BinaryReader reader)
        where T : unmanaged
    {
        var array = new T[ReadCount(reader, Unsafe.SizeOf<T>())];
        // Fills the array's own memory from the stream without converting elements. This makes the
        // field order and padding of T part of the format. Bypassing the reader works because it
        // doesn't read ahead.
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(array.AsSpan()));
        return array;
    }

    private static void WriteArray<T>(BinaryWriter writer, T[] array)
        where T : unmanaged
    {
        // Stores the number of elements, not bytes; ReadArray multiplies by the size of T. The
        // span is then written without a length of its own.
        writer.Write(array.Length);
        writer.Write(MemoryMarshal.AsBytes(array.AsSpan()));
    }
}
