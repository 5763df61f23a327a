namespace DEZidaz.Pet;

/// <summary>Marks an NPC's pet that can be ridden.</summary>
public class MountableNPCPet : Component;
