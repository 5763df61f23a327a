namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Picture for the loading screen, with filters that limit to whom it is shown.</summary>
public class LoadScreen
{
    /// <summary>Path of the picture, which also identifies it.</summary>
    public string Name = "";

    [XmlElement("Tag")]
    public string[]? Tag;

    [XmlElement("Area")]
    public LoadScreenArea[]? Area;
    public string? Partner;
    public LSGender? Gender;
    public LSAge? Age;
    public int Index;

    /// <summary>True if an age is within the limits. Without limits, it returns the opposite of <paramref name="matchType"/>.</summary>
    public bool IsAgeMatching(int age, bool matchType) => Age == null ? !matchType : age >= Age.Min && age <= Age.Max;

    public bool IsGenderMatching(int gender, bool matchType) => Gender == null ? !matchType : Gender.ID == gender;

    public bool IsTagMatching(string tag) => tag == LoadScreenData.Tag_Any || Tag?.Contains(tag) == true;
}
