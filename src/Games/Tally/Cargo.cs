namespace ZVQMiniGames.TallyChart;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Rack on the crane with the things to be counted, five on each board.</summary>
public class Cargo : ZVBehaviour
{
    private const float Jump = .22f;
    private const float JumpTime = .16f;
    private const float Next = .08f;

    /// <summary>Largest width and height of a thing on the rack, in meters.</summary>
    public float _Room = .94f;
    public SoundClip? _LandSFX;

    private readonly List<SceneObject> mThings = [];

    public void Show(string thing, int count)
    {
        Clear();
        if (Library.Load<Template>(thing) is not { } model)
            return;
        var scale = 0f;
        for (var place = 0; place < Math.Min(count, Owner.ChildCount); place++)
        {
            var one = model.Copy(Owner.GetChild(place));
            one.Transform.LocalPosition = Vector3.Zero;
            if (place == 0)
                scale = FindScale(one);
            mThings.Add(one);
            one.PopIn(Next * place, scale);
        }
        Effects.Play(_LandSFX);
    }

    private float FindScale(SceneObject thing)
    {
        var size = thing
            .GetAllBelow<Renderer>()
            .Select(part => part.WorldBox)
            .Aggregate((whole, part) => whole.Including(part))
            .Size;
        return _Room / Math.Max(size.X, size.Y);
    }

    public void Clear()
    {
        foreach (var thing in mThings)
            Destroy(thing);
        mThings.Clear();
    }

    /// <summary>Coroutine: counts the things aloud, and makes each of them jump at its number.</summary>
    /// <param name="isNeeded">Becomes false when the child has counted them itself in the meantime.</param>
    public IEnumerator Count(Func<bool> isNeeded)
    {
        SceneObject[] things = [.. mThings];
        for (var i = 0; i < things.Length && things[i] != null && isNeeded(); i++)
        {
            Tween.MoveLocalTo(
                things[i],
                Vector3.Zero,
                new Vector3(0, Jump, 0),
                new TweenParam(JumpTime, 0, 1, true, EaseType.EaseOutQuad)
            );
            yield return Speech.Say(Library.Load<SoundClip>($"number-{i + 1}"));
        }
    }
}
