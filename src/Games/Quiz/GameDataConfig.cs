namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

/// <summary>Characters that may ask, and textures for the balloons.</summary>
[SceneRecord]
public class GameDataConfig
{
    public List<Template> m_NPCBalloons;
    public List<Sprite> m_BalloonTextures;

    /// <summary>Picks a random character, other than the last one if possible.</summary>
    public Template? GetNPCBalloon(Template? before) => Draw(m_NPCBalloons, before);

    public Sprite? GetBalloonTexture(Sprite? before) => Draw(m_BalloonTextures, before);

    private static T? Draw<T>(List<T> all, T? before)
        where T : StageObject
    {
        var others = all.FindAll(one => one != before);
        if (others.Count == 0)
            others = all;
        return others.Count == 0 ? null : others[Chance.Range(0, others.Count)];
    }
}
