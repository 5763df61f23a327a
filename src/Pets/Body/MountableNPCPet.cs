namespace DEZidaz.Pet;

/// <summary>Marks somebody else's pet that can be ridden.</summary>
public class MountableNPCPet : Component;
