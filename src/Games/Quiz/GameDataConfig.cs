namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

/// <summary>Who asks, another one in each round, and the colours of the balloons.</summary>
[SceneRecord]
public class GameDataConfig
{
    public Sprite[] m_NPCBalloons;
    public Color[] m_BalloonColors;
}
