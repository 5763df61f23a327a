namespace DEZidaz;

/// <summary>How the code of a lesson tells its topic and its subject: "K.CN.2" is the second lesson about numbers of Kindergarten.</summary>
public class AssignmentSkillTreeSettings : SettingsAsset
{
    public char m_Separator;

    /// <summary>As many parts as a topic's code has.</summary>
    public string m_CommonCoreStandardFormat;

    /// <summary>The part that names the subject.</summary>
    public int m_SubjectCodeIndexInCCS;
    public List<SubjectCodeMap> m_SubjectCodeMap;

    /// <summary>The topic's code; empty for one that is too short.</summary>
    public string GetStandard(string? code)
    {
        var parts = (code ?? "").Split(m_Separator);
        var count = m_CommonCoreStandardFormat.Split(m_Separator).Length;
        return parts.Length < count ? "" : string.Join(m_Separator, parts.Take(count));
    }

    /// <summary>Empty for an unknown subject.</summary>
    public string GetSubjectName(string? code) =>
        (code ?? "").Split(m_Separator).ElementAtOrDefault(m_SubjectCodeIndexInCCS) is { Length: > 0 } subject
            ? m_SubjectCodeMap
                .Find(entry => entry.pSubjectCode.Equals(subject, StringComparison.OrdinalIgnoreCase))
                ?.pSubjectName
                ?? ""
            : "";

    [SceneRecord]
    public class SubjectCodeMap
    {
        public string m_SubjectName = "";
        public string m_SubjectCode = "";

        public string pSubjectName => m_SubjectName;

        public string pSubjectCode => m_SubjectCode;
    }
}
