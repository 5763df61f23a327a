namespace DEZidaz;

/// <summary>
/// Settings that map the code of a lesson to its topic and subject: "K.CN.2" is the second lesson about numbers in kindergarten.
/// </summary>
public class AssignmentSkillTreeSettings : SettingsAsset
{
    public char m_Separator;

    /// <summary>Sample code of a topic. Only its number of parts matters.</summary>
    public string m_CommonCoreStandardFormat;

    /// <summary>Index of the part that stands for the subject.</summary>
    public int m_SubjectCodeIndexInCCS;
    public List<SubjectCodeMap> m_SubjectCodeMap;

    /// <summary>Returns the topic's code for a lesson's code, or an empty string if that is too short.</summary>
    public string GetStandard(string? code)
    {
        var parts = (code ?? "").Split(m_Separator);
        var count = m_CommonCoreStandardFormat.Split(m_Separator).Length;
        return parts.Length < count ? "" : string.Join(m_Separator, parts.Take(count));
    }

    /// <summary>Returns the name of the subject, or an empty string if it is unknown.</summary>
    public string GetSubjectName(string? code) =>
        (code ?? "").Split(m_Separator).ElementAtOrDefault(m_SubjectCodeIndexInCCS) is { Length: > 0 } subject
            ? m_SubjectCodeMap
                .Find(entry => entry.pSubjectCode.Equals(subject, StringComparison.OrdinalIgnoreCase))
                ?.pSubjectName
                ?? ""
            : "";

    /// <summary>Name of a subject and its code within a lesson's code.</summary>
    [SceneRecord]
    public class SubjectCodeMap
    {
        public string m_SubjectName = "";
        public string m_SubjectCode = "";

        public string pSubjectName => m_SubjectName;

        public string pSubjectCode => m_SubjectCode;
    }
}
