namespace Zidaz.Tests;

using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

/// <summary>
/// Enforces the layers of the game's folders. Each folder may use those in its own row and in the rows above it. All other folders are
/// features, which may use these rows but not each other.
/// </summary>
public class LayersTests
{
    private static readonly string[][] Layers =
    [
        ["Foundation", "Tween"],
        ["Audio", "Input", "Resource", "Service", "UI"],
        ["Scene"],
        ["Child", "Item", "Loading"],
        ["Avatar"],
        ["Learning"],
        ["Achievement"],
        ["Store"],
        ["Media"],
        ["Map"],
        ["Account"],
        ["Wardrobe"],
        ["App"],
    ];

    /// <summary>Known violations. None may be added, and those that are fixed must leave the list.</summary>
    private static readonly string[] Known =
    [
        "CharacterIntroductionManager: FUEManager",
        "ConnectivityMonitor: AvAvatar AvatarState LoginManager.LoginAgain",
        "GrFPS: AvAvatar",
        "Map.Launching: AchievementNameIDMapConfig Map.IsCertificateDue",
        "MapProgressionTutorialManager: UIAvatarCustomization",
        "MiniGameManager: AchievementListener UIGamesPerDot",
        "MiniGameManager.Results: UIGamesPerDot",
        "PairDataInstance: Answer",
        "RewardManager: UIRewardDisplay",
        "UICertificate: GameUtilities.LoadLoginLevel",
        "UILoadingZVQ: OrvaloContentManager",
        "UIMyFriends: FUEManager",
        "UINavigation: StoreLoader UIMainMenu UIStore",
        "UIRewardsDBZVQ: StoreLoader",
        "UserAchievementTask: AchievementManager",
        "UserMessage.Banners: MapProgressionTutorialManager",
        "UserProfile: AvAvatar AvatarData AvatarDisplayData",
        "UserProfileData: AvatarDisplayData AvatarProperties",
        "UserRankData: AvAvatar AvatarData",
        "Utilities: Utilities.DefaultLanguage Utilities._ConnectedToInternet Utilities.mRCL Utilities.mSysLanguage",
    ];

    [Test]
    public void FoldersSeeOnlyWhatTheyStandOn()
    {
        var project = ContentFolder.FindProject()!;
        var files = Directory
            .GetFiles(Path.Combine(project, "src/Game"), "*.cs", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(project, file).Replace('\\', '/'))
            .Where(file => !file.Contains("/obj/") && !file.EndsWith("Tests.cs", StringComparison.Ordinal))
            .Select(file =>
                (
                    Name: file,
                    Folder: file.Split('/')[2],
                    Code: CSharpSyntaxTree.ParseText(File.ReadAllText(Path.Combine(project, file))).GetRoot()
                )
            )
            .OrderBy(file => RowOf(file.Folder))
            .ToArray();
        // Classes such as LoginManager have a part in several layers, so each member belongs to the folder of its file.
        var homes = new Dictionary<string, string>();
        foreach (var file in files)
        foreach (var type in TypesOf(file.Code))
            if (type.Parent is not TypeDeclarationSyntax && !MeansAnother(type.Identifier.Text))
            {
                homes.TryAdd(type.Identifier.Text, file.Folder);
                foreach (var member in MembersOf(type))
                    homes.TryAdd($"{type.Identifier.Text}.{member}", file.Folder);
            }

        var wrong =
            from file in files
            let own = TypesOf(file.Code).Select(type => type.Identifier.Text).ToHashSet()
            from name in file.Code.DescendantNodes().OfType<SimpleNameSyntax>()
            let owner = IsMember(name) || !homes.ContainsKey(name.Identifier.Text) ? OwnerOf(name) : null
            let used = owner != null ? $"{owner}.{name.Identifier.Text}" : name.Identifier.Text
            let home = homes.GetValueOrDefault(used)
            where home != null && !Sees(file.Folder, home) && !own.Contains(used)
            where owner == null || Sees(file.Folder, homes[owner])
            group used by Path.GetFileNameWithoutExtension(file.Name) into one
            select $"{one.Key}: {string.Join(' ', one.Distinct().Order(StringComparer.Ordinal))}";
        Assert.That(wrong, Is.EquivalentTo(Known));
    }

    // Outside the learning content, these names refer to types of the engine and of .NET.
    private static bool MeansAnother(string type) => type is nameof(Asset) or nameof(Attribute);

    private static bool Sees(string folder, string other) =>
        folder == other || RowOf(other) < Layers.Length && RowOf(other) <= RowOf(folder);

    private static int RowOf(string folder) =>
        Array.FindIndex(Layers, row => row.Contains(folder)) is >= 0 and var row ? row : Layers.Length;

    private static IEnumerable<BaseTypeDeclarationSyntax> TypesOf(SyntaxNode code) =>
        code.DescendantNodes().OfType<BaseTypeDeclarationSyntax>();

    private static IEnumerable<string> MembersOf(BaseTypeDeclarationSyntax type) =>
        type.ChildNodes()
            .SelectMany(member =>
                member switch
                {
                    BaseFieldDeclarationSyntax fields => fields.Declaration.Variables.Select(field =>
                        field.Identifier.Text
                    ),
                    PropertyDeclarationSyntax property => [property.Identifier.Text],
                    MethodDeclarationSyntax method => [method.Identifier.Text],
                    BaseTypeDeclarationSyntax nested => [nested.Identifier.Text],
                    _ => Array.Empty<string>(),
                }
            );

    private static bool IsMember(SimpleNameSyntax name) =>
        name.Parent is MemberAccessExpressionSyntax access && access.Name == name
        || name.Parent is QualifiedNameSyntax qualified && qualified.Right == name;

    /// <summary>Returns the class of a member: "Map" for "Launch" in "Map.Launch", and anywhere in the class itself.</summary>
    private static string? OwnerOf(SimpleNameSyntax name) =>
        name.Parent switch
        {
            MemberAccessExpressionSyntax access when access.Name == name => access.Expression.GetLastToken().Text,
            QualifiedNameSyntax qualified when qualified.Right == name => qualified.Left.GetLastToken().Text,
            _ => name.Ancestors().OfType<TypeDeclarationSyntax>().LastOrDefault()?.Identifier.Text,
        };
}
