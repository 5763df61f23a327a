namespace ZVQMiniGames.Chompel.Book;

/// <summary>Assigns a tutorial to a grade.</summary>
[SceneRecord]
public class TutorialManagerRef
{
    public Grade _Grade;
    public ChompelTutorialManager _Manager;
}
