namespace Zidaz;

/// <summary>The order in which components get their ticks; within a rank the order of creation, among screens the newest first.</summary>
public enum Rank
{
    Replies,
    Input,
    Game,
    Screens,
    Tweens,
    Cameras,
}
