namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Placement of the lessons' dots on the path, and their state.</summary>
public partial class Map
{
    /// <summary>Distance between dots below which there is no room to avoid obstacles.</summary>
    private const float CrowdedDistance = 1.1f;

    /// <summary>Radius around a dot that must be free, at its normal scale.</summary>
    private const float BlockerRadius = 1.2f;

    /// <summary>Maximum number of steps by which a dot moves on.</summary>
    private const int MostShifts = 10;

    private readonly List<Dot> mDotsOnMap = [];
    private readonly List<SceneObject> mDottedNodes = [];
    private int mCurrentActiveDotIndex = None;
    private float mDistanceBetweenDots;
    private bool mIsCrowded;
    private bool mUnlockedNewDot;

    public void GenerateDotsOnMap()
    {
        mDotsOnMap.Clear();
        if (_DotParent == null)
            _DotParent = new SceneObject("DotContainer").Transform;
        var lessons = mCurrentMap?.SubGroup ?? [];
        SpreadDots(lessons.Count);
        var reached = UIGamesPerDot.UNLOCK_ALL
            ? lessons.Count
            : lessons.TakeWhile(lesson => lesson.IsCompleted()).Count();
        for (var i = 0; i < lessons.Count; i++)
        {
            var state =
                i < reached ? Dot.State.COMPLETED
                : i == reached ? Dot.State.ACTIVE
                : Dot.State.INCOMPLETE;
            mDotsOnMap.Add(MakeDot(lessons[i], i, state));
        }
        mCurrentActiveDotIndex = Math.Clamp(reached, 0, Math.Max(lessons.Count - 1, 0));
        GenerateDottedLine();
        ResetOutlineOnDots();
        if (UserProductMap.pIsYearDone)
            CelebrateProduct();
    }

    private Dot MakeDot(UserProductMap lesson, int index, Dot.State state)
    {
        var place = FindPlace(index);
        var made = m_DotTemplate.Copy(_DotParent!.Owner);
        made.Transform.Position = mPath.At(place);
        made.Transform.LocalScale *= _DotScale;
        var playsTransition =
            mUnlockedNewDot && (index == mPreviouslyUnlockedDot || index == mPreviouslyUnlockedDot + 1);
        var playsVoice = Lands.Count > 0 && mCurrentMap == Lands[0] && index < m_DotsToPlayActivateVO;
        foreach (var sign in made.GetAllBelow<LessonSign>(inactive: true))
            sign.Show(lesson);
        var dot = made.Get<Dot>()!;
        dot.SetProperties(this, state, index, place, playsTransition, playsVoice, OnDotClicked);
        return dot;
    }

    /// <summary>
    /// Calculates the distance between dots. Each blocked dot needs an extra step, so all of them move closer together, unless it gets too
    /// crowded.
    /// </summary>
    private void SpreadDots(int lessons)
    {
        var gaps = Math.Max(lessons - 1, 1);
        mDistanceBetweenDots = mPath.Length / gaps;
        var blocked = Enumerable.Range(0, lessons).Count(i => IsBlocked(GetPlace(mDistanceBetweenDots * i)));
        var closer = mPath.Length / (blocked + gaps);
        mIsCrowded = closer <= CrowdedDistance;
        if (!mIsCrowded)
            mDistanceBetweenDots = closer;
    }

    /// <summary>Returns the position of a dot on the path. It moves on by whole steps while something is in the way.</summary>
    private float FindPlace(int index)
    {
        var place = GetPlace(mDistanceBetweenDots * index);
        if (mIsCrowded || !IsBlocked(place))
            return place;
        for (var shift = 1; shift <= MostShifts; shift++)
        {
            var shifted = GetPlace(mDistanceBetweenDots * (index + shift));
            if (!IsBlocked(shifted))
                return shifted;
        }
        return place;
    }

    private float GetPlace(float distance) =>
        mPath.Length == 0 ? 0 : _SplineOffsetRangeMap.GetMappedValue(distance / mPath.Length);

    private bool IsBlocked(float place) =>
        PhysicsWorld
            .Overlap(mPath.At(place), _DotScale * BlockerRadius)
            .Exists(other => other.Owner.Tag == _BlockerTag || other.Owner.Get<Dot>() != null);

    /// <summary>Places small stones before, between and after the dots.</summary>
    private void GenerateDottedLine()
    {
        mDottedNodes.Clear();
        if (m_DottedPathNodeTemplate == null || mPath.Length == 0)
            return;
        var step = m_MinDistanceBetweenDottedNodes / mPath.Length;
        // Keeps the small stones clear of the dots.
        var room = Math.Max(step, _DotScale * BlockerRadius / mPath.Length);
        var from = 0f;
        foreach (var to in mDotsOnMap.Select(dot => dot.pPercentagePlacedAt).Append(1))
        {
            for (var place = from + room; place < to - room; place += step)
                mDottedNodes.Add(MakeNode(place + m_Offsets.X));
            from = to;
        }
    }

    private SceneObject MakeNode(float place)
    {
        var node = m_DottedPathNodeTemplate!.Copy(_DotParent!.Owner);
        node.Transform.Position = mPath.At(place) + Vector3.UnitY * m_Offsets.Y;
        node.Transform.LocalScale *= m_DottedNodeScale;
        if (node.GetBelow<Renderer>() is { } renderer)
            (m_DottedPathNodeUseSharedMaterial ? renderer.SharedMaterials[0] : renderer.Material!).Color =
                m_DottedNodeColor;
        return node;
    }

    private void RemoveDots()
    {
        foreach (var node in mDottedNodes)
            DestroyNow(node);
        foreach (var dot in mDotsOnMap)
            DestroyNow(dot.Owner);
        mDotsOnMap.Clear();
    }

    private void ResetOutlineOnDots()
    {
        foreach (var dot in mDotsOnMap)
            dot.EnableOutline(Math.Abs(dot.pIndex - _ActivatedDotIndex) <= 1);
    }
}
