namespace DEZidaz;

/// <summary>A pet that took part, and the entity that gets its points.</summary>
public class RaisedPetEntityMap
{
    public int RaisedPetID;
    public Guid? EntityID;
}
