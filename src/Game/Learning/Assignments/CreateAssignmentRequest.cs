namespace DEZidaz;

/// <summary>Request to assign a lesson to some children.</summary>
public class CreateAssignmentRequest(List<string> students, string standard, string classSection)
{
    public string Standard = standard;
    public string ClassSection = classSection;
    public List<string> Students = [.. students ?? []];
}
