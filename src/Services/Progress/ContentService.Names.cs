namespace Zidaz.Services;

using DEZidaz.NameSelection;

/// <summary>The words that children put names together from.</summary>
public sealed partial class ContentService
{
    private string NamesFile => System.IO.Path.Combine(Options.ContentFolder, "data/names/names.tsv");

    [Call]
    public object GetDisplayNames(Call call) => DisplayNameList.Read(File.ReadAllText(NamesFile));

    [Call]
    public object GetDisplayNamesByCategoryID(Call call) =>
        DisplayNameList.Read(File.ReadAllText(NamesFile), call.Int("categoryID"));
}
