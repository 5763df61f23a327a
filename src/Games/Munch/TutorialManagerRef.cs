namespace ZVQMiniGames.Chompel.Book;

/// <summary>Who shows the children of a grade how to play.</summary>
[SceneRecord]
public class TutorialManagerRef
{
    public Grade _Grade;
    public ChompelTutorialManager _Manager;
}
