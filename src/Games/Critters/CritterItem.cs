namespace ZVQMiniGames.Correspond.Critter;

/// <summary>A hat, a bow or a pair of shoes.</summary>
public class CritterItem : UIWidget
{
    public static readonly string[] Names = ["hat", "bow", "shoes"];

    [NotInScene]
    public int pKind { get; private set; }

    /// <summary>The critter that wears it.</summary>
    public Critter? pWearer { get; set; }

    public void Show(int kind, Sprite look)
    {
        (pKind, pSprite, Owner.Name) = (kind, look, Names[kind]);
        // The pictures are drawn twice as large.
        pSize = look.Size / 2;
    }
}
