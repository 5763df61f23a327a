namespace ZVQMiniGames.Correspond.Critter;

/// <summary>A hat, a bow or a pair of shoes.</summary>
public class CritterItem : UIWidget
{
    public static readonly string[] Names = ["hat", "bow", "shoes"];

    [NotInScene]
    public int pKind { get; private set; }

    /// <summary>As high as a thumb is wide, also where the thing is flat.</summary>
    private const float Thumb = 54;

    /// <summary>The critter that wears it.</summary>
    public Critter? pWearer { get; set; }

    public void Show(int kind, Sprite look)
    {
        pKind = kind;
        pSprite = look;
        Owner.Name = Names[kind];
        // The pictures are drawn twice as large.
        pSize = Vector2.Max(look.Size / 2, new Vector2(Thumb));
    }
}
