namespace ZVQMiniGames.TraceMode.Name;

using DEZidaz.Tween;
using ZVQMiniGames.Util;

/// <summary>Ants that walk in below the written name, one for each letter, and hold up the numbers while the letters are counted.</summary>
public partial class GameManager
{
    public Template? m_AntRef;

    /// <summary>Sets the height at which the ants stand; without it there are none.</summary>
    public SceneObject? m_AntYPositionRefUIObj;

    /// <summary>Where the ants come from.</summary>
    public SceneObject? m_AntsOffscreenSpawnMarker;

    /// <summary>Scale of the ants by the length of the name.</summary>
    public RangeMap m_AntScaleMap;

    /// <summary>
    /// Smallest distance between two ants. If the letters are closer together, the ants stand in an even row instead of below them.
    /// </summary>
    public float m_DistanceBetweenAnts;

    /// <summary>Additional seconds that each ant takes to walk in.</summary>
    public float m_EntryDelayPerAnt = .5f;

    private readonly List<SceneObject> mAnts = [];
    private bool mSpreadAntsUniformly;

    private void SetUpAnts()
    {
        ClearAnts();
        if (m_AntRef == null || m_AntYPositionRefUIObj == null || m_AntsOffscreenSpawnMarker == null)
            return;
        var start = new Vector3(
            m_AntsOffscreenSpawnMarker.Transform.Position.X,
            m_AntYPositionRefUIObj.Transform.Position.Y,
            0
        );
        foreach (var letter in _UIMain.pLetters)
        {
            var ant = m_AntRef.Copy(_UIMain.Owner);
            ant.Transform.Position = start + new Vector3(letter.pPosition.X, 0, 0);
            ant.Transform.LocalScale = new Vector3(m_AntScaleMap.GetMappedValue(_UIMain.pLetters.Count));
            if (mAnts.Count > 0)
                mSpreadAntsUniformly |=
                    m_DistanceBetweenAnts >= ant.Transform.Position.X - mAnts[^1].Transform.Position.X;
            mAnts.Add(ant);
        }
    }

    private void LetAntsWalkIn()
    {
        for (var i = 0; i < mAnts.Count; i++)
        {
            var ant = mAnts[i];
            var start = mAnts[i].Transform.Position;
            var x = mSpreadAntsUniformly
                ? Screen.Width / 2f + m_DistanceBetweenAnts * (i - (mAnts.Count - 1) / 2f)
                : _UIMain.pLetters[i].pPosition.X;
            Tween.MoveTo(
                ant,
                start,
                start with
                {
                    X = x,
                },
                new TweenParam(m_SuccessVODelay + m_EntryDelayPerAnt * i, _ =>
                    ant.Get<Animator>().OrNull()?.Trigger("Fidget")
                )
            );
        }
    }

    private void CountAnt(int index)
    {
        if (index >= mAnts.Count)
            return;
        if (mAnts[index].GetBelow<Text>() is { } number)
            number.Content = $"{index + 1}";
        mAnts[index].Get<Animator>().OrNull()?.Trigger("CloudIn");
    }

    private void ClearAnts()
    {
        foreach (var ant in mAnts)
            Destroy(ant);
        mAnts.Clear();
        mSpreadAntsUniformly = false;
    }
}
