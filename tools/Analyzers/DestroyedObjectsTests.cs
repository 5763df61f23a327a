namespace Zidaz.Tests;

using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Zidaz.Analyzers;

/// <summary>Tests which null checks the analyzer reports.</summary>
public class DestroyedObjectsTests
{
    private const string Code = """
        using Zidaz;
        interface ITalks { }
        interface ICounts { }
        class Parrot : Component, ITalks { }
        class Cage<T, TBird> : Component where TBird : Parrot
        {
            Parrot? mParrot; object? mAny; T? mItem; TBird? mBird; ITalks? mTalker; ICounts? mCounter; string? mText; Parrot? Stored { get; set; }
            [Living] Parrot? Fresh => mParrot == null ? null : mParrot;
            bool Ask() => RESULT;
        }
        """;

    private static readonly MetadataReference[] References =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!)
            .Split(Path.PathSeparator)
            .Where(path =>
                Path.GetFileName(path).StartsWith("System.", StringComparison.Ordinal)
                || path.EndsWith("Zidaz.Stage.dll", StringComparison.Ordinal)
            )
            .Select(path => MetadataReference.CreateFromFile(path)),
    ];

    [TestCase("mParrot?.Enabled == true", "ZID001")]
    [TestCase("(mParrot ?? new Parrot()).Enabled", "ZID001")]
    [TestCase("(mParrot ??= new Parrot()).Enabled", "ZID001")]
    [TestCase("mParrot is null", "ZID001")]
    [TestCase("Stored is not null", "ZID001")]
    [TestCase("mBird is { Enabled: true }", "ZID001")]
    [TestCase("mAny == null", "ZID002")]
    [TestCase("null != mItem", "ZID002")]
    [TestCase("mTalker == null", "ZID002")]
    [TestCase("mParrot == null && mBird != null", "")]
    [TestCase("mCounter == null || mText?.Length == 0 || mAny is null", "")]
    [TestCase("mAny is Parrot parrot && parrot.Enabled", "")]
    [TestCase(
        "Get<Parrot>() is { } parrot || Fresh is null || Owner.Parent?.Active == true || mParrot.OrNull()?.Enabled == true",
        ""
    )]
    public async Task Questions(string question, string refusal)
    {
        var options = new CSharpCompilationOptions(
            OutputKind.DynamicallyLinkedLibrary,
            nullableContextOptions: NullableContextOptions.Enable
        );
        var compilation = CSharpCompilation.Create(
            "Birds",
            [CSharpSyntaxTree.ParseText(Code.Replace("RESULT", question))],
            References,
            options
        );
        Assert.That(
            compilation.GetDiagnostics().Where(diagnostic => diagnostic.Severity == DiagnosticSeverity.Error),
            Is.Empty
        );
        var refused = await compilation.WithAnalyzers([new DestroyedObjects()]).GetAnalyzerDiagnosticsAsync();
        Assert.That(string.Join(' ', refused.Select(diagnostic => diagnostic.Id)), Is.EqualTo(refusal));
    }
}
