namespace Zidaz;

/// <summary>Update order of components within a tick. Within a rank, the oldest comes first, but among screens the newest.</summary>
public enum Rank
{
    Replies,
    Input,
    Game,
    Screens,
    Tweens,
}
