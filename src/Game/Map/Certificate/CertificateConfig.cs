namespace DEZidaz.Certificate;

/// <summary>Settings with the pictures of all certificates, by grade and land.</summary>
public class CertificateConfig : SettingsAsset
{
    public GradeInfo[] _GradeInfo;

    public GradeInfo? GetGradeInfo(Grade grade) => Array.Find(_GradeInfo, info => info._Grade == grade);

    /// <summary>Returns the pictures for a land in the child's grade, or null if it has none.</summary>
    public MapsData? GetMapsData(string mapName) =>
        GetGradeInfo(ProductSettingsZVQ.pGrade) is { } grade
            ? Array.Find(grade._MapInformation, map => map._Name == mapName)
            : null;

    /// <summary>Returns a land's name on the screen.</summary>
    public string GetDisplayName(string mapName) => GetMapsData(mapName)?._DisplayName ?? mapName;
}
