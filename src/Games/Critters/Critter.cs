namespace ZVQMiniGames.Correspond.Critter;

/// <summary>State of a puppet on the stage: its drop area, its spotlight, and what it wears.</summary>
public sealed class Critter(int type, UIWidget hotSpot, UIWidget light)
{
    public int pType => type;
    public UIWidget pHotSpot => hotSpot;
    public UIWidget pLight => light;

    /// <summary>Items that the critter wears, indexed by kind: hat, bow, shoes.</summary>
    public CritterItem?[] pSlots { get; } = new CritterItem?[CritterRules.Kinds];
}
