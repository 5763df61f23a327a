namespace DEZidaz.Pet;

/// <summary>The berries that belong to a kind of pet.</summary>
[SceneRecord]
public class BerryGroupData
{
    public Color _BerryColor = new(0, 0, 0, 0);
    public List<int> _BerryIDs = [];
}
