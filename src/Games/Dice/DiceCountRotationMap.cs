namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>How the dice lies when it shows a number.</summary>
[SceneRecord]
public class DiceCountRotationMap
{
    public int m_Count;
    public Vector3 m_Rotation;
}
