namespace Zidaz.Tests;

using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

/// <summary>
/// The folders of the game stand on each other in this order: each sees its own row and those before it. All others are features,
/// which see these rows but not each other.
/// </summary>
public class LayersTests
{
    private static readonly string[][] Layers =
    [
        ["Foundation", "Tween"],
        // Downloads drive the load screen, screens hear touches and play sounds, and sounds are downloaded.
        ["Audio", "Input", "Resource", "Service", "UI"],
        ["Scene"],
        // Signing in fetches all that belongs to a child, and signing out forgets it.
        ["Account", "Achievement", "App", "Avatar", "Item", "Learning", "Map", "Media", "Pet"],
    ];

    [Test]
    public void FoldersSeeOnlyWhatTheyStandOn()
    {
        var project = ContentFolder.FindProject()!;
        var files = Directory.GetFiles(Path.Combine(project, "src/Game"), "*.cs", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(project, file).Replace('\\', '/'))
            .Where(file => !file.Contains("/obj/") && !file.EndsWith("Tests.cs", StringComparison.Ordinal))
            .Select(file => (Name: file, Folder: file.Split('/')[2], Code: CSharpSyntaxTree.ParseText(File.ReadAllText(Path.Combine(project, file))).GetRoot()))
            .OrderBy(file => RowOf(file.Folder)).ToArray();
        var homes = new Dictionary<string, string>();
        foreach (var file in files)
            foreach (var type in TypesOf(file.Code))
                if (type.Parent is not TypeDeclarationSyntax && !MeansAnother(type.Identifier.Text)) homes.TryAdd(type.Identifier.Text, file.Folder);

        var wrong = from file in files
                    let own = TypesOf(file.Code).Select(type => type.Identifier.Text).ToHashSet()
                    from name in file.Code.DescendantNodes().OfType<SimpleNameSyntax>()
                    let type = name.Identifier.Text
                    let home = homes.GetValueOrDefault(type)
                    where home != null && !Sees(file.Folder, home) && !own.Contains(type) && !IsMember(name)
                    select $"{file.Name}({name.GetLocation().GetLineSpan().StartLinePosition.Line + 1}): {file.Folder} can't use {type} of {home}";
        Assert.That(wrong.Distinct(), Is.Empty);
    }

    // Outside the learning content these names stand for types of the stage or the system.
    private static bool MeansAnother(string type) => type is nameof(Asset) or nameof(Attribute);

    private static bool Sees(string folder, string other) => folder == other || RowOf(other) < Layers.Length && RowOf(other) <= RowOf(folder);

    private static int RowOf(string folder) => Array.FindIndex(Layers, row => row.Contains(folder)) is >= 0 and var row ? row : Layers.Length;

    private static IEnumerable<BaseTypeDeclarationSyntax> TypesOf(SyntaxNode code) => code.DescendantNodes().OfType<BaseTypeDeclarationSyntax>();

    private static bool IsMember(SimpleNameSyntax name) =>
        name.Parent is MemberAccessExpressionSyntax access && access.Name == name || name.Parent is QualifiedNameSyntax qualified && qualified.Right == name;
}
