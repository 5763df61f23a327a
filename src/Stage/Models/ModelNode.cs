namespace Zidaz;

/// <summary>Node of a model's hierarchy. Parents are stored before their children.</summary>
/// <param name="Parent">Index of the parent node, or -1 for a root.</param>
/// <param name="Mesh">Index of the mesh, or -1 for none.</param>
/// <param name="Materials">Names of the materials, one for each submesh.</param>
public sealed record ModelNode(
    string Name,
    int Parent,
    Vector3 Position,
    Quaternion Rotation,
    Vector3 Scale,
    int Mesh,
    string[] Materials
)
{
    internal static ModelNode Read(BinaryReader reader) =>
        new(
            reader.ReadString(),
            reader.ReadInt32(),
            ReadVector(reader),
            new Quaternion(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()),
            ReadVector(reader),
            reader.ReadInt32(),
            ModelFile.ReadStrings(reader)
        );

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.Write(Parent);
        Write(writer, Position);
        foreach (var part in new[] { Rotation.X, Rotation.Y, Rotation.Z, Rotation.W })
            writer.Write(part);
        Write(writer, Scale);
        writer.Write(Mesh);
        ModelFile.WriteStrings(writer, Materials);
    }

    private static Vector3 ReadVector(BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    private static void Write(BinaryWriter writer, Vector3 vector)
    {
        writer.Write(vector.X);
        writer.Write(vector.Y);
        writer.Write(vector.Z);
    }
}
