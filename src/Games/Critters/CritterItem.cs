namespace ZVQMiniGames.Correspond.Critter;

/// <summary>Widget for a hat, a bow or a pair of shoes.</summary>
public class CritterItem : UIWidget
{
    public static readonly string[] Names = ["hat", "bow", "shoes"];

    [NotInScene]
    public int pKind { get; private set; }

    /// <summary>Smallest width and height of the hit area, in canvas units: as wide as a thumb, even for flat items.</summary>
    private const float Thumb = 54;

    /// <summary>The critter that wears the item, or null.</summary>
    public Critter? pWearer { get; set; }

    public void Show(int kind, Sprite look)
    {
        pKind = kind;
        pSprite = look;
        Owner.Name = Names[kind];
        // The pictures have twice the resolution at which they are shown.
        pSize = Vector2.Max(look.Size / 2, new Vector2(Thumb));
    }
}
