namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>Rotation in which the dice shows a number.</summary>
[SceneRecord]
public class DiceCountRotationMap
{
    public int m_Count;
    public Vector3 m_Rotation;
}
