namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A picture for the time of loading, and whom it is for.</summary>
public class LoadScreen
{
    /// <summary>The picture's address, and what tells it from others.</summary>
    public string Name = "";

    [XmlElement("Tag")]
    public string[]? Tag;

    [XmlElement("Area")]
    public LoadScreenArea[]? Area;
    public string? Partner;
    public LSGender? Gender;
    public LSAge? Age;
    public int Index;

    /// <summary>Without the filter: the opposite of <paramref name="matchType"/>.</summary>
    public bool IsAgeMatching(int age, bool matchType) => Age == null ? !matchType : age >= Age.Min && age <= Age.Max;

    public bool IsGenderMatching(int gender, bool matchType) => Gender == null ? !matchType : Gender.ID == gender;

    public bool IsTagMatching(string tag) => tag == LoadScreenData.Tag_Any || Tag?.Contains(tag) == true;
}
