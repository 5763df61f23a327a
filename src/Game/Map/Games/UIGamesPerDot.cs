namespace DEZidaz;

/// <summary>The games of one lesson, to choose from.</summary>
public class UIGamesPerDot : UI
{
    public void ShowGamesInfo(UserProductMap lesson) => pVisible = true;
}
