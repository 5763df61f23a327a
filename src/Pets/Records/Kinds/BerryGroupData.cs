namespace DEZidaz.Pet;

/// <summary>Which berries are this kind's own.</summary>
[SceneRecord]
public class BerryGroupData
{
    public Color _BerryColor = new(0, 0, 0, 0);
    public List<int> _BerryIDs = [];
}
