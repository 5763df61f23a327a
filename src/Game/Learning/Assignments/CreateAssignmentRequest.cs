namespace DEZidaz;

/// <summary>A lesson for some children.</summary>
public class CreateAssignmentRequest(List<string> students, string standard, string classSection)
{
    public string Standard = standard;
    public string ClassSection = classSection;
    public List<string> Students = [.. students ?? []];
}
