namespace ZVQMiniGames.Chompel.Book;

/// <summary>The tutorial for a grade.</summary>
[SceneRecord]
public class TutorialManagerRef
{
    public Grade _Grade;
    public ChompelTutorialManager _Manager;
}
