namespace DEZidaz.Certificate;

/// <summary>The pictures of all lands' certificates.</summary>
public class CertificateConfig : SettingsAsset
{
    public GradeInfo[] _GradeInfo;

    public GradeInfo? GetGradeInfo(Grade grade) => Array.Find(_GradeInfo, info => info._Grade == grade);

    /// <summary>The pictures for a land in the child's grade; null for a land without any.</summary>
    public MapsData? GetMapsData(string mapName) =>
        GetGradeInfo(ProductSettingsZVQ.pGrade) is { } grade
            ? Array.Find(grade._MapInformation, map => map._Name == mapName)
            : null;
}
