namespace ZVQMiniGames.Correspond.Critter;

/// <summary>A puppet on the stage, its light, the area in which it takes things, and what it wears.</summary>
public sealed class Critter(int type, UIWidget hotSpot, UIWidget light)
{
    public int pType => type;
    public UIWidget pHotSpot => hotSpot;
    public UIWidget pLight => light;

    /// <summary>Hat, bow and shoes.</summary>
    public CritterItem?[] pSlots { get; } = new CritterItem?[CritterRules.Kinds];
}
